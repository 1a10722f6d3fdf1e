// CanvasGroup: fades its object with all below it, and says what the player can do there. Several on one object add up.
#pragma once

#include "engine/component.h"

class CanvasGroup : public Component {
 public:
  float Alpha() const { return alpha_; }
  void SetAlpha(float alpha);
  bool IsInteractable() const { return isInteractable_; }
  void SetInteractable(bool interactable);  // off: controls do nothing, but still catch taps
  bool TakesTaps() const { return takesTaps_; }
  void SetTakesTaps(bool takes);  // off: taps reach what lies behind
  bool IgnoresParents() const { return ignoresParents_; }
  void SetIgnoresParents(bool ignores);  // on: the groups above have no effect here

  void OnEnable() override { Update(); }
  void OnDisable() override { Update(); }
  static void Describe(Description& d);

 private:
  void Update();

  float alpha_ = 1;
  bool isInteractable_ = true, takesTaps_ = true, ignoresParents_ = false;
};
