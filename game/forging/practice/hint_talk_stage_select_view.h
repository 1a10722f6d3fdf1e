// HintTalkStageSelectView: presents the stage that the server has drawn by lot, and leads on to the formation at a tap.
#pragma once

#include "data/forging/stage.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class StageWeather;
class Z8Window;

namespace Forging {

class ForgingCommonHeaderView;

class HintTalkStageSelectView : public Component {
 public:
  void OpenStageSelect(Stage stage);
  static void Describe(Description& d);

 private:
  Task<> FadeIn();
  void Close();
  void TutorialAction();

  Stage stage;
  Ref<CanvasGroup> canvasGroup;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Image> backgroundImage, tap_to_start;
  Ref<StageWeather> weather;
  std::vector<Ref<Object>> missionTutorialPass1;
};

}  // namespace Forging
