/*
 * Finds an error's path by searching the whole document, depth first, for the place noted when the
 * error was created. Places are only compared, never dereferenced.
 */
#include "core/json_place.h"

#include <fmt/format.h>

// An object or list is known by its shared content, so copies match too; any other value only by
// its own address.
static const void* PlaceOf(const Json& json) {
  if (json.IsList()) return &json.Items();
  if (json.IsObject()) return &json.Members();
  return &json;
}

PlacedJsonError::PlacedJsonError(const std::string& text, const Json& json) : JsonError(text), place(PlaceOf(json)) {}

static std::optional<std::string> PathTo(const void* place, const Json& json, const std::string& path) {
  if (PlaceOf(json) == place) return path;
  // The root's path is empty, so its members get no leading dot: "user", then "user.cards", then
  // "user.cards[3]".
  if (json.IsObject())
    for (const auto& [name, member] : json.Members())
      if (auto found = PathTo(place, member, path.empty() ? name : fmt::format("{}.{}", path, name))) return found;
  if (json.IsList())
    for (size_t i = 0; i < json.Items().size(); ++i)
      if (auto found = PathTo(place, json.Items()[i], fmt::format("{}[{}]", path, i))) return found;
  return std::nullopt;
}

std::string PlaceIn(const Json& whole, const JsonError& error) {
  const auto* placed = dynamic_cast<const PlacedJsonError*>(&error);
  return placed ? PathTo(placed->place, whole, "").value_or("") : "";
}
