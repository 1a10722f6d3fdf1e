// DisasterStageView: presents the stage of a mission, and leads on to the party screen by itself.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class Image;
class StageHints;
class StageWeather;
class Text;

class DisasterStageView : public Component {
 public:
  void Init();  // shows the stage in the store's MissionStartInfo
  static void Describe(Description& d);

 private:
  Task<> AnimationAction(std::string place);
  Task<> OpenMissionPartyEditView();
  void TutorialAction();

  Ref<CanvasGroup> hintTalkWindow;
  Ref<Image> placeImage, stageIcon, blackCurtain;
  Ref<Text> stageNameText;
  Ref<StageHints> hints;
  Ref<StageWeather> weather;
  Ref<Object> stampImage;
};
