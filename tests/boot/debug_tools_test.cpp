/*
 * Checks the developers' tools of the boot scenes, from plain calculations up to whole runs
 * through the title menu. The first tests call layout, wheel and request code directly. The others
 * derive from a fixture that starts the game at Title, works its widgets by path and reads the
 * result from the clock, the stored settings, the JSON bodies and the calls the server received.
 * Settings that the start reads must be saved before Begin or OpenMenu.
 */
#include "boot/debug/clock/memoed_last_time.h"
#include "boot/debug/clock/wheel.h"
#include "boot/debug/menu/title_debug_controller.h"
#include "boot/debug/menu/tutorial_skips.h"
#include "boot/debug/overlay/debug_ui.h"
#include "core/json.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/time.h"
#include "net/api_manager.h"
#include "net/cheat_api.h"
#include "resources/debug_object.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"
#include "util/storage/settings.h"

namespace {

using enum Util::ServerEnvironment;
using namespace Util::PPKeys;
using namespace Z8;

TEST(DebugObject, ScalesItsLayoutToTheScreen) {
  EXPECT_EQ(DebugObject::Style({1080, 1920}).fontSize, 42);
  // The scale is 1.5, so 100 by 50 becomes 150 by 75, centred: (1080 - 150) / 2 = 465 and (1920 -
  // 75) / 2 = 922.5.
  EXPECT_EQ(DebugObject::GetRect(0, 0, 100, 50, {1080, 1920}), (DebugObject::GuiRect{465, 922.5, 150, 75}));
  // The taller screen keeps the scale of 1.5. Offsets are scaled too, and a positive y goes up:
  // 465 + 15 = 480, and 1162.5 - 150 = 1012.5.
  EXPECT_EQ(DebugObject::GetRect(10, 100, 100, 50, {1080, 2400}), (DebugObject::GuiRect{480, 1012.5, 150, 75}));
}

TEST(Wheel, WrapsAndSelectsWhatItsCentreShows) {
  Title::Wheel wheel{.contentCount = 12};
  // Halves round to the even entry: 2.5 gives 2, but 3.5 gives 4. 11.6 rounds to 12, which is
  // entry 0 again, yet the turn counts only once the position itself passes an end, as 12.2 and -1
  // do.
  for (const auto& [to, turn, selected] :
       {std::tuple(2.5f, 0, 2), {3.5f, 0, 4}, {11.4f, 0, 11}, {11.6f, 0, 0}, {12.2f, 1, 0}, {-1.f, -1, 11}}) {
    EXPECT_EQ(wheel.MoveTo(to), turn) << to;
    EXPECT_EQ(wheel.Selected(), selected) << to;
  }
  EXPECT_EQ(wheel.EntryAt(-12), 0);
}

TEST(Wheel, GlidesUntilItRestsOrMeetsAnEnd) {
  Title::Wheel wheel{.contentCount = 12};
  wheel.Release(30);
  int tenths = 0;
  while (wheel.SlowDown(0.1f)) ++tenths;
  // About eleven seconds in steps of a tenth; one step either way is allowed for rounding.
  EXPECT_NEAR(tenths, 110, 1);

  wheel.isLoop = false;
  wheel.Release(30);
  // Without the loop a position beyond the end stops the glide at once and rests on the last
  // entry, 11, and there is no entry 12 to show.
  wheel.MoveTo(40);
  EXPECT_FALSE(wheel.SlowDown(0.1f));
  EXPECT_EQ(wheel.Selected(), 11);
  EXPECT_EQ(wheel.EntryAt(12), std::nullopt);
}

TEST(CheatApi, SendsNullForWhatIsLeftToTheServer) {
  EXPECT_EQ(Manager::CheatBackground({}).GetDataToSend(), R"({"background_id":null})");
  // Levels of 0 and -1 both become null, so of the four only the 2 is sent as a number.
  EXPECT_EQ(API::debug_AddMissionCharAPI({{.id = 7, .skillLevels{0, 2, -1, 0}, .positions{true, false, true}}})
                .GetDataToSend(),
            R"({"mission_chars":[{"mission_char_id":7,"basic_params":null,"disaster_leader_skill_lv":null,)"
            R"("disaster_member_skill_lv":2,"forging_leader_skill_lv":null,"forging_member_skill_lv":null,)"
            R"("acquired_positions":[true,false,true],"acquired_characteristics":null,"score":null}]})");
}

class DebugToolsTest : public BootTest {
 protected:
  void Begin() { StartGlobalTask(GameInitializer::Begin("Title")); }
  void OpenMenu() {
    Begin();
    Tap("DebugOpen");
  }
  bool WasAsked(std::string_view path) const {
    return std::ranges::any_of(server.calls, [&](const HttpCall& call) { return call.address.contains(path); });
  }
  static DateTime Clock() { return Manager::ApiManager::Instance()->dev_set_time(); }

