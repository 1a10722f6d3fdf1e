// Each request of the magical house is refused, lost and tried again, and lost for good. It must count at most once,
// and the player must get back to Home's tabs.
#include "server/boot/profile.h"
#include "tests/room/house_game.h"

namespace {

using namespace Manager;
using Server::Call;

// Needed ahead of its definition: a Request holds functions that take the fixture, and the fixture
// takes a Request as its parameter.
struct HouseFaults;

struct Request {
  std::string name, path;
  std::string way;                         // taps from Home to its button
  std::string button;                      // sends it
  std::string outcome;                     // is seen when it has succeeded
  std::function<int(HouseFaults&)> tally;  // rises by 1 each time that the server carries it out; none: it only reads
  std::function<void(HouseFaults&)> arrange;
};
// GoogleTest builds the test names from this text, so a name must be unique and made of letters,
// digits or underscores.
void PrintTo(const Request& request, std::ostream* out) { *out << request.name; }

struct HouseFaults : HouseTest, testing::WithParamInterface<Request> {
  using HouseTest::Arrange, HouseTest::Ask, HouseTest::Held, HouseTest::State;
  using HouseTest::bread, HouseTest::droplet, HouseTest::freeStones, HouseTest::host;

  void StartSynthesis() {
    // A synthesis that is already running is kept, so a repeated call doesn't spend bread again.
    if (IsSynthesising()) return;
    Ask("game/itemSynthesisStart", R"({"synthesis_items":[101,101,101,101,101],"synthesis_slot_id":1})");
  }
  bool IsSynthesising() { return Ask("game/home")["user"]["synthesis_data"].Items()[0].Int("status") != 0; }
  void FinishSynthesis() {
    StartSynthesis();
    // Moves the server's clock past the end, so the test needn't wait for it.
    servers.Game().SetNow(servers.Game().Now() + TimeSpan::FromMinutes(61));
  }
  void SetRaises(int raises) {
    Arrange([=](Call& call) {
      call.State<Server::Rooms>().raises = raises;
      // The end of the period is set along with the count, so that the raises belong to the period
      // that is running.
      call.State<Server::Rooms>().periodEnd = Server::HousePeriodEnd(call.now);
    });
  }

  // Returns how often the server has carried the request out when the player is back at Home.
  int Suffer(Server::BadAnswer bad, const std::function<void()>& react) {
    const Request& request = GetParam();
    if (request.arrange) request.arrange(*this);
    // Comes after the arrangement, so that the game fetches the changed state and doesn't go on
    // with what it knew.
    EnterHomeAnew();
    const auto tally = [&] { return request.tally ? request.tally(*this) : 0; };
    // Taken after the arrangement, whose own changes must not count. For the marks the tally is
    // minus their number: from -3 to -2 is a rise of 1.
    const int before = tally();
    Tap(request.way);
    // A guide has to be leafed through to its last page before its closing button can be seen.
    if (request.button.starts_with("SlideWin")) player.TapUntil({"SlideWinController/Right"}, {request.button});
    bad.path = request.path;
    // Set only when the way has been walked, so that the fault meets the request of the button and
    // not an earlier one with the same path.
    servers.Game().AnswerBadly(bad);
    Tap(request.button);
    react();
    GoBackHome();
    // Whatever went wrong, what the game has stored must agree with the server once the player is
    // back.
    EXPECT_EQ(StoreDifferences(), "");
    return tally() - before;
  }

  void EnterHomeAnew() {
    *Store().mahousha_info = {};
    // The reference turns empty when the old tab is destroyed. Without waiting for that,
    // AwaitScene("Home") could be content with the Home that is about to go.
    const Ref<Object> former = *Walks::FindSeen({"Tabs/House"}).value();
    SceneManager::Instance()->LoadScene("Home");
    Await("the former Home's end", [&] { return !former; });
    AwaitScene("Home");
    player.Wait(2);
  }

