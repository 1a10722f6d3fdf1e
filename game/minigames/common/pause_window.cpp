/*
 * Connects the two buttons to the caller's actions; either button also closes the window by
 * destroying its object.
 */
#include "minigames/common/pause_window.h"

#include "engine/description.h"
#include "engine/object.h"
#include "framework/controls/z8_button.h"

static const KnownComponent<PauseWindow> knownPauseWindow;

void PauseWindow::Init(std::function<void()> goTitleAction, std::function<void()> RestartAction) {
  Bind(*goTitleButton, std::move(goTitleAction));
  Bind(*RestartButton, std::move(RestartAction));
}

void PauseWindow::Bind(Z8Button& button, std::function<void()> action) {
  button.OnClick.Add(*this, [this, action] {
    // The action runs first, while the window still exists. An empty std::function would throw
    // when called, hence the check.
    if (action) action();
    Destroy(object);
  });
}

void PauseWindow::Describe(Description& d) { d.Members<&PauseWindow::goTitleButton, &PauseWindow::RestartButton>(); }
