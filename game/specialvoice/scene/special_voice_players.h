// The two ways to play a special voice: with timelines from the master data, or with a story script.
//
//   if (!co_await player->Initialize(voice)) co_return;  // the player has been told why
//   co_await player->Play();
//   player->Silence();                                   // also when the play was stopped
#pragma once

#include "data/voices/special_voice_tables.h"
#include "engine/component.h"
#include "story/script/story_info.h"

class AudioSource;
class SpecialVoiceChatController;
class SpecialVoiceLayered2DController;
class SpecialVoiceLogWindow;
namespace story {
class Z8EffectController;
}

class SpecialVoicePlayback : public Component {
 public:
  using Voice = Manager::SpecialVoiceTable::Info;
  // Loads everything it needs; if that fails, tells the player and returns false.
  virtual Task<bool> Initialize(Voice voice) = 0;
  virtual Task<> Play() = 0;
  virtual void Silence() = 0;

  Ref<SpecialVoiceLayered2DController> models;
  Ref<SpecialVoiceChatController> chat;
  Ref<SpecialVoiceLogWindow> log;
};

// Plays one voice file, with motions of the first character and subtitles.
class SpecialVoiceMasterPlayer : public SpecialVoicePlayback {
 public:
  Task<bool> Initialize(Voice voice) override;
  Task<> Play() override;
  void Silence() override;

 private:
  Task<> PlayMotion();
  Task<> PlayText(std::string charaName);

  std::vector<Manager::SpecialVoiceMotionTable::Info> motionInfo;
  std::vector<Manager::SpecialVoiceTextTable::Info> textInfo;
  Ref<AudioSource> audioSource;
  Work reveal;  // types the current subtitle
};

class SpecialVoiceScenarioPlayer : public SpecialVoicePlayback {
 public:
  Task<bool> Initialize(Voice voice) override;
  Task<> Play() override;
  void Silence() override;
  Ref<story::Z8EffectController> effects;

 private:
  Task<> PlayCommand(std::string type, story::Command command);
  void PlaySound(const story::Command& command);

  std::shared_ptr<const story::StoryInfo> storyInfo;
  Ref<AudioSource> lastSe, lastVoice;
};
