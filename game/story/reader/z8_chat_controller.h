// Z8ChatController: the text window of a story. It types lines, plays their voices and fills the backlog.
#pragma once

#include "engine/component.h"
#include "story/script/commands.h"

class AudioSource;
class CanvasGroup;
class CharaModelControllerZ8;
class Sprite;

namespace story {

// How much longer automatic reading shows a voiceless text that appeared at once, or nearly so.
float AutoPause(float textSpeed, int lines);

class Z8ChatController : public Component {
 public:
  // Outlives accounts: the options set it before each story.
  inline static float TextSpeed = 0.1;  // seconds a character; the options set it

  void Init();
  Task<> PlayWaitCommand(Command command);  // ends when the line has been shown and heard
  void PlayCommandOnSkip(const Command& command);
  void AddLogSelection(const std::string& chat_text);
  void ClearLog();

  void StopChatVoice() { SetAudioSource(nullptr); }
  bool IsVoicePlaying() const;
  void OnceMoreVoice();

  void ShowChat(bool tap);  // tap: the end of the fade counts as a touch
  void UnshowChat();
  void FadeOutChat();
  void StillShow() { ShowStillLook(true); }
  void StillUnShow() { ShowStillLook(false); }
  void SetClearness(float opacity);

  static void Describe(Description& d);

 private:
  struct Line;
  Line ShowLine(const Z8ChatCommandType::Show& show);
  void PlayVoice();
  void MoveMouths(std::span<const std::string> names, const std::string& text);
  void SetAudioSource(AudioSource* source);
  Task<> ShowMessage();
  Task<> Pause(double seconds);
  void BlinkEndMarker();
  void AddLog(const Line& line);
  void SetChatAlphaDirect(float alpha);
  void ClearTexts();
  void ShowStillLook(bool isStill);

  Ref<CanvasGroup> canvasGroup, still_canvas_group;
  Ref<Text> chat_box, kyara_name;
  Ref<Image> ChatNameTalkBanner, still_kyara_name_back, ChatBackImg, sentenceEnd;
  Ref<Image> stillVeil;  // keeps the text readable while a still takes the frame away
  std::array<Asset<Sprite>, 2> ChatName_back_spr, still_kyara_name_back_spr;  // of a character, of the player
  Ref<Object> VoicePlayButton;

  Ref<AudioSource> audioSource;
  std::vector<Ref<CharaModelControllerZ8>> kuchipaku_models;  // whose mouths move
  std::string last_voice;
};

}  // namespace story
