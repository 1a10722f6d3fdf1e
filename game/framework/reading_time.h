// How long a line that vanishes by itself has to stay, even if its voice is over.
#pragma once

#include "engine/text/text.h"

inline double SecondsToRead(const Text& line) { return 1 + 0.08 * line.LetterCount(); }