  // Lets the overrides write into an empty object, so "{}" means that they add nothing to a
  // request.
  template <class Overrides>
  static std::string BodyWith(const Overrides& overrides) {
    Json body = Json::Object();
    overrides.AddTo(body);
    return body.Write();
  }
};

TEST_F(DebugToolsTest, NothingOfThemReachesTheProduct) {
  Util::SaveInt(DEBUG_UI_HIDE, 0);
  Util::SaveInt(DEBUG_CURRENT_SERVER, int(Product));
  Debug_MemoedLastTime::SaveDevLastSetTime({2031, 2, 28});
  Begin();
  Tap("Frame/Ok");  // a developers' build always asks before it goes there
  See("Version", "Ver ");

  ASSERT_TRUE(Util::IsProduct());
  EXPECT_FALSE(world.Find<Title::TitleDebugController>());
  EXPECT_FALSE(DebugObject::IsShow());
  EXPECT_FALSE(DebugUI::CreateDebugUI(Manager::SceneManager::Instance()->object));
  EXPECT_EQ(BodyWith(DamageOverrides{{1, 2, 3, 4, 5, 6}}), "{}");
  EXPECT_EQ(BodyWith(StageOverrides{}), "{}");
  // Without any call the loop below would pass without having checked anything.
  ASSERT_FALSE(server.calls.empty());
  for (const auto& request : server.calls) EXPECT_FALSE(request.body.contains("_setTime")) << request.address;
}

// Plants a user id and a cached file, then picks a server in the dialog at the start. The title's
// version text shows that the choice has been carried out before either is looked at.
class ServerChoiceTest : public DebugToolsTest {
 protected:
  // Whether the user and a cached file are still there.
  std::pair<bool, bool> Choose(const std::string& toggle) {
    Util::SaveInt(DEBUG_SERVER_SELECT_SKIP, 0);
    Util::SetUid("someone");
    (void)Files::MakeFolder(Util::CACHE_PATH());
    (void)Files::Write(Util::CACHE_PATH() + "file", "x");
    Begin();
    Tap(toggle);
    Tap("Frame/Ok");
    See("Version", "Ver ");
    return {!Util::Uid().empty(), Files::Read(Util::CACHE_PATH() + "file").has_value()};
  }
};

TEST_F(ServerChoiceTest, TheSameServerKeepsAll) { EXPECT_EQ(Choose("Server_Test1"), std::pair(true, true)); }
TEST_F(ServerChoiceTest, TestServersShareTheirFiles) { EXPECT_EQ(Choose("Server_Test2"), std::pair(false, true)); }
TEST_F(ServerChoiceTest, OthersShareNothing) { EXPECT_EQ(Choose("Server_Develop"), std::pair(false, false)); }

TEST_F(DebugToolsTest, BadTextChangesNeitherClockNorSpeed) {
  // This fits into a signed 64-bit integer, so it parses as a number and has to be refused as a
  // time.
  Util::SaveString(Debug_MemoedLastTime::LastSetTimeKey, "9000000000000000000");
  OpenMenu();
  EXPECT_EQ(Clock(), DateTime::Min);
  Tap("Tools/Clock");
  // The first is no date and the second names a day that February lacks; the last two are proper
  // dates, but too early and too late to be taken.
  for (const char* text : {"soon", "2031/02/30 10:00", "1999/01/01 00:00", "2999/01/01 00:00"}) {
    Write("Typed", text);
    Tap("TimeMachine/Status");
    EXPECT_EQ(Clock(), DateTime::Min) << text;
  }
  Tap("TimeMachine/Close");

  for (const auto& [text, speed] : {std::pair("0", 1), {"-2", 1}, {"1000", 1}, {".", 1}, {"2", 2}}) {
    Write("Speed", text);
    world.Find<Title::TitleDebugController>()->SetCheatInfo();
    EXPECT_EQ(Time::Scale(), speed) << text;
  }
}

TEST_F(DebugToolsTest, PanelsStoreTheirValuesWhenHidden) {
  OpenMenu();
  Tap("Switches/Overlay");
  Tap("DebugSwitch");
  Tap("Menu/Trial");
  Write("Sky/Value", "0");
  Write("Land/Value", "99999999999");
  // Typed text stays in the fields while the panel is open; changing to another panel is what
  // stores it.
  EXPECT_EQ(BodyWith(DebugUI_01_forging_trial::param), "{}");
  Tap("Menu/Stage");
  // A typed 0 is a value and is sent, while 99999999999 exceeds a 32-bit integer and is left out.
  EXPECT_EQ(BodyWith(DebugUI_01_forging_trial::param), R"({"debug_attack_values":{"sky":0}})");
  EXPECT_EQ(BodyWith(DebugUI_00_forging_training::param), "{}");

  Tap("Fixed");
  Write("Weather/Value", "3");
  // With the overlay already open this call yields no new one; a frame later the stage panel has
  // stored its values, with 1 wherever nothing was typed.
  EXPECT_FALSE(DebugUI::CreateDebugUI(Manager::SceneManager::Instance()->object));
  Step();
  EXPECT_EQ(BodyWith(DebugUI_05_forging_limit_stage::param.value()),
            R"({"debug_stage_info":{"country_id":1,"weather_id":3,"place_id":1,"forging_param_id":1}})");
}

TEST_F(DebugToolsTest, ASkipEndsAtTheRequestThatFails) {
  Util::SetDid("someone");
  OpenMenu();
  Manager::Store().end_loadMasterData = true;
  Answer("game/home", "", 90010);
  bool isDone = false;
  // The flag is a parameter and not a capture: the closure dies with this statement, while the
  // coroutine's frame keeps its parameters across each co_await.
  StartGlobalTask([](bool& isDone) -> Task<> {
    co_await Title::TutorialSkips::SkipKyouseiTutorial(Title::TutorialSkips::Whole);
    isDone = true;
  }(isDone));
  Wait("no home request", [&] { return WasAsked("game/home"); });
  // Two more seconds, in which a skip that ignored the refusal would go on to its next request.
  Step(0.1, 20);
  EXPECT_FALSE(WasAsked("game/tutorialGachaRoll"));
  EXPECT_FALSE(isDone);
  EXPECT_EQ(TutorialUtil::TutorialValue(), 0);
}

}  // namespace
