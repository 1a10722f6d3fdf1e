// RemovedCardInfo: the training cards that the player once had and has parted with.
#pragma once

#include "data/ids.h"
#include "data/reply.h"

namespace Manager {

class RemovedCardInfo {
 public:
  RemovedCardInfo() = default;
  explicit RemovedCardInfo(const Json& user) {
    if (user.Has("removed_character_card_ids")) list = Reply::ToList<CardId>(user["removed_character_card_ids"]);
  }

  bool HasId(CardId id) const { return std::ranges::find(list, id) != list.end(); }
  void UpdateRemoveCardInfo(CardId updateId) { std::erase(list, updateId); }  // they have it again

 private:
  std::vector<CardId> list;
};

}  // namespace Manager
