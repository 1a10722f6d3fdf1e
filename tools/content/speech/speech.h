// Speaks recipes into Ogg Vorbis files. Below the heading, each line is a part of what is said:
//   speech
//   0.4 happy 0.3 180 1 1 1 0 こんばんは。
// It begins after 0.4 seconds ("-": right after the part before, "+": together with it), in this mood and Timbre.
#pragma once

#include "tools/content/speech/speaker.h"

namespace Content {

constexpr std::string_view speechHeading = "speech\n";

struct SpeechPart {
  std::string start, mood;
  Timbre timbre;
  std::string text;
};

std::vector<SpeechPart> PartsOf(std::string_view recipe);  // empty for other recipes

OrError<Bytes> SpeakRecipe(std::string_view recipe);

}  // namespace Content
