// SpecialVoiceChatController: the text window of a special voice. It types the lines, plays their voices, moves the
// speakers' mouths and fills the log.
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
  float textSpeed = 0.01f;  // in seconds per letter
  Ref<SpecialVoiceLayered2DController> models;
  Ref<SpecialVoiceLogWindow> log;

  Tween ShowChat();
  Tween UnShowChat();
  void UnShowChatFast();
  void SetClearness(float opacity);

  void SetName(const std::string& name);  // an empty name hides the name plate
  Task<> ShowMessage(std::string text);   // ends when the text has been typed and its voice has ended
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
