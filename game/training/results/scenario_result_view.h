// ScenarioResultView: the rewards of a run, and the awakening.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class ScenarioResultView : public Component {
 public:
  enum class FinishButtonType : int32_t { OK = 1, Owakare, Growth, Party };

  Event<MissionCharaId> onMiniCharaMotion;
  Event<> onShownKakuseiCharaWindow, onFinishedInfoAnimation, onClickOKButton;
  Event<FinishButtonType> onFinish;

  Object& GetInfoTransform() { return object; }
  Object& GetKakuseiKyaraWindowTransform() { return object; }
};

}  // namespace Ikusei
