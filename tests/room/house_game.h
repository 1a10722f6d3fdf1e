// The fixture of the magical house: the whole game, and a player who has all that its screens can use.
#pragma once

#include "core/text.h"
#include "data/house/mahousha_info.h"
#include "server/endpoint.h"
#include "server/house/house.h"
#include "server/items/rewards.h"
#include "tests/story/story_game.h"
#include "tests/util/player_test.h"
#include "tools/walk/store_check.h"

class HouseTest : public PlayerTest, public StoryGame {
 protected:
  static constexpr int bread = 101, droplet = 22, freeStones = 2;
  static constexpr Manager::CharaId host{7};  // lives in the first room of the first floor

  HouseTest() {
    Arrange([](Server::Call& call) {
      for (const int item : {bread, 102, 103, 104, 106, droplet}) call.Grant(Manager::ItemID(item), 50);
      call.State<Server::GaugeResets>().count = 50;
    });
  }

  static Manager::DataManager& Store() { return *Manager::DataManager::Instance(); }
  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
  Json Ask(const std::string& path, std::string_view body = "{}") {
    const auto answer = [&](Server::Call& call) { Server::FindEndpoint(path)->Answer(call); };
    return servers.Game().Arrange(uid, answer, Json::Parse(body).value());
  }
  template <class T>
  T State() {
    T state;
    Arrange([&](Server::Call& call) { state = call.State<T>(); });
    return state;
  }
  int Held(int item) { return State<Server::Items>().Count(Manager::ItemID(item)); }
  std::string StoreDifferences() {
    std::string differences;
    Arrange([&](Server::Call& call) { differences = Walks::CompareStore(call); });
    return differences;
  }

  // Names of objects and Japanese texts, with spaces between. "Hall" goes to the house's tab, past any greeting.
  void Tap(std::string_view targets) {
    for (const std::string_view word : Strings::Split(targets, " ")) {
      if (word.empty()) continue;
      Explained(word, [&] {
        if (word != "Hall") return player.Tap(TargetOf(word));
        player.Tap({"Tabs/House"});
        AwaitHall();
      });
    }
  }
  void See(std::string_view word) {
    Explained(word, [&] { player.See(TargetOf(word)); });
  }
  void AwaitHall() { player.TapUntil({"Greeting/Touch"}, {"Hall/Rooms"}); }

 private:
  static Walks::Target TargetOf(std::string_view word) { return {std::string(word), uint8_t(word[0]) > 127}; }
  static void Explained(std::string_view word, const std::function<void()>& step) try {
    step();
  } catch (const std::runtime_error& error) {
    throw std::runtime_error(fmt::format("{} {}. On the screen:\n{}", word, error.what(), Walks::TextOnScreen()));
  }
};
