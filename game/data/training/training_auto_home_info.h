// TrainingAutoHomeInfo: how the automatic training stands, as home shows it.
#pragma once

#include "core/date_time.h"

struct TrainingAutoHomeInfo {
  enum class TrainingAutoState : int32_t { None, Doing, Complete, InDisaster };

  TrainingAutoState state{};
  DateTime completeTime;  // by the server's clock; Min unless it is going on

  bool IsTrainingAuto() const { return state != TrainingAutoState::None; }
  bool IsTrainingAutoDoing() const { return state == TrainingAutoState::Doing; }
};
