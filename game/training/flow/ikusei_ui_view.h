// IkuseiUIView: the views of the training screen. ikusei_scene.ui places them.
#pragma once

#include "engine/component.h"

class Canvas;

namespace story {
class Z8EffectController;
}

namespace Ikusei {

// The progress towards a mode's goal, and advice on how to reach it, above the other views.
class GoalView : public Component {
 public:
  virtual void ShowAdviceView() = 0;
  virtual void HideAdviceView() = 0;
  virtual void HideAll() = 0;
};

class IkuseiUIView : public Component {
 public:
  Ref<Canvas> canvas;

  // ---- the stage
  Ref<class BackgroundView> background;
  Ref<class Layered2dCharacterView> layered2dCharacter;
  Ref<class MiniCharaView> miniChara;
  Ref<class AutoIkuseiCurtainView> autoIkuseiCurtain;

  // ---- episodes and messages
  Ref<class EpisodeStartCutInView> episodeStartCutIn;
  Ref<class EpisodeTitleView> episodeTitle;
  Ref<class EpisodeImageView> episodeImage;
  Ref<story::Z8EffectController> episodeEffect;
  Ref<class ChoiceView> choice;
  Ref<class StillView> still;
  Ref<class CharaMessageView> charaMessage;
  Ref<class SystemMessageView> systemMessage;
  Ref<class CommuSerifView> commuSerif;
  Ref<class LogView> log;

  // ---- a turn
  Ref<class BasicInfoView> basicInfo;
  Ref<class SystemButtonsView> systemButtons;
  Ref<class ActionButtonsView> actionButtons;
  Ref<class CommuButtonsViewRenovate> commuButtonsRenovate;
  Ref<class CommuInfoViewRenovate> commuInfoRenovate;
  Ref<class PartnerCharacterView> partnerCharacter;
  Ref<class CommuPlayingView> commuPlaying;
  Ref<class ParamGetViewRenovate> paramGetRenovate;
  Ref<class CutInView> cutIn;

  // ---- windows and results
  Ref<class MenuView> menu;
  Ref<class SageBookMissionCharacterWindow> SageBook;
  Ref<class TokusyuHintView> tokusyuHint;
  Ref<class IkuseiWebView> webView;
  Ref<class KakuseiHintWindow> kakuseiHint;
  Ref<class DisasterAppearView> disasterAppear;
  Ref<class PartResultView> partResult;
  Ref<class ScenarioResultView> scenarioResult;

  Ref<GoalView> tutorialSpot;  // empty, unless the mode sets it

  static void Describe(Description& d);
};

}  // namespace Ikusei
