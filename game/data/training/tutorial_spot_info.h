// The tutorial spot (a training spot with goals for beginners) as the server reports it: the goals for which the player
// has been rewarded, and the party that each goal provides.
#pragma once

#include <array>

#include "core/ordered_map.h"
#include "data/cards/my_card_parties.h"
#include "data/training/tutorial_tables.h"

namespace Manager {

struct MyCardInfo;

struct TutorialGoalStatus {
  struct Info {
    TrainingTutorialGoalId id{};
    bool get_reward_flag = false;
  };

  TutorialGoalStatus() = default;
  explicit TutorialGoalStatus(const Json& array);
  const Info* FindById(TrainingTutorialGoalId id) const;  // null if the player hasn't been rewarded for it yet

  std::vector<Info> info_list;
};

struct TutorialSpotPartyInfo {
  static constexpr std::string_view Key = "tutorial_spot_parties";
  static constexpr int TutorialSpotPartyRowId = -3;  // the row id of all its cards

  struct TutorialSpotParty {
    struct Card {
      using SlotTypeStatus = TutorialSlotType;

      int card_id = 0;
      SlotTypeStatus slot_type{};
      int exp = 0, level = 0, max_level = 0;
      std::vector<int> commu_bonus_rates = std::vector<int>(5);
      int card_limit_break = 0;

      std::shared_ptr<MyCardInfo> GetInfo() const;  // null if the slot is empty
    };

    TrainingTutorialGoalId tutorial_goal_id{};
    std::array<Card, 5> cards;  // the friend's is the last

    std::shared_ptr<MyCardInfo> operator[](int slot) const { return cards.at(size_t(slot)).GetInfo(); }
    int Length() const { return int(cards.size()); }
    MyCardParties::Info GetPartyInfo() const;
  };

  TutorialSpotPartyInfo() = default;
  explicit TutorialSpotPartyInfo(const Json& array);
  const TutorialSpotParty& operator[](TrainingTutorialGoalId goal) const;  // a missing one is reported to developers

 private:
  OrderedMap<TrainingTutorialGoalId, TutorialSpotParty> tutorialSpotParties;
};

}  // namespace Manager
