// MyMini: the awakened characters that the player has. Each is known by its row id, like the cards of MyCard.
#pragma once

#include "data/cards/owned_cards.h"
#include "data/mission/character_info_base.h"

namespace Manager {

enum class MissionViewMode : int32_t;

struct MyMiniInfo : CharacterInfoBase {
  MyMiniInfo() = default;
  explicit MyMiniInfo(const Json& data);
  static Json FillDefaults(Json data);  // adds the members that results of automatic training lack

  std::vector<int> commu_limit_up = std::vector<int>(5);  // how many items have raised the limit of each parameter
  bool lock_ = false, favorite = false;
  std::vector<int> position_grow_status = std::vector<int>(2);  // the growth points spent on position2 and position3
  int mission_join_count = 0;  // how many missions it has fought, against rivals or disasters
  // The characteristics that can be unlocked, each with the growth points spent on it.
  std::vector<std::pair<CharacteristicId, int>> to_unlock_tokusei;

  bool IsMissionCharaEvent() const;             // whether it has a bonus in a current event
  bool IsMissionCharaEventPreparation() const;  // whether it has a bonus in an event that is being prepared
};

class MyMini : public OwnedCards<MyMiniInfo, 1> {  // in the order in which the player got them
 public:
  using Info = MyMiniInfo;

  MyMini() = default;
  explicit MyMini(const Json& reply);

  Card AddMiniSingle(const Json& chara);
  void UpdateCards(const Json& reply);     // only favourites and locks
  void UpdateCardFull(const Json& reply);  // everything about one character
  void UpdateBonuses(const Json& reply);   // only special_bonus
  bool isUpdateCardFull = false;  // set when a character has changed; cleared by the screens that show the characters

  // Whether any character has a bonus in the current event. viewMode: the list that asks.
  bool CheckHasTokkouCard(MissionViewMode viewMode) const;
};

}  // namespace Manager
