// AFParams: which April game is on, and until when.
#pragma once

#include "core/date_time.h"

class Json;

namespace Manager {

struct AFParams {
  explicit AFParams(const Json& json);

  int status = 0;  // 0: none; 1: the first of April; 2: the days after it; 3: a former game is open again
  int year = 0;
  DateTime af_game_end_time;
};

}  // namespace Manager