  // The back key reaches only a button that nothing covers; otherwise it offers to quit.
  void GoBackHome() {
    constexpr int mostSteps = 12;
    // Up to twelve taps or back keys are tried. If Home's button still can't be touched after
    // them, or the offer to quit shows up, the player counts as stuck.
    for (int step = 0;; ++step) {
      player.Wait(2.5);
      player.Miss({"Night"});  // of a synthesis' reveal
      if (Walks::FindTouchable({"HomeScreen/Training"}, {})) break;
      if (step == mostSteps || Walks::FindSeen({"ゲームを終了します", true}))
        throw std::runtime_error("the player is stuck at: " + Walks::TextOnScreen());
      if (Walks::FindSeen({"Greeting/Touch"}))
        Tap("Greeting/Touch");
      else if (Walks::FindSeen({"Opened/Chat"}))
        Tap("Opened/Chat");
      else
        player.GoBack();
    }
    Tap("Tabs/Menu Tabs/Home");
    See("HomeScreen/Training");
  }
};

TEST_P(HouseFaults, ARequestCountsOnceAndBlocksNothing) {
  AllowError("");
  GoHome();
  const Request& request = GetParam();
  // A request that only reads has nothing to count, so 0 is expected even when it succeeds.
  const int once = request.tally ? 1 : 0;
  constexpr int refusedInPlace = 30001;
  // A refused request isn't carried out, so the tally must not move.
  EXPECT_EQ(Suffer({.status = refusedInPlace}, [&] { Tap("Buttons/One"); }), 0);

  if (request.path == "game/itemSynthesisStart") {  // it can't be tried again
    // The lost start has been carried out by the server, so the slot must be found running when
    // the player comes back from Home.
    const auto returnFromHome = [&] {
      Tap("Buttons/One");
      AwaitScene("Home");
      player.Wait(2);
      Tap("Hall Indoor ToSynthesis");
      See(request.outcome);
    };
    EXPECT_EQ(Suffer({.isLost = true}, returnFromHome), 1);
    return;
  }
  const auto retry = [&] {
    See("リトライ");
    // The offer to retry must outlast the pause.
    world.Pause(true);  // the player leaves the game to mend their connection
    world.Pause(false);
    player.Wait(1);
    Tap("リトライ");
    See(request.outcome);
  };
  const auto giveUp = [&] {
    Tap("Buttons/One TapArea");
    AwaitScene("Home");
  };
  EXPECT_EQ(Suffer({.isLost = true}, retry), once);
  // The server carries a lost request out and only its answer goes missing, so giving up still
  // counts once, and trying again must not make it two. Each Suffer() arranges its own state, so
  // the runs don't build on each other.
  EXPECT_EQ(Suffer({.isLost = true}, giveUp), once);
}

int Raises(HouseFaults& t) { return t.State<Server::Rooms>().raises; }
// Is 0 while the synthesis runs and 1 once it has been collected.
int Collected(HouseFaults& t) { return !t.IsSynthesising(); }

// Both end in a space because further targets are appended and Tap() splits at spaces, skipping
// empty words. They must stay above the table, which uses them when it is initialised.
const std::string room = "Hall Rooms Room1 ", synthesis = "Hall Indoor ToSynthesis ";

// Where something is spent, the tally is the negative of what is left, so spending raises it.
// Larger amounts are divided by the size of one step: if item 1 falls from 1000 to 500, Start goes
// from -2 to -1.
const Request requests[] = {
    {"HallInfo", "game/mahoShaInfo", "", "Tabs/House", "MagicalHouseScreen"},
    {"RoomInfo", "game/wizardRoomInfo", "Hall", "Rooms", "Room1"},
    {"Mark", "game/tapItemMark", "Hall", "RandomDropItemController", "Gain",
     [](HouseFaults& t) { return -int(t.Ask("game/mahoShaInfo")["item_marks"].Items().size()); }},
    {"Raise", "game/upUnderstanding", room, "Head", "RoomHearts", Raises},
    {"Reset", "game/resetUnderstanding", room + "Gauge", "Refresh/Ok", "Gauge/Heart",
     [](HouseFaults& t) { return -t.State<Server::GaugeResets>().count; }, [](HouseFaults& t) { t.SetRaises(3); }},
    {"Tea", "game/upUnderstandingWithItem", room + "Handle Drink", "Confirm/Ok", "Chat/Line",
     [](HouseFaults& t) {
       // Each droplet used must be worth 10: with 48 of the 50 left, the understanding has to be
       // 20.
       EXPECT_EQ(t.State<Server::Rooms>().UnderstandingOf(t.host), 10 * (50 - t.Held(t.droplet)));
       return -t.Held(t.droplet);
     }},
    {"Costume", "game/changeCostume", room + "Wardrobe", "Body/Default", "Bubble",
     [](HouseFaults& t) { return int(t.State<Server::Rooms>().rooms[t.host].wearing_costume_id == 0); },
     [](HouseFaults& t) {
       // Another costume is put on first, so that the change to 0 can be seen in the tally.
       t.Arrange([](Call& call) { call.State<Server::Rooms>().rooms[HouseFaults::host].wearing_costume_id = 701; });
     }},
    {"Start", "game/itemSynthesisStart", synthesis + "Slot1 Bench/Auto", "Start", "Slot1/Running",
     [](HouseFaults& t) { return -t.Held(1) / 500; }},
    {"End", "game/itemSynthesisEnd", synthesis, "Slot1", "合成結果", Collected,
     [](HouseFaults& t) { t.FinishSynthesis(); }},
    {"Shorten", "game/itemSynthesisTimeShort", synthesis + "Slot1/Shorten", "Frame/Ok", "短縮しました",
     [](HouseFaults& t) { return -t.Held(t.freeStones); }, [](HouseFaults& t) { t.StartSynthesis(); }},
    {"Trade", "game/itemTrade", "Hall Indoor ToExchange Items/Picture Frame/Ok Trade", "Frame/Ok", "交換しました",
     [](HouseFaults& t) { return t.Held(1) / 50; }},
    {"PlaceTutorial", "game/updateTutorialStatus", "Hall Indoor", "SlideWinController/Close", "ToExchange",
     [](HouseFaults& t) { return t.State<Server::Tutorials>().indoorTraining / 10; },
     [](HouseFaults& t) { t.Arrange([](Call& call) { call.State<Server::Tutorials>().indoorTraining = 20; }); }},
};
INSTANTIATE_TEST_SUITE_P(, HouseFaults, testing::ValuesIn(requests), testing::PrintToStringParamName());

// ---- where two requests fail in a row

class HouseDoubleFaults : public HouseTest {
 protected:
  void RefuseTwice(const std::string& path) {
    AllowError("");
    GoHome();
    // Set after GoHome(), so that the two refusals are left for the requests made in the house.
    servers.Game().AnswerBadly({.path = path, .times = 2, .status = 30001});
  }
};

TEST_F(HouseDoubleFaults, ARoomWithoutItsRecordLeadsBackToTheMap) {
  RefuseTwice("game/wizardRoomInfo");
  // Room1 is refused twice, and each time the dialog's button leads back to the map. The third try
  // opens the room, and Floor2 can be touched only if the map works again.
  Tap("Hall Rooms Buttons/One Room1 Buttons/One Room1 RoomBar/Back Floor2");
}

TEST_F(HouseDoubleFaults, ThePlaceWithoutTheRecordLeadsBackToTheHall) {
  RefuseTwice("game/mahoShaInfo");
  // The first refusal meets the tab, the second one Indoor, so the third request is the one that
  // succeeds. The hall is awaited separately because the word Hall would tap the tab again.
  Tap("Tabs/House Buttons/One");
  AwaitHall();
  Tap("Indoor Buttons/One Indoor ToSynthesis Slot1");  // and no guide is in the way
}

}  // namespace
