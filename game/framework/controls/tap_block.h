#pragma once

#include "engine/ref.h"
#include "framework/controls/player_waits.h"

class CanvasGroup;
class Object;

// While it lives, a screen takes no taps: its cover is shown, or its controls are off. Several may block the same one.
class TapBlock {
 public:
  explicit TapBlock(const Ref<Object>& cover);
  explicit TapBlock(const Ref<CanvasGroup>& controls);
  ~TapBlock();
  TapBlock(const TapBlock&) = delete;

 private:
  void Begin();
  void Set(bool blocks) const;

  const Ref<Object> cover_;
  const Ref<CanvasGroup> controls_;
  const int target_;
  const PlayerWaits waits_;
};
