/*
 * Counts a label up frame by frame inside a task. CountUpRoll only chooses how numbers are written
 * and leaves the timing, the cancelling and the result to CountUpRollImageFont.
 */
#include "util/count_up.h"

#include <cmath>

#include "engine/text/text.h"
#include "engine/time.h"
#include "util/text.h"

namespace RichTextLabelExtension {

Task<bool> CountUpRollImageFont(Ref<Text> self, int defaultValue, int increaseValue, float duration,
                                std::function<std::string(int)> applyImageFont, std::string prefix,
                                std::string suffix) {
  const auto show = [&](int value) { self->SetText(prefix + applyImageFont(value) + suffix); };
  bool isCancelled = false;
  for (float elapsed = 0; elapsed < duration && !isCancelled;) {
    elapsed += Time::Delta();
    // Capped at 1, so a late last frame can't overshoot the target. From 100 with an increase of
    // 50, half the duration gives 0.5 and shows 125.
    const float share = std::min(elapsed / duration, 1.f);
    show(defaultValue + int(std::nearbyint(share * float(increaseValue))));
    // Quietly makes a cancelled wait return false, so the code below still runs and can show the
    // final number.
    isCancelled = !co_await NextFrame().Quietly();
  }
  if (isCancelled) show(defaultValue + increaseValue);
  co_return isCancelled;
}

Task<bool> CountUpRoll(Ref<Text> self, int defaultValue, int increaseValue, float duration, bool isSeparate,
                       std::string prefix, std::string suffix) {
  const auto write = [isSeparate](int value) {
    return isSeparate ? IntExtension::ToSeparate(value) : std::to_string(value);
  };
  return CountUpRollImageFont(self, defaultValue, increaseValue, duration, write, std::move(prefix), std::move(suffix));
}

}  // namespace RichTextLabelExtension
