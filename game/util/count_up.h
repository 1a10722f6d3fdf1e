// Labels that count up to a number.
#pragma once

#include "engine/component.h"

class Text;

// Shows the numbers from defaultValue up to defaultValue + increaseValue within `duration` seconds. isSeparate writes
// "1,000" instead of "1000". If the task is cancelled, the label shows the last number at once. Returns whether it was
// cancelled.
namespace RichTextLabelExtension {

Task<bool> CountUpRoll(Ref<Text> self, int defaultValue, int increaseValue, float duration, bool isSeparate = true,
                       std::string prefix = "", std::string suffix = "");
// The same, with a function that turns each number into the label's text, such as digits that are pictures.
Task<bool> CountUpRollImageFont(Ref<Text> self, int defaultValue, int increaseValue, float duration,
                                std::function<std::string(int)> applyImageFont, std::string prefix = "",
                                std::string suffix = "");

}  // namespace RichTextLabelExtension
