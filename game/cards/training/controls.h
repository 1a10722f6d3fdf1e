// Small things that the windows of training cards do alike.
#pragma once

#include "engine/text/text.h"
#include "util/colours.h"

namespace party {

// A value that changes is pink.
inline void ShowValue(Text& label, std::string value, bool changes) {
  label.SetText(std::move(value));
  label.SetColour(changes ? Util::pink_color : Util::black_color);
}

}  // namespace party
