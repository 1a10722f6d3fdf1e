// CharacterVoicePlayer: what the chosen character says. A line interrupts only one of lower priority, and keeps its own
// until its text has gone.
#pragma once

#include "engine/sound/audio_clip.h"
#include "minigames/af2026/scene_manager.h"

class AudioSource;
class Text;

namespace AF2026 {

class CharacterIconBlink;

class CharacterVoicePlayer : public Component {
 public:
  void SetVoiceCache(AF2026SceneManager& scene);  // once the character's clips are loaded
  void PlayCharacterVoice(AF2026Util::CharacterVoiceType type);
  void StopVoice();              // and hides the text
  void StartNoMoveVoiceDelay();  // the line for a player who does nothing; each touch puts it off
  void CancelNoMoveVoiceDelay() { noMove.Stop(); }
  void OnUpdate() override;
  static void Describe(Description& d);

  float debugNoMoveVoiceInterval = -1;  // seconds, if it isn't negative

 private:
  void SetCharacterIconAndText(const VoiceInfo& info);
  Task<> HideText();
  Task<> SpeakOfIdleness();

  Ref<AF2026SceneManager> sceneManager;
  Ref<AudioSource> audioSource;
  Ref<Object> characterTextObject;
  Ref<Text> characterText, resultCharacterText;
  Ref<Image> resultIconImage;
  Ref<CharacterIconBlink> characterIconBlink;
  std::map<int, Asset<AudioClip>> voiceClipCache;
  int nowPlayingPriority = 0;
  bool isVoicePlaying = false;
  Work hiding, noMove;
};

}  // namespace AF2026
