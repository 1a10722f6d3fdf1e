// The fixture of what needs the game's managers. There are some scenes to go to, all empty.
#pragma once

#include "data/data_manager.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/error_window.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tests/util/player_test.h"

class GameTest : public PlayerTest {
 protected:
  GameTest() { resources.Initialize(); }

  void GoTo(std::string_view scene) {  // its curtain is not lifted yet
    scenes.LoadScene(scene);
    Step(0.1, 6);
  }

  // ---- the newest dialog
  ErrorWindow* OpenDialog() {
    const auto dialogs = world.Overlay().GetAllInChildren<ErrorWindow>();
    return dialogs.empty() ? nullptr : dialogs.back();
  }
  std::string TextOf(std::string_view part) {  // "Text", "Code", "Title/Text"; empty when it isn't shown
    const Object* object = OpenDialog() ? OpenDialog()->object.Find("Body/Frame/" + std::string(part)) : nullptr;
    return object && object->IsActive() ? object->Get<Text>()->GetText() : "";
  }
  void Press(int button) {  // from 0; then the dialog has time to close
    OpenDialog()->CloseWindow(button);
    Step(0.1, 4);
  }

  const TemplateFile emptyScenes{"empty_scenes.ui",
                                 "scene Title\nscene Home\nscene Story\nscene Download\nscene Mission\n"};
  Object& overScene = Instantiate(TemplateNamed("OverScene"));
  Manager::SceneManager& scenes = *Manager::SceneManager::Instance();
  Manager::ErrorManager& errors = *Manager::ErrorManager::Instance();
  Manager::ResourceManager& resources = *Manager::ResourceManager::Instance();
  Manager::DataManager& store = *Manager::DataManager::Instance();
};
