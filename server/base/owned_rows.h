// What a player owns of one kind: a list whose items each have a row_id.
#pragma once

#include "server/base/refusal.h"

namespace Server {

// Null for a row that isn't the player's.
auto* FindRow(auto& owned, int row) {
  const auto found = std::ranges::find_if(owned, [row](const auto& item) { return item.row_id == row; });
  return found == owned.end() ? nullptr : &*found;
}

// Refuses a row that isn't the player's. kind: "card", for the refusal's text.
auto& RequireRow(auto& owned, int row, std::string_view kind) {
  auto* item = FindRow(owned, row);
  return item ? *item : throw Refusal{fmt::format("the player has no {} in row {}", kind, row)};
}

}  // namespace Server
