// HomeGameScreen: the base of the thirteen tabs of Home. A tab joins from its own file, and has a row among the `tabs`
// of shell/screen_switch.cpp; its template has its class's name.
//
//   class GachaGameScreen : public HomeGameScreen { ... };
//   static const HomeTab<GachaGameScreen> tab("Gacha");
//
//   template GachaGameScreen screen
//     Area    screen.area                        # between the header and the tab bar
//       Title screen.title "ガチャ"
//
// A tab is hidden most of the time, so what InitScreen starts must be a StartTask.
#pragma once

#include "engine/templates/templates.h"

class CanvasGroup;

class HomeGameScreen : public Component {
 public:
  virtual void InitScreen() {}  // once, before any tab opens
  // No other tab can be chosen until these end. They are tasks of the scene: work that follows the opening is a
  // StartTask. An opening that throws leads to the main screen.
  virtual Task<> OpenScreen() { return FadeIn(); }
  virtual Task<> CloseScreen() { return FadeOut(); }
  virtual void ResetScreen() {}  // the player has chosen the tab that is open: it returns to its top

 protected:
  static constexpr double fadeSeconds = 0.2;
  CanvasGroup& screen_canvas_group() const;  // the tab's opacity: transparent until the first FadeIn
  Task<> FadeIn();                           // activates the object first
  Task<> FadeOut();                          // deactivates it afterwards
};

namespace HomeTabs {
using Factory = HomeGameScreen& (*)(Object& parent);
void Register(std::string_view name, Factory create);
HomeGameScreen& Create(std::string_view name, Object& parent);
}  // namespace HomeTabs

template <class T>
struct HomeTab {
  explicit HomeTab(std::string_view name) {
    HomeTabs::Register(name, [](Object& parent) -> HomeGameScreen& { return Instantiate<T>(&parent); });
  }
};
