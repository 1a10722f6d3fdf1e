// The whole game with the tower's event on: a party of three stands before the first ordeal room. Needs a world.
#pragma once

#include "caulis/dungeon/scene/run_setting.h"
#include "caulis/shell/caulis_util.h"
#include "data/caulis/event_caulis_event_info.h"
#include "net/api_manager.h"
#include "server/awakened/characters.h"
#include "tests/story/story_game.h"

class TowerGame : public StoryGame {
 public:
  static constexpr int weakTrait = 13;  // all of the party have it

  void EnterTower() {
    using namespace Manager;
    servers.Game().TurnOnEvents("caulis");
    std::vector<int> rows;
    servers.Game().Arrange(uid, [&](Server::Call& call) {
      call.Grant(ItemID(14002), 100);
      for (const int form : {20, 1, 40})  // the first brings the beast along
        rows.push_back(Server::AddCharacter(call, {.mission_char_id = MissionCharaId(form),
                                                   .basic_params = std::vector(5, 100),
                                                   .acquired_characteristics = {CharacteristicId(weakTrait)},
                                                   .score = 500})
                           .row_id);
    });
    StartGlobalTask(GameInitializer::Begin("Splash"));
    player.Tap({"TapArea"});
    player.DismissUntil({"Event"}, [] {});
    Ask(CaulisInfoApi());
    Ask(CaulisDungeonPartyUpdateApi(rows));
    Store().EventCaulisEventInfo->caulis_dungeon_party.SetRowIds(rows);
    CaulisEvent::CaulisHelpUtil::SaveHelpId(2);  // marks the help about the map as shown
  }

  void OpenRoom() { Manager::SceneManager::Instance()->LoadScene("CaulisDungeon"); }

  void Ask(const auto& request) {
    bool isDone = false;
    Manager::ApiManager::Instance()->Post(request, Unowned{[&isDone] { isDone = true; }});
    Await("a reply", [&] { return isDone; });
  }
};
