#include "framework/controls/usable.h"

#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "util/colours.h"

void SetUsable(Z8Button& button, bool isUsable) {
  button.SetOn(isUsable);
  if (Image* image = button.TargetImage()) Dim(*image, !isUsable);
  for (Text* label : button.object.GetAllInChildren<Text>()) label->SetAlpha(isUsable ? 1 : 0.5f);
}

void SetUsable(Image& button, bool isUsable) {
  Dim(button, !isUsable);
  button.SetTakesTaps(isUsable);
}

void Dim(Image& button, bool isDimmed) {
  button.SetColour(isDimmed ? Util::ButtonUnActiveColor : Util::ButtonActiveColor);
}
