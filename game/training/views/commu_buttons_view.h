// The five interactions to choose from, and the preview of the chosen one.
#pragma once

#include "core/ordered_map.h"
#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class CommuButtonsViewRenovate : public Component {
 public:
  Event<ParamType> onClickExecCommuButton, onClickCommuDetailButton;
  Event<> onClickCommuBackButton;

  void Initialize(const OrderedMap<ParamType, std::string>& /*commuTitleDic*/) {}
  void Show(const OrderedMap<ParamType, int>& /*levelDic*/, bool /*isAnimate*/) {}
  void Hide(bool /*isAnimate*/, std::function<void()> onFinish) { onFinish(); }
  void SetPressedButton(ParamType, int /*happeningProb*/) {}
  Object& GetTransform() { return object; }
};

class CommuInfoViewRenovate : public Component {
 public:
  void Show(ParamValue /*currentParam*/, ParamValue /*getParam*/) {}
};

}  // namespace Ikusei
