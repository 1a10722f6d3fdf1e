// A label that counts up to a number.
#pragma once

#include "engine/component.h"

class Text;

// From defaultValue on, by increaseValue. Cancelled, it shows the last number at once; the result says whether it was.
namespace RichTextLabelExtension {

Task<bool> CountUpRoll(Ref<Text> self, int defaultValue, int increaseValue, float duration, bool isSeparate = true,
                       std::string prefix = "", std::string suffix = "");
Task<bool> CountUpRollImageFont(Ref<Text> self, int defaultValue, int increaseValue, float duration,
                                std::function<std::string(int)> applyImageFont, std::string prefix = "",
                                std::string suffix = "");

}  // namespace RichTextLabelExtension
