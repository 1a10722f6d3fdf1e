// TrainingAutoHomeInfo: how the automatic training stands, as home shows it. It is derived from the server's training
// status and disasters, and never saved.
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

  void InitData();  // from the store
};

struct TrainingAutoHomeInfo {
  enum class TrainingAutoState : int32_t { None, Doing, Complete, InDisaster };

  TrainingAutoState state{};
  DateTime completeTime;                           // by the server's clock; Min unless it is going on
  std::optional<TrainingAutoPartyInfo> partyInfo;  // while it is going on
  DateTime disasterTime;                           // when the disaster that it has left will be gone
  int disasterNum = 0;                             // still to come, with that one

  bool IsTrainingAuto() const { return state != TrainingAutoState::None; }
  bool IsTrainingAutoDoing() const { return state == TrainingAutoState::Doing; }

  void UpdateData();    // from the store
  void UpdateByTime();  // a disaster whose time is up also leaves the store
  static void UpdateNotice();

  void SetInfoNoneStatus() { *this = {}; }
  void SetInfoCompleteStatus() { *this = {.state = TrainingAutoState::Complete}; }
  void SetInfoDoingStatus();
  void SetInfoDisasterStatus(const Manager::HomeData::YakusaiInfo& disasterInfo);
};
