// MyMini: the mission characters that the player has awakened. See also cards/my_card.h.
#pragma once

#include "data/cards/owned_cards.h"
#include "data/mission/character_info_base.h"

namespace Manager {

enum class MissionViewMode : int32_t;

struct MyMiniInfo : CharacterInfoBase {
  MyMiniInfo() = default;
  explicit MyMiniInfo(const Json& data);
  static Json FillDefaults(Json data);  // for results of automatic training, which leave members out

  std::vector<int> commu_limit_up = std::vector<int>(5);  // raises of the parameters' caps
  bool lock_ = false, favorite = false;
  std::vector<int> position_grow_status = std::vector<int>(2);
  int mission_join_count = 0;
  std::vector<std::pair<CharacteristicId, int>> to_unlock_tokusei;  // how far each has grown

  bool IsMissionCharaEvent() const;             // it has a bonus in an event that is on
  bool IsMissionCharaEventPreparation() const;  // or in one that will be
};

class MyMini : public OwnedCards<MyMiniInfo, 1> {  // in the order in which they came
 public:
  using Info = MyMiniInfo;

  MyMini() = default;
  explicit MyMini(const Json& reply);

  Card AddMiniSingle(const Json& chara);
  void UpdateCards(const Json& reply);
  void UpdateCardFull(const Json& reply);
  void UpdateBonuses(const Json& reply);
  bool isUpdateCardFull = false;  // one has changed; the screens that show them clear it

  bool CheckHasTokkouCard(MissionViewMode viewMode) const;
};

}  // namespace Manager
