// LogBlockController: a row in the log of a conversation. Add creates a row in a vertical list; then call the Init
// function that fits:
//
//   LogBlockController::Add(LogRow::normal, list).InitPlayerLog(name, line);
#pragma once

#include "engine/component.h"

class AudioSource;
class Sprite;

namespace story {

enum class LogRow { normal, monologue, selection };

// Returns the height of a row, by the height of its speech bubble and the number of line breaks and icons.
float LogRowHeight(float balloonHeight, int breaks, size_t icons);

class LogBlockController : public Component {
 public:
  using Sprites = std::span<const Asset<Sprite>>;
  static constexpr int serifuSize = 22;  // characters per line

  static LogBlockController& Add(LogRow kind, Object& list);
  // `icon`: numbers or display names of characters. The package "log_charaicon" must be loaded.
  static std::vector<Asset<Sprite>> SpeakerIcons(std::span<const std::string> icon);

  // is_chat_voice: offers the voice, if there is one, to be heard again. player_speak: the player speaks together
  // with the character.
  void Init(const std::string& name, Sprites icon_spr, std::string_view line, const std::string& voice,
            bool is_chat_voice, bool player_speak);
  void InitPlayerLog(const std::string& name, std::string_view line);
  void InitMonologue(std::string_view line);
  void InitSelectionLog(std::string_view line) { SetSerifText(line); }
  void InitDuoDialogueLog(const std::string& name, Sprites iconSprites, std::string_view line, bool playerSpeak,
                          bool charaSpeak);
  void InitMagicalHouse(const std::string& name, Sprites icon_spr, std::string_view line, const std::string& voice);
  std::string SetSerifText(std::string_view line);  // returns the text as it is shown, with its line breaks

  void LogVoice();
  static void StopLogVoice();  // stops the voice of any row

  static void Describe(Description& d);

 private:
  enum Balloon { ofCharacter, ofBoth, ofPlayer };
  void SetSpeaker(const std::string& name, Sprites icons, Balloon balloon);
  void SetVoice(const std::string& voice, bool isOffered);
  void ResizeLog(float balloonHeight, int breaks, size_t icons);
  void ShowLine(std::string_view line, size_t icons);
  void AddNameLineHeight(std::string_view name);

  Ref<Text> chara_name, serifu;
  std::vector<Ref<Image>> chara_icon;
  Ref<Image> back_img;
  std::vector<Asset<Sprite>> back_sprs;
  Ref<Object> voiceIcon, serifu_triangle;
  std::string voice_name;
};

}  // namespace story
