// The header and the title card of mission stories. Nothing creates them at present, because mission stories have no
// script.
#pragma once

#include "engine/widgets/canvas_group.h"

namespace story {

class MissionHeaderObj : public Component {
 public:
  static void Describe(Description& d);

  Ref<CanvasGroup> bodyCanvas;
  Ref<Text> areaNameText, countryNameText, weatherNameText;
  Ref<Image> weatherImage;
};

class MissionPartyHeaderObj : public MissionHeaderObj {};

class MissionTitleObj : public Component {
 public:
  void OnTapScreen();
  static void Describe(Description& d);

  Ref<CanvasGroup> bodyCanvas;
  Ref<Text> stageNameText, areaNameText, weatherNameText;
  Ref<Image> stageIconImage, weatherImage, placeImage;
  Ref<Object> stampImage, tapScreenObj;
  bool isTap = false;
};

}  // namespace story
