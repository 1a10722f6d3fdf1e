// The views for commands of the former script format, whose parameters are a list of texts. No screen uses them now.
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

  // A chat command: name, icon, two that aren't read, and the text in pieces.
  Task<> PlayCommand(FormerStorySystem::CommandInfo command);
  void PlayRestartCommand(const FormerStorySystem::CommandInfo& command);  // at once
  Task<> ShowText(Speech speech);  // below what it holds; a full balloon, or another kind, turns the page first

  void SetHornPosx(float posx);
  void SetTextSpeed(int speedIdx);
  void SetAudioSource(AudioSource& source);
  void ReleaseGoChatEnd() { goChatEnd = {}; }
  LogType GetLastLogType() const { return lastLogType; }
  static void Describe(Description& d);

 private:
  std::span<const std::string> BeginLine(const FormerStorySystem::CommandInfo& command);  // returns its pieces
  void SetBalloonType(LogType type);
  void Append(std::string_view piece);
  Task<> TurnPage();
  Task<> Pause(TouchWatch touched);

  Ref<Object> hornImage;
  Ref<Image> characterNameBase;
  Ref<Text> characterName, speakerText, descriptionText;
  std::array<Asset<Sprite>, 2> characterNameBaseSprite;  // of a character, and of the player
  Ref<AudioSource> audioSource;

  float textSpeed = 0.03;
  LogType lastLogType = LogType::Description;
  std::string typed;
  int lineNum = 0;
  TouchWatch goChatEnd;
};

class EpisodeEffectView : public Component {
 public:
  // "Show": effect, "x#y", one that isn't read, order. "Stop": a looping effect by its name.
  void PlayCommand(const FormerStorySystem::CommandInfo& command);
  void Clear();

 private:
  void Show(const std::vector<std::string>& param);

  std::multimap<std::string, Ref<Object>> particleDic;  // those that loop
};

}  // namespace Ikusei
