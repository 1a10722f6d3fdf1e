// DuoBattleMiniGameController: plays the stages of a duo battle. In each, the two characters talk, a disaster appears,
// and the player stops the arrows on the timing bar. The disaster is always beaten; the timing decides only how much
// experience the pair gains.
#pragma once

#include "engine/component.h"
#include "events/duo_battle/duo_battle_stage.h"

class Animator;
class CanvasGroup;
class Image;
class Text;
namespace DuoDialogue {
class DuoDialogueCharacters;
class DuoDialogueTalk;
class TouchScreen;
}  // namespace DuoDialogue
enum class MiniKyaraAnimation : int32_t;

namespace DuoBattle {

class DuoBattleDamageEffect;
class DuoBattleDisaster;
class DuoBattleExpEffect;
class DuoBattleMiniGameBar;
class DuoBattleSkillCutIn;

class DuoBattleMiniGameController : public Component {
 public:
  using Stage = DuoBattleStageInfo::Stage;

  Task<> Initialize(DuoBattleStageInfo battle, Ref<DuoDialogue::DuoDialogueCharacters> characters);
  Task<> ToStageInitialize(Stage stage, int expSoFar);  // sets the stage up while the curtain hides it
  Task<MiniGameResult> PlayUntilTap();
  // Plays the end of the stage. costRate: how many times the usual price the player has paid; the experience gained is
  // multiplied by it. Returns true if the player has skipped it.
  Task<bool> PlayResult(MiniGameResult result, int costRate);
  Task<> PlayFinish();  // plays the end of the whole battle
  void HideUI();

  static void Describe(Description& d);

 private:
  void OnPressSkip() { skipCTS.Cancel(); }
  Task<bool> PlaySkippable(Task<> animation);  // returns false if the player has skipped it
  Task<> IntroAnimation();
  void ShowDisaster();
  Task<> WaitUnlessTouched(double seconds);
  Task<> ResultAnimation(MiniGameResult result, int base, int bonus);
  Task<> GreatSuccessAnimation();
  Task<> SuccessAnimation();
  Task<> FailureAnimation();
  void DefeatDisaster();
  void PlayBoth(MiniKyaraAnimation animation);
  void ShowMagicCircles();
  void ShowLog(std::string text, double seconds);
  void HideEffects();

  Ref<CanvasGroup> logCanvasGroup;
  Ref<Image> background;
  Ref<Text> stageTitleText, expText, logText, disasterAppearEffectStageNum;
  Ref<Object> skipButton, duoBattleStartEffect, duoBattleFinishEffect, disasterEffectObject, disasterAppearEffectObject;
  Ref<DuoBattleMiniGameBar> duoBattleMiniGameBar;
  Ref<DuoBattleSkillCutIn> duoBattleSkillCutIn;
  Ref<DuoBattleExpEffect> duoBattleExpEffect;
  Ref<DuoBattleDamageEffect> duoBattleCharaDamageEffect, duoBattleDisasterDamageEffect;
  Ref<DuoBattleDisaster> duoBattleDisaster;
  Ref<DuoDialogue::DuoDialogueTalk> duoBattleCharaTalk;
  Ref<DuoDialogue::TouchScreen> skipScreenButton;

  Ref<DuoDialogue::DuoDialogueCharacters> duoBattleCharacters;
  std::vector<Ref<Object>> magicCircles;
  Stage stage;
  int currentExp = 0;
  CancelSource skipCTS;
};

}  // namespace DuoBattle
