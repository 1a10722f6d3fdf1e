// PartResultInfo: the report of a training run at the end of each part, and the server's answer: the next parts, or the
// final result. The answer goes to the report that is in the store:
//
//   store->iku_part_result_info = data.GetPartResultInfo();
//   store->iku_part_result_info->GetFinalResult({*this, [this](const FinalInfo& result) { Show(result); }});
#pragma once

#include "core/ordered_map.h"
#include "data/items/rewards.h"
#include "data/training/training_ids.h"
#include "engine/callback.h"

namespace Manager {

struct MyMiniInfo;

// One of the characters that an automatic training has awakened.
struct TrainingAutoResultCharacterInfo {
  int index = 0;  // from 1
  std::shared_ptr<MyMiniInfo> info;
  bool new_record_flag = false;
};

}  // namespace Manager

namespace Manager::IkuseiData {

// What the training modes count in a run, with the name of the mode beside it. A report contains the values of its
// spot's mode.
struct SpecialCommandInfo {
  int partner_love_max_count = 0;                                         // Talk
  int tokusei_cheat_char_id = 0;                                          // Prophecy
  int gather_bonus_count = 0;                                             // Sagasu
  std::vector<int> flea_market_items;                                     // Hunt
  std::vector<int> report_bonus_count, report_chance_bonus_count;         // Report
  int magic_potion_great_success_count = 0, magic_potion_item_count = 0;  // Potion
  int survey_success_count = 0, observe_count = 0;                        // Chousa
  std::vector<int> invite_card_exp_bonus_rates;                           // Osasoi
  std::vector<std::pair<int, int>> death_lake_items;                      // Ship: item and count
  int strong_wish_level = 0;                                              // NewProphecy
  bool achieved_tutorial_goal_flag = false;                               // MagicalHouseGarden
  int achieved_tutorial_goal_rate = 0;
};

struct PartResultInfo {
  // All changes of one parameter in this part, by their source: lessons, skills, characteristics, stories, the mode.
  struct DataRecord {
    std::vector<int> commu, skill, tokusei, story, special;
  };

  struct ResultInfo {  // the parts from which the next one is chosen
    std::vector<IkuPartId> partid;
    std::vector<std::string> part_name;
  };

  struct FinalInfo {
    struct SpecialCommandResult {  // the bonuses that the training modes give
      SpecialCommandResult() = default;
      explicit SpecialCommandResult(const Json& json);

      int chat_card_exp_bonus = 0;
      bool prophecy_flag = false;
      int search_card_exp_bonus = 0;
      int flea_market_en_bonus = 0;
      // Each holds the bonus in per cent and the amount that it brought, or nothing.
      std::vector<int> report_exp_bonus, report_en_bonus, report_card_exp_bonus;
      int magic_potion_card_exp_bonus = 0;
      std::vector<RewardInfo> magic_potion_get_items;
      int research_en_bonus = 0;
      std::vector<int> invite_card_exp_bonuses;
      std::vector<RewardInfo> ship_get_items;
    };

    FinalInfo();
    // Adds the character of a played run to the player's, and every character to the album.
    FinalInfo(const Json& reply, bool isTrainingAuto);

    int last_exp = 0, next_exp = 0;  // the player's rank experience before and after
    // Each card's experience before the run, by row id; cards that are missing here still have that in the store.
    OrderedMap<int, int> cardExpsBefore;
    int scenario_card_exp = 0, partner_chara_exp = 0;
    std::vector<int> partner_chara_exp_plus;  // each partner's further experience, or empty
    int en_count = 0;                         // the money that the run earned
    std::vector<RewardInfo> normal_items, rare_items, bonus_items;
    bool new_highscore = false;           // whether the run is a new high score for the spot
    std::optional<float> bonus_exp_rate;  // the factor by which a campaign has raised the rank experience
    bool isUpdatePowerRank = false;       // whether the character's power is a new record
    std::optional<float> debug_kakusei_score;
    SpecialCommandResult specialCommandResult;
    std::shared_ptr<MyMiniInfo> charaInfo;  // the awakened character; never null
    // The awakened character as it was at the end of the run; if the result arrives late, charaInfo may have grown
    // since.
    std::shared_ptr<MyMiniInfo> asAwakened;
    std::vector<TrainingAutoResultCharacterInfo> trainingAutoCharacterInfos;
    bool skipDropView = false;  // true: don't show the drops, because they came with an earlier reply

    MissionCharaId mini_chara_card_id() const;
    int mini_chara_row_id() const;
    const std::vector<int>& commu_bonus() const;
    int powerRankScore() const;
    const std::vector<MedalId>& medals() const;

   private:
    void ReadRewards(const Json& reply);
    void ReadAwakening(const Json& reply);
    void SetTrainingAutoCharacterInfos(const Json& reply);
    void InitHighScoreInfo(const Json& json);
  };

  ResinId resinId{};
  IkuPartId partId{};
  std::vector<int> commu, commu_level;  // the five parameters and the levels of their lessons, Passion to Pride
  int stamina = 0;
  Ikusei::ConditionType condition{};
  std::vector<Ikusei::PartnerConditionType> support_conditions;
  std::vector<int> partner_love;  // each partner's affection in this run, 0 to 100; always five numbers
  std::vector<CharacteristicId> tokusei;
  int normal_score = 0, tokusei_score = 0;
  int dropN = 0, dropR = 0;             // the normal and rare drops of the whole run so far
  int turn_count = 0;                   // the number of turns in this part
  std::vector<DataRecord> data_record;  // one for each parameter, Passion to Pride
  std::vector<IkuEpiId> read_epi;
  // For each episode, the ids of its selections and what was chosen.
  OrderedMap<IkuEpiId, std::vector<std::pair<int, int>>> selection_info;
  OrderedMap<Ikusei::KeyActionType, int> action;
  SpecialCommandInfo specialCommandInfo;
  // Settings of developers for the awakening.
  std::optional<int> debug_kakusei_character_id;
  bool debug_ignore_default_tokusei_flag = false;

  // Each sends the report. If that fails, the callback never runs.
  void GetNextResultInfo(Callback<const ResultInfo&> callback);
  void GetFinalResult(Callback<const FinalInfo&> callback);
  void SetEndPartData(const Json& reply);

  Callback<const ResultInfo&> part_end_callback;
  Callback<const FinalInfo&> final_callback;
};

// Marks the medals of a new character as unseen, if it has more than the one medal that every character has.
void NoteUnseenMedals(const MyMiniInfo& character);

}  // namespace Manager::IkuseiData
