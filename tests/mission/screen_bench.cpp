// Frames of a battle while three members show their skills at once.
#include "data/battle/forging_switches.h"
#include "server/endpoint.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/story/story_game.h"

namespace {

// The fight is reached by the same taps as a player's and runs at normal speed, so the wait below
// leads to the same moment each time.
const Bench screens("screens", [] {
  BenchScreen screen;
  StoryGame game;
  for (const std::string_view path : {"walk/disasterParty", "walk/disaster"})
    game.servers.Game().Arrange(game.uid, Server::FindEndpoint(path)->rule, Json::Parse(R"({"rank":1})").value());
  game.GoHome();
  // A global switch, so it is turned off again after the measuring.
  Z8::isFilming = true;
  for (const std::string_view button : {"Disaster", "Play", "Fight"}) game.player.Tap({std::string(button)});
  game.player.See({"Speed"});
  game.player.Wait(15.5);
  screen.Measure("screen-mission");
  Z8::isFilming = false;
});

}  // namespace
