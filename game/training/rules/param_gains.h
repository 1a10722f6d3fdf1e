// ParamGains: what a mode's own action adds to several parameters, told as one notice.
//
//   ParamGains gains(*this);
//   for (const ParamType type : types) gains.Add(type, 10);
//   notices.push_back(gains.Notice());
#pragma once

#include "data/training/ikusei_util.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei {

class ParamGains {
 public:
  explicit ParamGains(IkuseiDataManager& run) : run(run), before(run.GetCurrentParam()) {}

  void Add(ParamType type, int value, bool isEffectedSkillAndItem = true) {
    run.AddCurrentParam(type, value, ParamUpType::Special, isEffectedSkillAndItem, false);
    asked.AddVal(type, value);
  }

  // Also lists a parameter that was at its maximum.
  NoticeInfo Notice() const {
    return IkuseiUtil::GetParamUpInfo(before, run.GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked));
  }

 private:
  IkuseiDataManager& run;
  const ParamValue before;
  ParamValue asked;
};

}  // namespace Ikusei
