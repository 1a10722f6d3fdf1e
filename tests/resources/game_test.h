// The fixture of what needs the game's managers, and scenes to go to. They are empty but for a witness.
#pragma once

#include "data/data_manager.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/error_window.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/util/player_test.h"

class GameTest : public PlayerTest {
 protected:
  GameTest() {
    Instantiate(*FindTemplate("OverScene"));
    Step(0);
  }

  ErrorWindow* Dialog() { return world.Overlay().GetInChildren<ErrorWindow>(); }
  void Press(int button) {  // from 0; then the dialog has time to close
    Dialog()->CloseWindow(button);
    Step(0.1, 4);
  }
  // Behind the curtain.
  void GoTo(std::string_view scene) {
    scenes().LoadScene(scene);
    Step(0.1, 6);
  }

  const TemplateFile emptyScenes{"empty_scenes.ui",
                                 "scene Title\nscene Home\nscene Story\nscene Download\nscene Mission\n"};
  static Manager::SceneManager& scenes() { return *Manager::SceneManager::Instance(); }
  static Manager::ErrorManager& errors() { return *Manager::ErrorManager::Instance(); }
  static Manager::DataManager& data() { return *Manager::DataManager::Instance(); }
  static Manager::ResourceManager& resources() { return *Manager::ResourceManager::Instance(); }
};
