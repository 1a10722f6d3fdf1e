/*
 * Keeps the global time scale in step with a flag that Toggle flips.
 */
#include "battle/speed_button.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "framework/controls/control_sound.h"

static const KnownComponent<SpeedButton> knownSpeedButton;

void SpeedButton::Toggle() {
  PlayControlSound(Manager::CommonSE::tap);
  SetFast(!isFast);
}

void SpeedButton::SetFast(bool isOn) {
  constexpr float normalSpeedScale = 1, fastSpeedScale = 1.5f;
  // Without a change nothing is touched, so destroying a button at normal speed leaves the time
  // scale as it is.
  if (std::exchange(isFast, isOn) == isOn) return;
  Time::SetScale(isOn ? fastSpeedScale : normalSpeedScale);
  if (label) label->SetText(isOn ? "×1.5" : "×1");
}

void SpeedButton::Describe(Description& d) { d.Members<&SpeedButton::label, &SpeedButton::Toggle>(); }
