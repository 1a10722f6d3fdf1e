// A label that counts up to a number.
#pragma once

#include "engine/component.h"

class Text;

// Counts from defaultValue by increaseValue. When cancelled it shows the last number at once. Returns whether it was
// cancelled.
namespace RichTextLabelExtension {

Task<bool> CountUpRoll(Ref<Text> self, int defaultValue, int increaseValue, float duration, bool isSeparate = true,
                       std::string prefix = "", std::string suffix = "");
Task<bool> CountUpRollImageFont(Ref<Text> self, int defaultValue, int increaseValue, float duration,
                                std::function<std::string(int)> applyImageFont, std::string prefix = "",
                                std::string suffix = "");

}  // namespace RichTextLabelExtension
