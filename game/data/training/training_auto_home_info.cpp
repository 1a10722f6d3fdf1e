/*
 * Derives the state that the home screen shows from the training data and disasters in the store.
 * UpdateData rebuilds it from nothing, and a running training takes precedence over a disaster.
 * UpdateByTime then moves that state on as the server's clock passes the end times. Each change of
 * state replaces the whole object, so no value of the former state stays behind.
 */
#include "data/training/training_auto_home_info.h"

#include "data/cards/my_card_parties.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/training/user_training_data.h"
#include "resources/local_notification_manager.h"
#include "util/features.h"
#include "util/names.h"

using Manager::ServerNow, Manager::Store;

void TrainingAutoPartyInfo::InitData() {
  const Manager::UserTrainingData& training = *Store().user_training_data;
  const auto& party = Store().my_card_parties->GetCardInfo(training.party_id);
  partyName = party.name;
  mainCharRowId = training.scenario_card_row_id;
  subCharRowIds.assign(party.cards_row_ids.begin(), party.cards_row_ids.end());
  // Removing the empty slots closes the gaps, so an index here is no longer the slot's number in
  // the party.
  std::erase(subCharRowIds, Util::party_null_card);
  supportCard = training.support_card;
  resinId = training.resin_id;
}

void TrainingAutoHomeInfo::UpdateData() {
  SetInfoNoneStatus();
  if (Store().user_training_data->training_auto_end_time != DateTime::Min) {
    SetInfoDoingStatus();
    UpdateByTime();
  } else if (const auto* disaster = Store().mission_select_info->GetActiveTrainingAutoYakusai()) {
    SetInfoDisasterStatus(*disaster);
  }
}

void TrainingAutoHomeInfo::UpdateByTime() {
  const DateTime now = ServerNow();
  // Both times count as reached at the exact moment. Completing also drops completeTime and
  // partyInfo.
  if (state == TrainingAutoState::Doing && now >= completeTime) SetInfoCompleteStatus();
  if (state != TrainingAutoState::InDisaster || now < disasterTime) return;
  SetInfoNoneStatus();
  Features::ForgetLateDisaster();
}

void TrainingAutoHomeInfo::UpdateNotice() { LocalNotificationManager::SetTrainingAutoNotification(); }

void TrainingAutoHomeInfo::SetInfoDoingStatus() {
  *this = {.state = TrainingAutoState::Doing, .completeTime = Store().user_training_data->training_auto_end_time};
  // This must follow the assignment above, which empties partyInfo.
  partyInfo.emplace().InitData();
}

void TrainingAutoHomeInfo::SetInfoDisasterStatus(const Manager::HomeData::YakusaiInfo& disasterInfo) {
  *this = {.state = TrainingAutoState::InDisaster,
           .disasterTime = disasterInfo.end_time,
           .disasterNum = disasterInfo.GetRemainDisasterCount()};
}
