// The fixture of stories that are played: the game is at Home.
#pragma once

#include <gmock/gmock.h>

#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "tests/story/screenplays.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"

// PlayerTest stands first among the bases, so it is built before StoryGame, which needs a world.
class StoryTest : public PlayerTest, public StoryGame {
 protected:
  // Turned on before SetUp starts the game, so Requests also counts what is sent on the way to
  // Home.
  StoryTest() { servers.Game().KeepRequests(); }
  void SetUp() override { GoHome(); }

  static Manager::DataManager& Store() { return *Manager::DataManager::Instance(); }
  static story::Z8StorySceneController& Reader() { return *story::Z8StorySceneController::Instance(); }
  static void Write(const std::string& name, std::string_view lines, std::string_view flags = "") {
    // The name serves twice: as the file's name and as the first word of the heading, with flags
    // such as "talk" behind it.
    Install(name, StoryOf(lines, fmt::format("{} {}", name, flags)).Save());
  }

  void Tap(const std::string& path) { player.Tap({path}); }
  void TapText(const std::string& text) { player.Tap({text, true}); }
  void See(const std::string& text) { player.See({text, true}); }
  void Menu(const std::string& button) {
    // The buttons lie in a menu that has to be opened first.
    Tap("Controls/Open");
    Tap("Buttons/" + button);
  }
  void Skip() {
    Menu("Skip");
    // A skip begins only after its question is confirmed.
    TapText("OK");
  }

  int Requests(const std::string& path) {
    return int(std::ranges::count(servers.Game().KeptRequests(), path, &Server::ServerRequest::path));
  }
};
