// CharacterVoicePlayer: plays the lines of the player's character. A line interrupts only lines of lower priority. Its
// priority counts until its text has disappeared.
#pragma once

#include "engine/sound/audio_clip.h"
#include "minigames/af2026/scene_manager.h"

class AudioSource;
class Text;

namespace AF2026 {

class CharacterIconBlink;

class CharacterVoicePlayer : public Component {
 public:
  void SetVoiceCache(AF2026SceneManager& scene);  // call it once the character's voices are loaded
  void PlayCharacterVoice(AF2026Util::CharacterVoiceType type);
  void StopVoice();              // also hides the text
  void StartNoMoveVoiceDelay();  // starts waiting for the line to an idle player; call it again at each touch
  void CancelNoMoveVoiceDelay() { noMove.Stop(); }
  void OnUpdate() override;
  static void Describe(Description& d);

  float debugNoMoveVoiceInterval = -1;  // in seconds; negative: the usual time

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
  std::map<int, Asset<AudioClip>> voiceClipCache;  // by CharacterVoiceType
  int nowPlayingPriority = 0;
  bool isVoicePlaying = false;
  Work hiding, noMove;
};

}  // namespace AF2026
