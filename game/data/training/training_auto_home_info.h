// TrainingAutoHomeInfo: the state of the automatic training, as the home screen shows it. It is derived from the
// server's training status and disasters, and never saved.
#pragma once

#include "core/date_time.h"

namespace Manager {
enum class ResinId : int32_t;
struct MyCardInfo;
namespace HomeData {
struct YakusaiInfo;
}
}  // namespace Manager

struct TrainingAutoPartyInfo {
  std::string partyName;
  int mainCharRowId = -1;
  std::vector<int> subCharRowIds;  // without the empty slots
  std::shared_ptr<Manager::MyCardInfo> supportCard;
  Manager::ResinId resinId{};

  void InitData();  // reads the party from the store
};

struct TrainingAutoHomeInfo {
  enum class TrainingAutoState : int32_t { None, Doing, Complete, InDisaster };

  TrainingAutoState state{};
  DateTime completeTime;  // when it ends, by the server's clock; DateTime::Min if it isn't running
  std::optional<TrainingAutoPartyInfo> partyInfo;  // only set while it is running
  DateTime disasterTime;                           // when the current disaster ends that the training has met
  int disasterNum = 0;                             // the number of disasters that are left, with the current one

  bool IsTrainingAuto() const { return state != TrainingAutoState::None; }
  bool IsTrainingAutoDoing() const { return state == TrainingAutoState::Doing; }

  void UpdateData();           // reads the state from the store
  void UpdateByTime();         // removes a disaster whose time is over, also from the store
  static void UpdateNotice();  // plans the device's notification for the training's end

  void SetInfoNoneStatus() { *this = {}; }
  void SetInfoCompleteStatus() { *this = {.state = TrainingAutoState::Complete}; }
  void SetInfoDoingStatus();
  void SetInfoDisasterStatus(const Manager::HomeData::YakusaiInfo& disasterInfo);
};
