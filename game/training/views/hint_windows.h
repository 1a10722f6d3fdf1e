// The windows that explain a mode, and that hint at the forms in which the character may awaken.
#pragma once

#include "engine/component.h"
#include "engine/draw/texture.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class TokusyuHintView : public Component {
 public:
  Event<> onClickDetail;
  void Open(const std::vector<std::string>& /*slide_names*/) {}
};

class IkuseiWebView : public Component {
 public:
  void OpenSpecialCommandInfo(SpecialCommandId) {}
  void Close() {}
};

class KakuseiHintWindow : public Component {
 public:
  Event<MissionCharaId> showHintChara;
  Event<> hideHintChara;

  void Initialize(Asset<RenderTexture> /*miniCharaTexture*/) {}
  void Show(IkuseiDataManager&) {}
};

}  // namespace Ikusei
