/*
 * Opens a window and, when its close button is pressed, passes it a callback that destroys this
 * object and loads the scene in sceneName.
 */
#include "resources/exit_window.h"

#include "engine/description.h"
#include "engine/object.h"
#include "framework/windows/z8_window.h"
#include "resources/scene_manager.h"

void ExitWindow::Open() { z8Window->Open(); }

void ExitWindow::OnCloseButton() {
  z8Window->Close([this] {
    Destroy(object);
    Manager::SceneManager::Instance()->LoadScene(sceneName);
  });
}

void ExitWindow::Describe(Description& d) {
  using T = ExitWindow;
  d.Members<&T::z8Window, &T::sceneName, &T::OnCloseButton>();
}
