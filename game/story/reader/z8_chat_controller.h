// Z8ChatController: the text window of a story. It types the lines, plays their voices and fills the log.
#pragma once

#include "engine/component.h"
#include "story/script/commands.h"

class AudioSource;
class CanvasGroup;
class CharaModelControllerZ8;
class Sprite;

namespace story {

// How many seconds automatic reading adds for a text without a voice that is shown at once or very quickly.
float AutoPause(float textSpeed, int lines);

class Z8ChatController : public Component {
 public:
  // Outlives accounts: the options set it before each story.
  inline static float TextSpeed = 0.1;  // in seconds per letter

  void Init();
  Task<> PlayWaitCommand(Command command);  // ends when the text has been shown and its voice has ended
  void PlayCommandOnSkip(const Command& command);
  void AddLogSelection(const std::string& chat_text);
  void ClearLog();

  void StopChatVoice() { SetAudioSource(nullptr); }
  bool IsVoicePlaying() const;
  void OnceMoreVoice();

  void ShowChat(bool tap);                   // tap: continues the story once the window has faded in, as a tap would
  void UnshowChat();                         // fades the window out, then continues the story as a tap would
  void FadeOutChat();                        // fades the window out, then deactivates it
  void StillShow() { ShowStillLook(true); }  // removes the window's frame, for text in front of a still picture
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
  // A shade that keeps the text readable while the window has no frame, in front of a still picture.
  Ref<Image> stillVeil;
  std::array<Asset<Sprite>, 2> ChatName_back_spr, still_kyara_name_back_spr;  // for a character and for the player
  Ref<Object> VoicePlayButton;

  Ref<AudioSource> audioSource;
  std::vector<Ref<CharaModelControllerZ8>> kuchipaku_models;  // the models whose mouths are moving
  std::string last_voice;
};

}  // namespace story
