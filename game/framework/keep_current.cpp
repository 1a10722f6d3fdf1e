/*
 * Stores the function in a component on the object, so it runs on each return only while that
 * component lives.
 */
#include "framework/keep_current.h"

#include "engine/object.h"

namespace {

struct CurrentView : Component {
  void OnAppPause(bool paused) override {
    if (!paused && show) show();
  }
  std::function<void()> show;
};

}  // namespace

void KeepCurrent(Object& object, std::function<void()> show) {
  CurrentView* const known = object.Get<CurrentView>();
  (known ? *known : object.Add<CurrentView>()).show = show;
  show();
}
