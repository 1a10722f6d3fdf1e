// What the screenplay compiler refuses, because a player would stumble over it.
#pragma once

#include "tools/content/screenplay/compiler.h"
#include "tools/content/screenplay/draft.h"

namespace Content::Screenplay {

// Who plays a script. Episodes play in a training run and in the story reader, so they keep to what both can do.
enum class Audience { Reader, Episode, Talk, SpecialVoice };

// Throws a Mistake if the command can't be played with this on the stage, or for this audience, or if it names
// something that `stock` lacks.
void CheckCommand(const story::Command& command, const Stage& stage, Audience audience, const Stock& stock);

// Whether some commands could repeat for ever without waiting for time or the player, which would freeze the game.
bool HasLoopWithoutWait(const story::StoryInfo& story);

}  // namespace Content::Screenplay
