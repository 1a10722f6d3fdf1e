// CookingChatController: types what is said at the table.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class AudioSource;
class CanvasGroup;
class CharaModelControllerZ8;
class Image;
class Text;

namespace Cooking {

class CookingChatController : public Component {
 public:
  void Init();
  Task<> UnShowChat();
  // Shows the box, types the line and waits for a tap. Character 0 stands for the player: no name, no voice.
  Task<> PlayWaitChat(Manager::CharaId chara, std::string line, std::string voice);
  Task<> AwaitTap();
  void Tap() { isTouched = true; }  // ends the typing, or goes on
  bool IsSpeaking() const;
  void SetAudioSource(const Ref<AudioSource>& source);                            // silences the former one
  void SetSpeaker(const Ref<CharaModelControllerZ8>& model) { speaker = model; }  // moves their lips in a replay
  static void Describe(Description& d);

 private:
  Task<> ShowChat();
  Task<> ShowMessage(std::string line);
  void OnceMoreVoice();
  void SetBoxVisible(bool isVisible);  // the player hides it for a look at the guest, until the next tap

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> chatBox, charaName;
  Ref<Image> chatBackImg, sentenceEnd;
  Ref<Object> charaNameParent, voicePlayButton, unhide;
  Ref<AudioSource> audioSource;
  Ref<CharaModelControllerZ8> speaker;
  std::string saveVoiceName;
  float textSpeed = 0.1f;  // seconds a letter
  bool isTouched = false;
};

}  // namespace Cooking
