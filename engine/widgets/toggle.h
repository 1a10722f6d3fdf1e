#pragma once

#include "engine/component.h"
#include "engine/event.h"

// A box that a tap checks or clears.
class Toggle : public Component {
 public:
  Ref<Object> mark;     // shown while it is checked
  Event<bool> changed;  // by the player or by code

  bool IsChecked() const { return isChecked_; }
  void SetChecked(bool checked) { Change(checked, true); }
  void SetQuietly(bool checked) { Change(checked, false); }  // raises no event

  void OnStart() override { ShowMark(); }
  void OnPointerClick(PointerEvent&) override;
  static void Describe(Description& d);

 private:
  void Change(bool checked, bool tells);
  void ShowMark();
  bool isChecked_ = false;
};

// Allows only one of the toggles below it to be checked at a time.
class ToggleGroup : public Component {
 public:
  bool allowsNone = false;  // whether a tap on the checked toggle clears it

  Toggle* Checked() const;
  static void Describe(Description& d);
};
