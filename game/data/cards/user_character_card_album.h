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
  DateTime GetTime(CardId id) const { return dict.Get(id); }  // when it came first
  void InnerAddKyara(CardId id);                              // it has come now

 private:
  OrderedMap<CardId, DateTime> dict;
};

}  // namespace Manager
