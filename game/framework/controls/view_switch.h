// ViewSwitch: for screens that show a character at full size. It replaces their controls by a zoom slider, or hides
// them until the player taps twice beside the character.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class CanvasGroup;

class ViewSwitch : public Component {
 public:
  enum class View {
    Controls,
    Zoom,     // the slider alone
    Bare,     // nothing but the character
    Covered,  // the screen shows something else in place of the controls, and brings them back itself
  };
  static constexpr double zoomFade = 0.3, bareFade = 0.25;

  View Current() const { return view; }
  void Show(View next, double seconds);
  void ShowControls() { Show(View::Controls, bareFade); }
  void Reset();  // shows the controls again, at once

  // Neither is true while the slider fades.
  bool IsSliderShown() const;
  bool IsSliderGone() const;

  // Also opens a dialog that tells how to bring the controls back. moreHelp is added to its text.
  void HideControls(std::string_view moreHelp = {});

  Event<View, double> changed;  // the new view, and how many seconds it takes to fade in
  Event<> tappedBeside;

  static void Describe(Description& d);

 private:
  void OnTapBeside();

  std::vector<Ref<CanvasGroup>> controls;
  Ref<CanvasGroup> slider;
  Ref<Object> beside;           // a catcher of taps, behind the character
  bool besideEndsZoom = false;  // two taps there leave the slider, too
  View view = View::Controls;
  std::optional<double> lastTap;  // in real time
};
