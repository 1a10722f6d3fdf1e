// Without the models that tools/setup fetches, the cast speaks in little calls: a note for each syllable, in the
// speaker's own instrument and pitch.
#pragma once

namespace Content {

// A recipe for sounds/recipe.h. Commas and full stops are pauses, a question rises.
// A long text says when each of its parts begins, in seconds: "[0]こんばんは。[2.5]今日は寒いですね。"
std::string VoiceRecipe(int speaker, std::string_view text);

}  // namespace Content
