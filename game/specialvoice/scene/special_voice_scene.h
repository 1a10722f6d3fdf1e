// The scene "SpecialVoice" plays the voice that the store's selectSpecialVoiceId names, as often as the player wishes,
// and returns to the magical house's list of voices.
#pragma once

#include "data/voices/special_voice_tables.h"
#include "engine/component.h"
#include "resources/held_edits.h"

class Animator;
class HomeEffectController;
class SpecialVoiceChatController;
class SpecialVoiceLayered2DController;
class SpecialVoiceLogWindow;
class SpecialVoiceMasterPlayer;
class SpecialVoicePlayScreen;
class SpecialVoicePlayback;
class SpecialVoiceScenarioPlayer;
class SpecialVoiceSelectWindow;
class SpecialVoiceStandbyScreen;
namespace story {
class Z8EffectController;
}

// Covers the scene while its screens change. The player can't touch anything meanwhile.
class SpecialVoiceTransition : public Component {
 public:
  Task<> ScreenTransitionIn();
  Task<> ScreenTransitionOut();
  static void Describe(Description& d);

 private:
  Ref<Animator> transitionAnimator;
  Ref<Object> blocker;
};

class SpecialVoiceSceneController : public Component {
 public:
  void OnStart() override;
  static void Describe(Description& d);

 private:
  Task<> Initialize();
  void Connect();
  void SetBackground(Manager::BackgroundId id, const Asset<Sprite>& picture);
  SpecialVoicePlayback& Player() const;

  void Start(Task<> (SpecialVoiceSceneController::*flow)());  // unless another one is on its way
  Task<> OnSpecialVoicePlay();
  Task<> OnSpecialVoiceStandby();
  bool HasUnsentMark() const;  // the player has marked the voice, or no longer does
  void SendMark() const;
  Task<> OnSceneExit();
  Task<> PlayToEnd();
  Task<> EndPlay();
  void SelectWindowClose();

  Ref<SpecialVoiceLayered2DController> layered2DController;
  Ref<SpecialVoiceChatController> chatController;
  Ref<SpecialVoiceMasterPlayer> masterPlayer;
  Ref<SpecialVoiceScenarioPlayer> scenarioPlayer;
  Ref<SpecialVoiceStandbyScreen> standbyScreen;
  Ref<SpecialVoicePlayScreen> playScreen;
  Ref<SpecialVoiceTransition> transition;
  Ref<SpecialVoiceLogWindow> logWindow;
  Ref<SpecialVoiceSelectWindow> selectWindow;
  Ref<Image> backGroundImage;
  Ref<HomeEffectController> effectController;
  Ref<story::Z8EffectController> storyEffects;

  Manager::SpecialVoiceTable::Info spVoiceInfo;
  Work flow;      // a change of screens
  Work dressing;  // after the choice of cards
  Work playback;  // of the voice
  Manager::HeldEdits heldEdits{*this, [this] { SendMark(); }};
};
