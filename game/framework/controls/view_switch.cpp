/*
 * Switches a screen between its controls, a zoom slider and a bare view. Every change of view goes
 * through Show, which fades the groups, turns the tap catcher on or off and then raises changed.
 * Reset and the second of two quick taps beside the character both lead back to the controls.
 */
#include "framework/controls/view_switch.h"

#include "engine/description.h"
#include "engine/widgets/canvas_group.h"
#include "framework/effects/fade_group.h"
#include "framework/windows/dialog.h"

static const KnownComponent<ViewSwitch> knownViewSwitch;

void ViewSwitch::Show(View next, double seconds) {
  view = next;
  // A tap made in the former view must not count as the first of two in this one.
  lastTap.reset();
  beside->SetActive(view == View::Bare || (view == View::Zoom && besideEndsZoom));
  for (const auto& group : controls) FadeGroup(*group, view == View::Controls, seconds);
  FadeGroup(*slider, view == View::Zoom, seconds);
  changed.Raise(view, seconds);
}

void ViewSwitch::Reset() {
  if (view != View::Controls) Show(View::Controls, 0);
  // Needed even if the view is Controls already, as a fade towards it may still be running;
  // Complete takes it to its end at once.
  for (const auto& group : controls) FadeGroup(*group, true).Complete();
  FadeGroup(*slider, false).Complete();
}

bool ViewSwitch::IsSliderShown() const { return slider->Alpha() >= 1; }

bool ViewSwitch::IsSliderGone() const { return slider->Alpha() <= 0.1f; }

void ViewSwitch::HideControls(std::string_view moreHelp) {
  Show(View::Bare, bareFade);
  Dialog::Notice("確認", fmt::format("キャラ以外のところを2回タップすると、\n元に戻ります{}", moreHelp))
      .BlueTitle()
      .Show();
}

void ViewSwitch::OnTapBeside() {
  constexpr double longestPause = 1;
  tappedBeside.Raise();
  const std::optional<double> former = std::exchange(lastTap, Time::Real());
  // Taps at 10.0 and 10.8 are 0.8 seconds apart and bring the controls back. If the second comes
  // at 11.2, it is too late, but it was stored above and now counts as the first of a new pair.
  if (former && Time::Real() - *former <= longestPause) Show(View::Controls, bareFade);
}

void ViewSwitch::Describe(Description& d) {
  using T = ViewSwitch;
  d.Members<&T::controls, &T::slider, &T::beside, &T::besideEndsZoom, &T::OnTapBeside, &T::ShowControls>();
}
