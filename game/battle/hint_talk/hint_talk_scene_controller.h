// HintTalkSceneController: the scene "HintTalk". See hint_talk_start.h.
#pragma once

#include "engine/component.h"

class HintTalkSceneController : public Component {
 public:
  void OnStart() override;
  static void Describe(Description& d);

 private:
  Ref<Object> miniCharaScreenParent;
};
