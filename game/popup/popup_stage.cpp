/*
 * Opens popups one at a time and suspends the caller until the current one has finished. Show,
 * Await and Ask all begin with UntilNextMayOpen. Show then creates the window, fills it, and
 * watches both its callback and its lifetime, while Await has only a callback and a marker object
 * to watch. Both throw Cancelled if the parent or marker has gone without the callback having
 * come.
 */
#include "popup/popup_stage.h"

#include "engine/answer.h"
#include "engine/draw/camera.h"
#include "engine/widgets/canvas.h"
#include "framework/windows/error_window.h"
#include "popup/popup_manager.h"
#include "popup/windows/popup_window.h"
#include "util/storage/settings.h"

namespace PopupStage {

static Task<> UntilNextMayOpen() {
  Util::Save();  // so that popups which the player has closed don't return, even if the game is killed
  // A dialog may appear while a popup is being waited for, so each round checks for dialogs again
  // before it looks at the popups.
  do co_await ErrorWindow::UntilNoneIsOpen();
  while (PopupWindow::IsAnyOpen());
}

static Object& GetNewCanvas() {
  Object& canvas = Object::Create("PopupCanvas");
  canvas.SetWorldPosition(Camera::Main().object.WorldPosition().Flat());
  canvas.Add<Canvas>().SetLayer(DrawLayer::Effects);
  return canvas;
}

static Task<> RemoveAfter(Ref<Object> canvas, Ref<Object> window) {
  co_await Until([&] { return !window; });
  Destroy(*canvas);
}

Task<> Show(Create create, Fill fill, Place place) {
  co_await UntilNextMayOpen();
  const bool hasCanvas = place == Place::OwnCanvas;
  const Ref<Object> parent = hasCanvas ? GetNewCanvas() : Manager::PopupManager::Instance()->object;
  const Ref<Object> window = create(*parent);
  if (hasCanvas) parent->Get<Canvas>()->StartTask(RemoveAfter(parent, window));

  // Some windows pass their callback on to a dialog, so the wait ends when the last copy of the callback is gone.
  const Signal done;
  // A weak pointer, so that this function's own reference doesn't keep the callback alive.
  std::weak_ptr<const Signal> callbacks;
  try {
    const auto held = std::make_shared<const Signal>(done);
    callbacks = held;
    fill(*window, Unowned{[held] { held->Give(); }});
  } catch (const std::exception& fault) {
    // If fill kept no copy of the callback, unwinding has released the last one, so destroying the
    // window is enough to end the wait below.
    Debug::LogException(fault);
    Destroy(*window);
  }
  co_await Until([&] { return done.IsGiven() || (!window && callbacks.expired()); });
  if (!done.IsGiven() && !parent) throw Cancelled();
}

Task<> Await(std::function<void(Callback<>)> open) {
  co_await UntilNextMayOpen();
  const Signal done;
  open(Unowned{[done] { done.Give(); }});
  // If open has called back at once, no marker is needed.
  if (done.IsGiven()) co_return;
  const Ref<Object> inScene = Object::Create("PopupWait");
  co_await Until([&] { return done.IsGiven() || !inScene; });
  if (!done.IsGiven()) throw Cancelled();
  if (inScene) Destroy(*inScene);
}

Task<int> Ask(Dialog dialog) {
  co_await UntilNextMayOpen();
  co_return co_await dialog.Ask();
}

}  // namespace PopupStage
