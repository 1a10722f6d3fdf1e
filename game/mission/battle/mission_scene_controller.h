// MissionSceneController: the scene "Mission". It plays a battle back that the server has decided, opens its results
// and leads back to where the player came from.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

class CanvasGroup;
class SpeedButton;

namespace Mission {

class MissionBaseCampView;
class MissionBattlefieldView;
class MissionTopInfoView;

class MissionSceneController : public Component {
 public:
  void OnStart() override { StartTask(MissionSetUp()); }

  void OnClickTouchScreen();
  void OnClickSkipButton();

  static void Describe(Description& d);

 private:
  Task<> MissionSetUp();
  Task<> LoadResourceCo();
  void PlayAnimation();
  void SkipToResult();
  Task<> Leave();
  void ShowButtons(bool isShown);
  void HideSpeedAndSkipButton();
  static void FinishMissionScene();

  Ref<Object> mainCanvasRect, touchScreen, skipButton, resultParent;
  Ref<SpeedButton> speedButton;
  Ref<CanvasGroup> buttons;
  Ref<MissionCharactersView> characters;
  Ref<MissionBaseCampView> baseCampView;
  Ref<MissionBattlefieldView> battlefieldView;
  Ref<MissionGaugeView> gaugeView;
  Ref<MissionTopInfoView> topInfo;

  std::optional<Playback> playback;
  std::string battlefieldBackgroundSpriteName;
  bool isDeveloperStart = false;  // started by a developer, so nothing has been won
};

}  // namespace Mission
