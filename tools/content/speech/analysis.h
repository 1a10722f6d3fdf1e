// Finds out how a Japanese text is pronounced, with Open JTalk and its dictionary.
#pragma once

#include "core/or_error.h"

namespace Content {

struct Utterance {
  std::vector<std::string> labels;  // each phoneme with all that surrounds it, as speech models want it
  std::vector<double> pauses;       // seconds, for each phoneme "pau"
  std::string reading;              // in katakana, for people
};

OrError<Utterance> Analyse(std::string_view text);

}  // namespace Content
