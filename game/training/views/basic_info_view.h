// BasicInfoView: the header of the training screen: turn, part, stamina, condition and drops.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class BasicInfoView : public Component {
 public:
  Event<> onClickHelpButton;

  void Initialize(IkuseiDataManager&) {}  // a tap on the condition explains the one that it shows
  void Show(bool /*isAnimate*/) {}
  void Hide(bool /*isAnimate*/) {}
  void SetTurnRemainingNum(int) {}
  void SetPartNum(int) {}
  void SetStamina(int) {}
  void SetCondition(ConditionType) {}
  void SetDropNum(int /*numN*/, int /*numR*/) {}
  Task<> DropItem(ItemDrop) { co_return; }
  Object& GetTransform() { return object; }  // the parent of a mode's widgets
};

}  // namespace Ikusei
