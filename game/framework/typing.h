// Lines that appear letter by letter.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Text;

// Types the text that the label holds, in time however long frames take. The speed may change meanwhile; 0 shows the
// rest at once. The whole text is laid out first, so that no word jumps to the next row while it is typed.
Task<> TypeLetters(Ref<Text> label, std::function<float()> secondsALetter);
