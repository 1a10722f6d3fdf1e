// Buttons that can't be used for now are grey.
#pragma once

#include "engine/component.h"

class Image;
class Z8Button;

void SetUsable(Z8Button& button, bool isUsable);  // else it can't be pressed, and its labels are pale
void SetUsable(Image& button, bool isUsable);     // else taps pass through it
void Dim(Image& button, bool isDimmed);           // only the look: its operation refuses, or says why

// Dims the button that its object lies on, for as long as that is seen: see the style "btn.dimmed".
class ButtonDimmer : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void DimButton(bool isDimmed);
};
