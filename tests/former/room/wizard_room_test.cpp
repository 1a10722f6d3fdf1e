// The former window and tile of a character's room.
#include "data/house/room_records.h"
#include "former/room/party_partner_costume.h"
#include "former/room/rikaido_window.h"
#include "shell/home_scene_controller.h"
#include "tests/engine/picture.h"
#include "tests/room/house_game.h"

namespace {

using namespace Manager;

// The window and the tiles are put on the screen of a real Home and tapped by a player; the tests
// note the callbacks and compare them in order.
class FormerRoomTest : public HouseTest {
 protected:
  FormerRoomTest() { GoHome(); }

  static Object& Screen() { return *HomeSceneController::Instance()->ScreenRect; }
  void Keep(const std::string& name) {
    player.Wait(0.5);
    Render(world, 720, 1280, name);
  }
};

TEST_F(FormerRoomTest, TheWindowForASingleResetRunsItsOpenersActions) {
  Store().mahousha_info->understanding_reset_count = 0;
  auto& window = Instantiate<RikaidoWindow>(&Screen());
  std::vector<int> pressed;
  // Each button notes its own number. Button 2 has an action too but is not pressed, so its number
  // must not appear.
  for (const int button : {0, 1, 2})
    window.SetButtonAction(button, Unowned{[&, button](int) { pressed.push_back(button); }});
  window.Open();
  Keep("single_reset");
  player.See({"Held/After"}, "0");
  Tap("Frame/Ok");
  // The point lies on the curtain near the left edge. Ok runs action 1 and the curtain action 0,
  // hence the order {1, 0}.
  player.Tap({"RikaidoWindow/Curtain"}, {.point = Vec2{20, 300}});
  Await("both", [&] { return pressed.size() == 2; });
  EXPECT_EQ(pressed, std::vector({1, 0}));
}

TEST_F(FormerRoomTest, APartysCostumeTileReportsWhatReleasesIt) {
  Store().room_chara_info->dict[host] = {};
  // An understanding of 2 just reaches what costume 701 needs and falls short of the 10 for 702,
  // so one tile is released and the other locked.
  Store().room_chara_info->dict[host].understanding_count = 2;
  Store().room_chara_info->dict[host].wearing_costume_id = 701;
  std::vector<std::tuple<int, int, bool>> taps;
  float x = -160;
  for (const auto& costume : Store().costume_table->GetInfoList(host)) {
    auto& tile = Instantiate<PartyPartnerCostume>(&Screen());
    // The names give each tile a path of its own for See and Tap.
    tile.object.SetName(fmt::format("Costume{}", costume.icon_id));
    // The exchange returns -160 for the first tile and leaves 160 for the second. It only swaps
    // the sign, so a third tile would lie on the first.
    tile.object.SetAnchoredPosition({std::exchange(x, -x), 0});
    tile.normal_click =
        Unowned{[&](int id, int needed, bool isReleased) { taps.emplace_back(id, needed, isReleased); }};
    tile.Init(costume);
  }
  Keep("costume_tiles");
  See("Costume1/Worn");
  See("Costume2/Lock");
  Tap("Costume1 Costume2");
  Await("both", [&] { return taps.size() == 2; });
  // The locked tile reports its tap as well, with false, and leaves the answer to its owner.
  EXPECT_EQ(taps, (decltype(taps){{701, 2, true}, {702, 10, false}}));
}

}  // namespace
