// Small helpers that the windows of training cards share.
#pragma once

#include "engine/text/text.h"
#include "util/colours.h"

namespace party {

// Shows a value, in pink if it changes.
inline void ShowValue(Text& label, std::string value, bool changes) {
  label.SetText(std::move(value));
  label.SetColour(changes ? Util::pink_color : Util::black_color);
}

}  // namespace party
