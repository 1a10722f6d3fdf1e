// Z8MusicController: plays the music, sounds and voices of a story.
#pragma once

#include "story/stage/story_single_controller.h"

class AudioSource;

namespace story {

class Z8MusicController : public StorySingleController {
 public:
  void PlayCommand(const Command& command) override;
  void PlayCommandOnSkip(const Command& command);  // plays only the music

 private:
  using Commands = MusicCommandType;
  void Play(const Commands::BGMPlay& music);
  void Play(const Commands::BGMStop& stop);
  void Play(const Commands::SE& sound);
  void Play(const Commands::StopSE& stop);
  void Play(const Commands::Voice& voice);

  Ref<AudioSource> lastSe;
};

}  // namespace story
