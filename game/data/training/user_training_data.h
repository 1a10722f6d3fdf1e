// UserTrainingData: the player's training as the server knows it: whether a run is going on, where, with whom, and
// which part comes next. The reply of "game/home" replaces it; the replies about a run change it.
#pragma once

#include "core/date_time.h"
#include "data/mission/disaster_pool.h"
#include "data/training/training_ids.h"

namespace Manager {

struct MyCardInfo;
struct TrainingAutoStartInfo;

struct UserTrainingData : TrainingStatus {
  UserTrainingData() = default;
  explicit UserTrainingData(const Json& training_data);

  // ---- the cards that the player has chosen, by row id
  int scenario_card_row_id = -1;  // the card that the player trains
  // Row ids: the card on the home screen, and the card that friends can borrow.
  int home_card_id = -1, lend_card_id = -1;
  SpecialIllustId special_illust_id{};
  HomeCardStatus home_card_status{};
  // Whether the reply had special_illust_id and home_card_status.
  bool is_parm_special_illust_id = false, is_parm_home_card_status = false;
  bool is_home_partner_selecting = false;  // whether the player is choosing the character for the home screen

  // ---- the run
  int status = STATUS_NONE;
  bool IsIkusei() const { return status != STATUS_NONE; }
  // An update of the game has made the run end early, with an awakening.
  bool IsForceUpdate() const { return status == STATUS_FORCE_UPDATE; }
  // Begins a run with the reply to its start. own_card_row_id: the player's own card that is the additional partner;
  // party_null_card if there is none, or if it is a friend's, which the reply contains.
  void SetIkuseiStartData(const Json& reply, int party_number, int own_card_row_id);
  void ResetTrainingInfo();

  int party_id = 1;
  ResinId resin_id{1};
  // The parts among which the player can choose the next one.
  std::vector<IkuseiData::IkuPartId> part_id{IkuseiData::IkuPartId{1}};
  std::vector<std::string> part_names;
  int part_num = 1;  // the number of the part that comes next, from 1
  std::vector<ItemID> use_items;
  ItemID event_item_id{0};  // the event's item that the player takes along; less than 1: none
  std::vector<int> scenario_card_params, commu_level;  // the values at the start of the run, Passion to Pride
  std::shared_ptr<MyCardInfo> support_card;            // the partner in addition to the party, or null
  bool support_isFriend = false;
  TrainingTutorialGoalId tutorial_goal_id{};
  bool achieved_tutorial_goal_flag = false;
  bool isResultDue = false;  // the run is over, but the player hasn't seen its result yet

  bool HasReadEpi(IkuseiData::IkuEpiId episode) const;  // whether the player has read it, in any run

  DisasterPool disasterPool;
  // The token of the disaster that the player meets in this turn; empty if there is none.
  std::string GetDisasterToken(IkuseiData::IkuPartId part, int turn) const {
    return disasterPool.GetDisasterToken(int(part), turn);
  }
  void RemoveDisasterToken(std::string_view token) { disasterPool.RemoveDisasterToken(token); }

  // ---- the characters who may not come to the spot that is being chosen
  std::vector<CharaId> ban_chara_id;
  std::vector<CardId> ban_card_id;
  void SetBanKyara(std::vector<CharaId> characters, std::vector<CardId> cards);
  bool HasBanKyara() const { return !ban_chara_id.empty() || !ban_card_id.empty(); }
  bool CheckBanKyara(CharaId character, CardId card) const;

  // ---- automatic training
  int training_auto_release_info_status = TRAINING_AUTO_RELEASE_INFO_STATUS_LOCKED;
  int training_auto_release_info_highScore = 0;  // the score of the best awakened character so far
  DateTime training_auto_end_time;               // Min while there is none
  bool IsUnlockTrainingAuto() const;
  bool IsNeedShowTrainingAutoUnlockPopup() const;
  void SetShowedTrainingAutoUnlockPopup();
  void KeepTrainingAutoUnlockPopup();  // for when it couldn't be shown: it will be shown later
  void SetTrainingAutoStartInfo(const Json& reply, const TrainingAutoStartInfo& start_info);

 private:
  void ReadRun(const Json& training_data);
  void SetSupportCard(const Json& reply, int own_card_row_id);
};

}  // namespace Manager
