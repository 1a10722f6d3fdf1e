// MissionSceneController: the scene "Mission". It plays a battle back that the server has decided, opens its results
// and leads back to where the player came from.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

class Text;

namespace Mission {

class MissionBaseCampView;
class MissionBattlefieldView;

class MissionSceneController : public Component {
 public:
  void OnStart() override { StartTask(MissionSetUp()); }
  void OnDestroy() override { SetFast(false); }

  void OnClickTouchScreen();
  void OnClickSpeedButton();
  void OnClickSkipButton();

  static void Describe(Description& d);

 private:
  Task<> MissionSetUp();
  Task<> LoadResourceCo();
  void PlayAnimation();
  void SkipToResult();
  Task<> Leave();
  void ShowButtons(bool isShown);
  void SetFast(bool isOn);
  static void FinishMissionScene();

  Ref<Object> mainCanvasRect, touchScreen, speedButton, skipButton, resultParent;
  Ref<Text> speedText;
  Ref<MissionCharactersView> characters;
  Ref<MissionBaseCampView> baseCampView;
  Ref<MissionBattlefieldView> battlefieldView;
  Ref<MissionGaugeView> gaugeView;

  std::optional<Playback> playback;
  std::string battlefieldBackgroundSpriteName;
  bool isFast = false;
};

}  // namespace Mission
