// The scene "SpecialVoice". It plays the voice with the id selectSpecialVoiceId in the store, as often as the player
// wants, and returns to the list of special voices in the magical house.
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

// Covers the scene while its screens change, and blocks taps meanwhile.
class SpecialVoiceTransition : public Component {
 public:
  Task<> ScreenTransitionIn();   // ends when the scene is covered
  Task<> ScreenTransitionOut();  // uncovers it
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
  SpecialVoicePlayback& Player() const;  // scenarioPlayer for a voice with a script, masterPlayer for any other

  void Start(Task<> (SpecialVoiceSceneController::*flow)());  // does nothing if another change of screens is running
  Task<> OnSpecialVoicePlay();
  Task<> OnSpecialVoiceStandby();
  bool HasUnsentMark() const;  // whether the player has changed the favourite mark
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
  Work flow;      // the current change of screens
  Work dressing;  // changes the characters' clothes after the player's choice
  Work playback;  // plays the voice
  Manager::HeldEdits heldEdits{*this, [this] { SendMark(); }};
};
