// The goals of the tutorial spot (a training spot for beginners), with the advice during a run and the texts at its
// end.
#pragma once

#include <array>

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager {

enum class TrainingTutorialGoalType : int32_t { CollectEpisode = 1, Score, MultiParam, PartSuccess, Forced };
// Whose card it is, in the party that a goal provides.
enum class TutorialSlotType : int32_t { Partner = 1, Friend };

class TrainingTutorialGoalTable {
 public:
  struct Info {
    TrainingTutorialGoalId id{};
    std::string text;
    TrainingTutorialGoalType type{};
    std::vector<int> value;  // for MultiParam: the value that each parameter must reach; 0: any
    int num = 0;             // for the other types: the score, or how many episodes or successful parts are needed
    RewardGroupId reward_group_id{};
    std::string mini_talk_file_name;
    std::vector<std::string> tips_file_name;
  };

  TrainingTutorialGoalTable() = default;
  explicit TrainingTutorialGoalTable(const Sheet& sheet);
  const OrderedMap<TrainingTutorialGoalId, Info>& GetAllData() const { return dict; }
  const Info& GetData(TrainingTutorialGoalId id) const { return dict.Get(id); }

 private:
  OrderedMap<TrainingTutorialGoalId, Info> dict;
};

// The parties of the training ground's practice tutorial.
class TrainingTutorialPartyTable {
 public:
  struct Info {
    int id = 0, status = 0;                      // id: 1 for the player's party, 2 for the rival's; status isn't used
    std::array<int, 3> sky{}, land{}, marine{};  // ids of ForgingNpcCharacterTable
  };

  TrainingTutorialPartyTable() = default;
  explicit TrainingTutorialPartyTable(const Sheet& sheet);
  const OrderedMap<int, Info>& GetAllData() const { return dict; }
  const Info& GetData(int id) const { return dict.Get(id); }

 private:
  OrderedMap<int, Info> dict;
};

// Advice during a run. Of the rows whose condition (terms) holds, the highest priority counts. The numbers of the
// conditions, here and in TutorialSpotResultTextTable, are explained in training/tutorial/goals/goal_rules.cpp.
class TutorialSpotAdviceTextTable {
 public:
  struct Info {
    TrainingTutorialGoalId goal_id{};
    int start_part = 0, start_turn = 0, end_part = 0, end_turn = 0;  // both inclusive
    int advice_terms_id = 0, terms_param1 = 0, terms_param2 = 0;
    int priority = 0;
    std::string text;
  };

  TutorialSpotAdviceTextTable() = default;
  explicit TutorialSpotAdviceTextTable(const Sheet& sheet);
  std::vector<Info> GetList(TrainingTutorialGoalId goal, int part, int turn) const;

 private:
  OrderedMap<TrainingTutorialGoalId, std::vector<Info>> dict;
};

// Comments at the end of a run, chosen like the advice.
class TutorialSpotResultTextTable {
 public:
  struct Info {
    TrainingTutorialGoalId goal_id{};
    int result_terms_id = 0, terms_param1 = 0, terms_param2 = 0;
    int priority = 0;
    std::string text;
  };

  TutorialSpotResultTextTable() = default;
  explicit TutorialSpotResultTextTable(const Sheet& sheet);
  const std::vector<Info>& GetList(TrainingTutorialGoalId goal) const { return dict.Get(goal); }

 private:
  OrderedMap<TrainingTutorialGoalId, std::vector<Info>> dict;
};

}  // namespace Manager
