// ParamGains: adds the gains of a mode's own action to several parameters, and reports them in one notice.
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

  // Includes parameters that were at their maximum already.
  NoticeInfo Notice() const {
    return IkuseiUtil::GetParamUpInfo(before, run.GetCurrentParam(), IkuseiUtil::GetParamUpFlag(asked));
  }

 private:
  IkuseiDataManager& run;
  const ParamValue before;
  ParamValue asked;
};

}  // namespace Ikusei
