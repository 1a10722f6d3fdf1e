/*
 * Reveals a label's text by the time that has passed, asking for the speed anew each frame.
 */
#include "framework/typing.h"

#include "engine/text/text.h"
#include "engine/time.h"

Task<> TypeLetters(Ref<Text> label, std::function<float()> secondsALetter) {
  for (float letters = 1; int(letters) <= label->LetterCount();) {
    const float speed = secondsALetter();
    if (speed <= 0) break;
    label->SetVisibleLetters(int(letters));
    co_await NextFrame();
    // Fractions add up: at 0.05 seconds a letter, a frame of 0.1 seconds brings two letters.
    letters += Time::Delta() / speed;
  }
  label->SetVisibleLetters(-1);
}
