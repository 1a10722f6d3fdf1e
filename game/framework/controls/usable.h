// Buttons that can't be used for now are grey.
#pragma once

#include "engine/component.h"

class Image;
class Z8Button;

void SetUsable(Z8Button& button, bool isUsable);  // false: it can't be pressed, and its labels are pale
void SetUsable(Image& button, bool isUsable);     // false: taps pass through it
// Changes only the look: the button still takes taps, and may tell why it refuses.
void Dim(Image& button, bool isDimmed);

// Put on an object that lies on a button, it dims the button while that object is visible. The style "btn.dimmed" uses
// it.
class ButtonDimmer : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void DimButton(bool isDimmed);
};
