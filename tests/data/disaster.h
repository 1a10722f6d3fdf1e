// A disaster as the server sends it: it has 900 hit points at most, and ends an hour after DataTest's now.
#pragma once

#include "core/json.h"

inline Json Disaster(int id, int hitPoints) {
  return Json::Parse(R"({"name":"霧の<br>巨人","model_no":2,"rank":4,"lv":17,"max_hp":900,"position":0,"can_skip":true,
                         "limit_time":"2024-04-01 13:00:00","evaluation":{"weather":1,"place":7,"hint_id":6}})")
      .value()
      .Set("id", id)
      .Set("actual_hp", hitPoints);
}
