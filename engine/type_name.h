#pragma once

#include <typeinfo>

std::string ReadableName(const std::type_info& type);

// The name of T as it is written in code, "Ikusei::ResultView".
template <class T>
constexpr std::string_view TypeName() {
  constexpr std::string_view function = __PRETTY_FUNCTION__;  // "... TypeName() [T = Ikusei::ResultView]"
  constexpr size_t start = function.find("[T = ") + 5;
  return function.substr(start, function.size() - start - 1);
}
