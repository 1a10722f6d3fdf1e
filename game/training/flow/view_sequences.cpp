#include "framework/not_yet.h"
#include "training/flow/ikusei_view_manager.h"

namespace Ikusei {

Task<> IkuseiViewManager::ShowSkillCutIn(SkillCutInInfo, bool) {
  NotYet("the cut-ins of a run");
  co_return;
}

Task<bool> IkuseiViewManager::ShowCommuResultCutIn(CommuResultType) {
  NotYet("the cut-ins of a run");
  co_return false;
}

void IkuseiViewManager::ShowScenarioResult(const Manager::IkuseiData::PartResultInfo::FinalInfo&) {
  NotYet("the final result of a run");
}

}  // namespace Ikusei
