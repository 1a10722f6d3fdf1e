// Layered2DMotion: a character model acts out a voice line, by the cues that the master data has for it.
//
//   model->PlayVoice(voice);
//   acting = StartRoutine(Layered2DMotion::PlayMotion(voice, model, card));
#pragma once

#include "engine/ref.h"
#include "engine/task.h"
#include "util/ids.h"

class CharaModelControllerZ8;

namespace Layered2DMotion {

// Calls `play` for each cue at its start_time. Returns false if it has stopped at a cue that begins before the previous
// one.
template <class Cue, class Play>
Task<bool> WalkCues(std::vector<Cue> cues, Play play) {
  std::optional<float> previous;
  for (const Cue& cue : cues) {
    if (previous && cue.start_time < *previous) co_return false;
    co_await Seconds(cue.start_time - previous.value_or(0));
    previous = cue.start_time;
    play(cue);
  }
  co_return true;
}

// What the screen does for certain cues. Each hook may be empty.
struct Hooks {
  std::function<bool()> isFadedOut;  // whether a cue of this line or an earlier one has faded the model out
  std::function<void(bool)> setFadedOut;
  std::function<void()> on_kieru;  // the character vanishes
  std::function<void()> on_magic;  // the character does magic
};

// Plays the cues for a voice line. home_card_id: a card that may have its own cues for the line. Without a model the
// hooks still run.
Task<> PlayMotion(std::string voice_name, Ref<CharaModelControllerZ8> model, Manager::CardId home_card_id,
                  Hooks hooks = {});

void PlayIdleMotion(const Ref<CharaModelControllerZ8>& model);  // does nothing if the model is gone or hidden

}  // namespace Layered2DMotion
