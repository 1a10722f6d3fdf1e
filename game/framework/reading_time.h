// The times that players need for reading.
#pragma once

#include "engine/text/text.h"

// The time for which controls that have just appeared ignore touches: a finger may still be tapping lines of text away.
constexpr double secondsToNotice = 0.7;

// Call this when the player has tapped a text away. They may go on tapping, so for secondsToNotice no button that
// appears below the finger takes a press.
void NoteReadingTap();
void NoteEndOfReading();  // starts secondsToNotice again, because the buttons appear only now

// How long a line that vanishes by itself has to stay, even if its voice is over.
inline double SecondsToRead(const Text& line) { return 1 + 0.08 * line.LetterCount(); }
