// Speaks with voices that hts_engine makes of statistical models: a woman in five moods, and a man.
#pragma once

#include "tools/content/sounds/samples.h"
#include "tools/content/speech/analysis.h"

namespace Content {

// What makes a voice its speaker's own.
struct Timbre {
  double man = 0;         // how much of the man's voice is in it, 0 to 1
  double height = 220;    // the average pitch in Hz
  double throat = 1;      // the length of the throat, as a factor; a child's is shorter
  double pace = 1;        // as a factor; more is faster
  double liveliness = 1;  // how far the tune of a sentence goes up and down
  double breath = 0;      // from 0 to 1, a whisper
};

// mood: "normal", "happy", "angry", "sad" or "bashful".
OrError<Samples> Speak(const Utterance& utterance, std::string_view mood, const Timbre& timbre);

}  // namespace Content
