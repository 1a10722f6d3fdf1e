// The story player's controllers for sound, waits and title cards.
#pragma once

#include "story/stage/story_single_controller.h"

class AudioSource;
class CanvasGroup;

namespace story {

class MissionHeaderObj;

class Z8MusicController : public StorySingleController {
 public:
  void PlayCommand(const Command& command) override;
  void PlayCommandOnSkip(const Command& command);  // only the music follows

 private:
  using Commands = MusicCommandType;
  void Play(const Commands::BGMPlay& music);
  void Play(const Commands::BGMStop& stop);
  void Play(const Commands::SE& sound);
  void Play(const Commands::StopSE& stop);
  void Play(const Commands::Voice& voice);

  Ref<AudioSource> lastSe;
};

class Z8OtherController : public StorySingleController {
 public:
  Task<> PlayWaitCommand(Command command) override;
};

std::string TitleText(std::string_view title);  // with line breaks for "<br>"

class StoryTitleObj : public Component {
 public:
  static void Describe(Description& d);

  Ref<Text> title_text, subtitle_text;
  Ref<CanvasGroup> canvas_group;
};

class Z8TitleController : public StorySingleController {
 public:
  void Init() override;
  Task<> PlayWaitCommand(Command command) override;
  void FadeMissionHeader();
  bool CheckMission() const { return isMission; }

  Ref<MissionHeaderObj> headerObj;
  bool isMission = false;

 private:
  Ref<StoryTitleObj> card;
};

}  // namespace story
