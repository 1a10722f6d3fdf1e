// SageBookMissionCharacterWindow: the page of the form that the character is heading for.
#pragma once

#include "engine/component.h"
#include "engine/draw/texture.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class SageBookMissionCharacterWindow : public Component {
 public:
  Event<> onClickStatusTabButton, onClose;

  void Initialize(Asset<RenderTexture> /*miniCharaTexture*/) {}
  void Open(MissionCharaId, IkuseiDataManager&) {}
  void Close() {}
};

}  // namespace Ikusei
