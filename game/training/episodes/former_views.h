// The views for commands of the former script format, whose parameters are a list of texts. No screen uses them any
// more.
#pragma once

#include <map>

#include "training/episodes/message_views.h"
#include "training/rules/run_log.h"

class AudioSource;

namespace FormerStorySystem {

struct CommandInfo {
  int id = 0;
  std::vector<int> nextFunc;
  std::string commandType, commandName;
  std::vector<std::string> param;
};

}  // namespace FormerStorySystem

namespace Ikusei {

class SpeechBalloonView : public Component {
 public:
  struct Speech {
    std::string text, color, name;
    int charaId = 0;
    LogType type = LogType::Description;
  };

  bool isSkip = false, isAuto = false;
  double TextWaitTimeInAuto = 0.1;
  Ref<FadingPanel> box;

  // Plays a chat command. Its parameters: name, icon, two unused ones, and the text in pieces.
  Task<> PlayCommand(FormerStorySystem::CommandInfo command);
  void PlayRestartCommand(const FormerStorySystem::CommandInfo& command);  // shows it at once
  // Appends the text to what the balloon holds. A full balloon, or a different type, is cleared first.
  Task<> ShowText(Speech speech);

  void SetHornPosx(float posx);
  void SetTextSpeed(int speedIdx);
  void SetAudioSource(AudioSource& source);
  void ReleaseGoChatEnd() { goChatEnd = {}; }
  LogType GetLastLogType() const { return lastLogType; }
  static void Describe(Description& d);

 private:
  std::span<const std::string> BeginLine(const FormerStorySystem::CommandInfo& command);  // returns the line's pieces
  void SetBalloonType(LogType type);
  void Append(std::string_view piece);
  Task<> TurnPage();
  Task<> Pause(TouchWatch touched);

  Ref<Object> hornImage;
  Ref<Image> characterNameBase;
  Ref<Text> characterName, speakerText, descriptionText;
  std::array<Asset<Sprite>, 2> characterNameBaseSprite;  // for characters, and for the player
  Ref<AudioSource> audioSource;

  float textSpeed = 0.03;
  LogType lastLogType = LogType::Description;
  std::string typed;
  int lineNum = 0;
  TouchWatch goChatEnd;
};

class EpisodeEffectView : public Component {
 public:
  // "Show" takes the effect, "x#y", an unused parameter and the order; "Stop" the name of a looping effect.
  void PlayCommand(const FormerStorySystem::CommandInfo& command);
  void Clear();

 private:
  void Show(const std::vector<std::string>& param);

  std::multimap<std::string, Ref<Object>> particleDic;  // the looping effects
};

}  // namespace Ikusei
