// Small things that the windows of training cards do alike.
#pragma once

#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "util/colours.h"

namespace party {

// A button that can't be used is grey, with its label.
inline void SetUsable(Z8Button& button, bool isUsable) {
  button.SetOn(isUsable);
  button.SetColor(isUsable ? Util::ButtonActiveColor : Colour{0.62f, 0.62f, 0.66f});
  if (Text* label = button.object.GetInChildren<Text>()) label->SetAlpha(isUsable ? 1 : 0.6f);
}

// A value that changes is pink.
inline void ShowValue(Text& label, std::string value, bool changes) {
  label.SetText(std::move(value));
  label.SetColour(changes ? Util::pink_color : Util::black_color);
}

}  // namespace party
