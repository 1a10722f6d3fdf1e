/*
 * Cuts a text at each "#", passes the parts to a read function and collects the results. The three
 * public functions differ only in that function: one throws at a part that is no integer, one puts
 * 0 in its place, one copies the text.
 */
#include "data/master/divided.h"

#include <stdexcept>

#include "core/text.h"

namespace Manager {

template <class Read>
static auto Divide(std::string_view text, Read read) {
  std::vector<decltype(read(text))> parts;
  if (text.empty()) return parts;
  for (const std::string_view part : Strings::Split(text, "#")) parts.push_back(read(part));
  return parts;
}

std::vector<int> DivideCSVData(std::string_view text) {
  return Divide(text, [](std::string_view part) {
    const auto number = Strings::ToInt(part);
    // For "3#x" the caller gets the exception and no partial list.
    return number ? *number : throw std::invalid_argument(fmt::format("\"{}\" is no integer", part));
  });
}

std::vector<int> DivideCSVDataSafe(std::string_view text) {
  return Divide(text, [](std::string_view part) { return Strings::ToInt(part).value_or(0); });
}

std::vector<std::string> DivideCSVDataString(std::string_view text) {
  return Divide(text, [](std::string_view part) { return std::string(part); });
}

}  // namespace Manager
