// MyMini: the awakened characters that the player has. Each is known by its row id, like the cards of MyCard.
#pragma once

#include "core/date_time.h"
#include "data/cards/owned_cards.h"
#include "data/mission/character_info_base.h"

namespace Manager {

enum class MissionViewMode : int32_t;

struct MyMiniInfo : CharacterInfoBase {
  MyMiniInfo() = default;
  explicit MyMiniInfo(const Json& data);
  static Json FillDefaults(Json data);  // adds the members that results of automatic training lack

  DateTime get_time;
  bool lock_ = false, favorite = false;
  int mission_join_count = 0;            // how many missions it has fought, against rivals or disasters
  float special_bonus = 0;               // in per cent
  EventId effective_event_id{};          // the event in which special_bonus counts
  bool is_power_rank_new_record = true;  // after automatic training: whether it is the player's best character so far

  // The letter rank for the mean of the parameters. Its borders change when replies set third_anniv_gacha_release_flag.
  MissionCharaRank rank() const;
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
