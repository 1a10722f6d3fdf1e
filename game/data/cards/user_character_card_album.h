// UserCharacterCardAlbum: the training cards that the player has ever had.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;

namespace Manager {

class UserCharacterCardAlbum {
 public:
  UserCharacterCardAlbum() = default;
  explicit UserCharacterCardAlbum(const Json& reply);

  bool HasKyara(CardId id) const { return dict.contains(id); }
  DateTime GetTime(CardId id) const { return dict.Get(id); }  // when the player first got the card
  void InnerAddKyara(CardId id);                              // adds the card with the current time

 private:
  OrderedMap<CardId, DateTime> dict;
};

}  // namespace Manager
