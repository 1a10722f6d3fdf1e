// The views for commands of the former script format, whose parameters are a list of texts. Such scripts are now
// converted when they are read (story/script/former_script.h).
#pragma once

#include <map>

#include "training/episodes/message_views.h"
#include "training/rules/run_log.h"

class AudioSource;

namespace FormerStorySystem {

struct CommandInfo {
  int id = 0;
  std::vector<int> nextFunc;  // the ids of the commands that can follow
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
  double TextWaitTimeInAuto = 0.1;  // seconds before auto play clears a full balloon
  Ref<FadingPanel> box;

  // Plays a chat command. Its parameters: name, icon, two unused ones, and the text in pieces.
  Task<> PlayCommand(FormerStorySystem::CommandInfo command);
  // Does the same at once, to restore the screen of an interrupted episode.
  void PlayRestartCommand(const FormerStorySystem::CommandInfo& command);
  // Appends the text to what the balloon shows. If there is no room, or if the type differs, the balloon is cleared
  // first: after a touch or, on auto, after a moment.
  Task<> ShowText(Speech speech);

  void SetHornPosx(float posx);
  void SetTextSpeed(int speedIdx);  // speedIdx: from 0 (slow) to 3 (at once)
  void SetAudioSource(AudioSource& source);
  void ReleaseGoChatEnd() { goChatEnd = {}; }  // a touch makes all following texts appear at once, until this is called
  LogType GetLastLogType() const { return lastLogType; }
  static void Describe(Description& d);

 private:
  std::span<const std::string> BeginLine(const FormerStorySystem::CommandInfo& command);  // returns the line's pieces
  void SetBalloonType(LogType type);
  void Append(std::string_view piece);
  Task<> TurnPage();
  Task<> Pause(TouchWatch touched);

  Ref<Object> hornImage;  // the balloon's tail, which points at the speaker
  Ref<Image> characterNameBase;
  Ref<Text> characterName, speakerText, descriptionText;
  std::array<Asset<Sprite>, 2> characterNameBaseSprite;  // for characters, and for the player
  Ref<AudioSource> audioSource;

  float textSpeed = 0.03;  // in seconds per letter
  LogType lastLogType = LogType::Description;
  std::string typed;  // the text in the balloon
  int lineNum = 0;
  TouchWatch goChatEnd;
};

class EpisodeEffectView : public Component {
 public:
  // "Show" has the parameters: the effect's name, its position "x#y", an unused one, and the drawing order. "Stop" has
  // one: the name of a looping effect.
  void PlayCommand(const FormerStorySystem::CommandInfo& command);
  void Clear();

 private:
  void Show(const std::vector<std::string>& param);

  std::multimap<std::string, Ref<Object>> particleDic;  // the looping effects
};

}  // namespace Ikusei
