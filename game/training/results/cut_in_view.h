// CutInView: the banners of a run. Each task ends when its cut-in has, or has been skipped.
#pragma once

#include "engine/component.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class CutInView : public Component {
 public:
  void Initialize(IkuseiDataManager&) {}
  Task<> ShowScenarioStart() { co_return; }
  Task<> ShowPartStart(int /*partNum*/, int /*turnRemainingNum*/) { co_return; }
  Task<> ShowPartEnd(int /*partNum*/) { co_return; }
  Task<> ShowTurnStartCutIn(int /*remainingTurn*/, bool /*isAuto*/) { co_return; }
  Task<> ShowSubTurnStartCutIn(bool /*isAuto*/) { co_return; }
  Object& GetTransform() { return object; }
};

}  // namespace Ikusei
