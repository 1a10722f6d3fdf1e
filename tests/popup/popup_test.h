// The fixture of what is shown over Home: the whole game, and a player who taps.
#pragma once

#include "engine/widgets/canvas.h"
#include "tests/engine/picture.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"

class PopupTest : public PlayerTest, public StoryGame {
 protected:
  void SetUp() override { GoHome(); }

  static Manager::DataManager& Store() { return *Manager::DataManager::Instance(); }
  // Gives a window a place on the UI layer without going through the popup queue.
  static Object& NewCanvas() {
    Object& canvas = Object::Create("Host");
    canvas.Add<Canvas>().SetLayer(DrawLayer::UI);
    return canvas;
  }

  void Tap(const std::string& path) { player.Tap({path}); }
  void TapText(const std::string& text) { player.Tap({text, true}); }
  void See(const std::string& text) { player.See({text, true}); }
  // Draws the same moment twice, as 720×1559 (about 19.5:9) and as 720×1280 (16:9), so a layout
  // that breaks on one of the two shapes shows up.
  void KeepPictures(const std::string& name) {
    Render(world, 720, 1559, "popups_tall." + name);
    Render(world, 720, 1280, "popups." + name);
  }
};
