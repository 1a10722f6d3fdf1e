// CookingChatController: the text box that types what is said at the table, letter by letter.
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
  // Shows the box, types the line and waits for a tap. With character 0, the player speaks: there is no name and no
  // voice.
  Task<> PlayWaitChat(Manager::CharaId chara, std::string line, std::string voice);
  Task<> AwaitTap();
  void Tap() { isTouched = true; }  // shows the whole line at once, or continues after it
  bool IsSpeaking() const;
  void SetAudioSource(const Ref<AudioSource>& source);  // stops the previous voice
  // The character whose lips move when the player replays the voice.
  void SetSpeaker(const Ref<CharaModelControllerZ8>& model) { speaker = model; }
  static void Describe(Description& d);

 private:
  Task<> ShowChat();
  Task<> ShowMessage(std::string line);
  void OnceMoreVoice();
  void SetBoxVisible(bool isVisible);  // the player can hide the box to see the guest; the next tap shows it again

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> chatBox, charaName;
  Ref<Image> chatBackImg, sentenceEnd;
  Ref<Object> charaNameParent, voicePlayButton, unhide;
  Ref<AudioSource> audioSource;
  Ref<CharaModelControllerZ8> speaker;
  std::string saveVoiceName;
  float textSpeed = 0.1f;  // seconds per letter
  bool isTouched = false;
};

}  // namespace Cooking
