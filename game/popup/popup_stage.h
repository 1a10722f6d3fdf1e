// How the popup queue shows one window, and waits for it:
//
//   co_await PopupStage::Show<StoryOpenWindow>([&](auto& window, Callback<> done) { window.Init(type, ids, done); });
//
// It opens when no dialog and no other PopupWindow is open. The wait ends when the window calls back or is destroyed.
// If it has gone with its scene, the wait is cancelled.
#pragma once

#include "engine/templates/templates.h"
#include "framework/windows/dialog.h"

namespace PopupStage {

enum class Place {
  AboveScenes,  // below the popup manager
  OwnCanvas,    // in the scene, on a canvas that goes with the window
};

using Create = Object& (*)(Object& parent);
using Fill = std::function<void(Object& window, Callback<> done)>;
Task<> Show(Create create, Fill fill, Place place);

template <class Window>
Task<> Show(std::function<void(Window&, Callback<>)> init, Place place = Place::AboveScenes) {
  return Show([](Object& parent) -> Object& { return Instantiate<Window>(&parent).object; },
              [init](Object& window, Callback<> done) { init(*window.Get<Window>(), std::move(done)); }, place);
}

// Like Show, for a window that `open` creates in the scene by itself.
Task<> Await(std::function<void(Callback<> done)> open);
Task<int> Ask(Dialog dialog);  // returns the number of the pressed button

}  // namespace PopupStage
