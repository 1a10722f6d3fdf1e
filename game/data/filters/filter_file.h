// The files in which filters outlive the program, in the player's folder: each holds one value.
#pragma once

#include "core/formats/message_pack.h"
#include "util/debug.h"
#include "util/storage/files.h"

namespace FilterFile {

using Flags = std::vector<bool>;  // one flag for each choice
using Names = std::span<const std::string_view>;

inline std::string PathOf(std::string_view name) { return fmt::format("{}/{}.sh", Util::DataPath(), name); }

// The path of a view's file. Views without a name of their own use the last name.
template <class View>
std::string PathOf(Names names, View view) {
  return PathOf(size_t(view) < names.size() ? names[size_t(view)] : names.back());
}

inline void Delete(Names names) {
  for (const std::string_view name : names) Util::DeleteFile(PathOf(name));
}

// Returns nothing if the file is missing or damaged.
template <class Filter>
std::optional<Filter> Load(const std::string& path) {
  const auto file = Util::LoadByte(path);
  if (!file) return {};
  OrError<Filter> filter = MessagePack::Unpack<Filter>(*file);
  if (filter) return std::move(*filter);
  Debug::LogWarningFormat("{}: {}", path, filter.error());
  return {};
}

template <class Filter>
void Save(const std::string& path, const Filter& filter) {
  try {
    Util::SaveBytes(path, MessagePack::Pack(filter));
  } catch (const std::exception& error) {  // the filter still holds until the program ends
    Debug::LogException(error);
  }
}

// Copies the stored choices. Afterwards there is a flag for each choice, however many the file had.
template <class Filter>
void CopyStored(const Filter& from, Filter& to) {
  const Filter fresh;
  const auto copy = [&](auto place) {
    if constexpr (!std::same_as<decltype(place), MessagePack::Unused>) to.*place = from.*place;
    if constexpr (std::same_as<decltype(place), Flags Filter::*>) (to.*place).resize((fresh.*place).size());
  };
  std::apply([&](auto... places) { (copy(places), ...); }, Filter::places);
}

}  // namespace FilterFile
