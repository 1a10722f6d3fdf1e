// SpecialVoiceChatController: the text window of a special voice. It types lines, plays their voices, moves the mouths
// and fills the log.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "story/script/commands.h"

class AudioSource;
class CanvasGroup;
class SpecialVoiceLayered2DController;
class SpecialVoiceLogWindow;

class SpecialVoiceChatController : public Component {
 public:
  float textSpeed = 0.01f;  // seconds a character
  Ref<SpecialVoiceLayered2DController> models;
  Ref<SpecialVoiceLogWindow> log;

  Tween ShowChat();
  Tween UnShowChat();
  void UnShowChatFast();
  void SetClearness(float opacity);

  void SetName(const std::string& name);  // an empty one hides its plate
  Task<> ShowMessage(std::string text);   // ends when it has been typed and heard
  Task<> PlayWaitCommand(story::Command command);
  void StopChatVoice() { SetAudioSource(nullptr); }

  static void Describe(Description& d);

 private:
  void PlayVoice(const std::string& file, std::vector<std::string> speakers);
  void SetAudioSource(AudioSource* source);

  Ref<CanvasGroup> chatWindowCanvasGroup;
  Ref<Object> charaNameTextParent;
  Ref<Text> charaNameText, chatText;
  Ref<Image> chatImg;
  Ref<AudioSource> audioSource;
};
