// RemovedCardInfo: the training cards that the player once had and has parted with.
#pragma once

#include "data/reply.h"
#include "util/ids.h"

namespace Manager {

class RemovedCardInfo {
 public:
  RemovedCardInfo() = default;
  explicit RemovedCardInfo(const Json& user)
      : IsInit(true), list(Reply::IdsOf<CardId>(user, "removed_character_card_ids")) {}

  bool HasId(CardId id) const { return std::ranges::find(list, id) != list.end(); }
  void Add(CardId id) { list.push_back(id); }
  void UpdateRemoveCardInfo(CardId updateId) {  // call it when the player has the card again
    if (const auto found = std::ranges::find(list, updateId); found != list.end()) list.erase(found);
  }

  bool IsInit = false;  // whether it was built from a reply

 private:
  std::vector<CardId> list;
};

}  // namespace Manager
