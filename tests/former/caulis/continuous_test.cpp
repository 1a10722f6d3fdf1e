// The event of battles in a row. No calendar lists it, so the tests bring its sheets and its state.
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "data/mission/my_mini.h"
#include "engine/widgets/canvas.h"
#include "events/rewards/achievement_rewards.h"
#include "events/rewards/rewards_window.h"
#include "events/top/event_top_controller.h"
#include "former/caulis/enemy.h"
#include "former/caulis/event_top_view.h"
#include "former/caulis/result_windows.h"
#include "former/caulis/start_screen.h"
#include "server/awakened/characters.h"
#include "tests/data/sheets.h"
#include "tests/engine/picture.h"
#include "tests/story/story_test.h"
#include "util/storage/settings.h"

using namespace CaulisEvent;
using namespace Manager;
using testing::ElementsAre;

namespace {

// No test names this object. It ties the event type to the former view, which ViewFor relies on
// when a player enters, so it has to live as long as the tests.
const Events::EventTopViewFor<ContinuousBattleEventTopView> view(EventType::continuousBattle);

// A dungeon takes the own keys first and makes up the rest from the bought ones.
constexpr int ownKey = 5, boughtKey = 6;

// Sets the event up in two halves. Keys and characters are given on the server before GoHome; the
// event, its sheets and the player's progress are then written straight into the Store. The tests
// use either the data classes alone or the windows on a canvas of their own.
class ContinuousBattleTest : public StoryTest {
 protected:
  void SetUp() override {
    AllowError("連戦イベント");
    servers.Game().Arrange(uid, [this](Server::Call& call) {
      call.Grant(ItemID(ownKey), 3);
      call.Grant(ItemID(boughtKey), 10);
      // These three form the party. With 500 HP each they make 1500, and with a power of 100 + 500
      // / 20 = 125 each they make 375.
      for (const int form : {30, 1, 40})
        rows.push_back(
            Server::AddCharacter(
                call, {.mission_char_id = MissionCharaId(form), .basic_params = std::vector(5, 100), .score = 500})
                .row_id);
    });
    GoHome();
    // The end is counted from the server's time, so the event is running on whatever day the test
    // is run.
    const std::string end = Store().GetAcutalServerTime().AddDays(3).ToText("yyyy-MM-dd HH:mm:ss");
    Store().event_info = EventInfo(Json::Object(
        {{"event",
          Json::Object(
              {{"event_id", 110}, {"event_type", 7}, {"event_end_time", end}, {"rewards", Json::ItemList()}})}}));
    Fill(
        Store().dungeonGlobal,
        {{"7", "1", "", "100"}, {"8", "1", "", "20"}, {"9", "1", "", "1"}, {"10", "1", "", std::to_string(boughtKey)}});
    const std::string key = std::to_string(ownKey);
    // After the key come the price, then the dungeon to clear first and how often, then a
    // character the party needs. The second dungeon costs 5 and wants two clears of the first; the
    // third costs 99 and wants one clear and character 30.
    Fill(Store().eventDungeonTable, {{"110", "1", "1", "白の回廊", key, "15", "", "", "", "", "", "", ""},
                                     {"110", "1", "2", "黒の回廊", key, "5", "1", "2", "", "", "", "", ""},
                                     {"110", "1", "3", "銀の回廊", key, "99", "1", "1", "30", "", "", "", ""}});
    Fill(Store().dungeonRewardTable, {{"1", "1", "はじめての踏破", "4", "0", "1", "1", "110"},
                                      {"2", "1", "厄災を10体倒す", "1", "0", "10", "1", "110"},
                                      {"3", "1", "五度の踏破", "4", "0", "5", "1", "110"}});
    CaulisBattleInfo& player = *Store().continuousBattleInfo;
    player.userDungeonData.Status = CaulisBattleInfo::UserDungeonData::mayStart;
    // One clear of the first dungeon is enough to open the third but not the second, so both cases
    // can be tested.
    player.userDungeonData.DungeonClearRecordInfo = {{.DungeonId = 1, .ClearCount = 1}};
    player.userDungeonData.DungeonParty = rows;
    // The first reward is already taken, which puts it behind the open ones in the list.
    player.dungeonAcquiredRewardIds = {1};

    canvas = Object::Create("Battles");
    canvas->Add<Canvas>().SetOrder(400);
  }

  // Waits for the animations to settle before drawing. The prefix keeps these pictures apart from
  // those of other tests.
  void Keep(const std::string& name) {
    player.Wait(1.5);
    Render(world, 720, 1280, "ContinuousBattleTest." + name);
  }

  std::vector<int> rows;
  Ref<Object> canvas;
};

TEST_F(ContinuousBattleTest, DungeonsOpenByClearsAndKeysAreCounted) {
  // The choice must be saved before the data is made, since the data starts at the saved dungeon.
  Util::SaveInt("SelectedDungeonId", 2);
  ContinuousBattlePreScreenData data;
  EXPECT_EQ(data.Dungeon().name, "黒の回廊");
  EXPECT_FALSE(data.IsUnlocked(data.Dungeon()));  // cleared once of two times
  EXPECT_EQ(data.Dungeon().clearCount, 0);
  EXPECT_EQ(data.GetKeyFreeCount(), 13);  // ten were there
  EXPECT_EQ(data.GetKeyPaidCount(), 20);
  EXPECT_TRUE(data.IsEnoughKey());
  data.AddSelectDungeonNumber(1);
  EXPECT_TRUE(data.IsUnlocked(data.Dungeon()));
  // The price of 99 is more than 13 + 20 = 33 keys, while the 5 of the dungeon before were
  // covered.
  EXPECT_FALSE(data.IsEnoughKey());
  EXPECT_TRUE(data.Dungeon().IsEnoughChar(data.Party.GetMissionCharaIds()));
  // The choice goes round: a step on from the third dungeon leads to the first, and a step back
  // from the first to the third.
  data.AddSelectDungeonNumber(1);
  EXPECT_EQ(data.Dungeon().name, "白の回廊");
  EXPECT_EQ(data.Neighbour(-1).name, "銀の回廊");
  EXPECT_EQ(data.Party.MaxHp, 1500);
  EXPECT_EQ(data.Party.Power, 3 * (100 + 500 / 20));
  // One member is not enough; a complete party has three.
  EXPECT_FALSE(ContinuousBattleParty({rows[0]}).IsCompletePartyMember());
  std::vector<int> shown;
  for (const Events::Achievement& reward : Events::AchievementsOfEvent()) shown.push_back(reward.id);
  EXPECT_THAT(shown, ElementsAre(2, 3, 1));
}

TEST_F(ContinuousBattleTest, APlayerEntersADungeon) {
  Instantiate<Events::EventTopController>(canvas.Get()).ViewFor(EventType::continuousBattle).Init();
  Keep("top");
  Instantiate<Events::RewardsPopup>(canvas.Get()).Open();
  Tap("Tabs/Goals");
  See("五度の踏破");
  Keep("rewards");
  Tap("Rewards/Area/Back");
  Tap("Start");
  See("白の回廊");
  Keep("gates");
  Tap("Area/Next");
  See("黒の回廊");
  // The second dungeon is still locked, so Go only brings a message naming the dungeon to clear
  // first.
  Tap("Go");
  See("白の回廊を");
  TapText("閉じる");
  Tap("Area/Previous");
  Tap("Go");
  See("アイテムを15個使用し、白の回廊に入りますか");
  // The price is 15: all 13 own keys go, and the missing 2 come from the bought ones, 20 - 2 = 18.
  player.See({"Own"}, "13 ▶ 0");
  player.See({"Bought"}, "20 ▶ 18");
  Keep("keys");
  TapText("OK");
  player.Wait(1);
  EXPECT_EQ(Util::LoadInt("SelectedDungeonId", 0), 1);
  Tap("Area/Back");
  player.Miss({"Go"});
}

TEST_F(ContinuousBattleTest, AnEnemyComesOnAndFalls) {
  bool fights = false, isOver = false;
  // The task writes to the flags through references, so the test must not end before isOver is
  // set. The lambda captures nothing; all it needs is passed in and kept by the task.
  const auto play = [](Ref<Object> parent, bool& fights, bool& isOver) -> Task<> {
    fights = co_await Instantiate<EnemyConfirmWindow>(parent.Get()).ShowWindow(1, "影くい", 300, 900);
    auto& cutIn = Instantiate<BattleEnemyCutIn>(parent.Get());
    co_await cutIn.PlayStartAnimation(1, 2, "影くい");
    co_await cutIn.PlayCloseAnimation(1, 2, 3, 300);
    isOver = true;
  };
  StartGlobalTask(play(canvas, fights, isOver));
  See("300/900");
  Keep("enemy");
  TapText("たたかう");
  player.See({"CaulisEvent::BattleEnemyCutIn/Skip"});
  // The answer is already there while the cut-in plays, as the task goes on to it only after the
  // window has closed.
  EXPECT_TRUE(fights);
  Keep("entrance");
  Await("the fall", [&] { return isOver; });
}

TEST_F(ContinuousBattleTest, TheSheetTellsOfAVictoryAndNewAchievements) {
  // A reference to the Store's own record, so the last check sees what the reward window changed
  // there, while the result window gets a copy.
  CaulisBattleInfo& info = *Store().continuousBattleInfo;
  info.PartyMaxHp = 1500;
  info.PartyActualHp = 900;
  info.EnemyMaxHp = info.EnemyActualHpBeforeBattle = 900;
  info.ModelNo = 1;
  info.FinalJudgeResult = CaulisBattleInfo::FinalJudgeStatus::win;
  info.DungeonBattleStartInfos = {.PartyCharasPower = {125, 125, 125},
                                  .PartyCharasSpecialBonusValue = {10, 0, 5},
                                  .PartyPowerBuffRate = 20,
                                  .GetEventPt = 1200,
                                  .DropItems = {{1, ownKey, 2}},
                                  .newRewardIds = {3}};
  const Signal over;
  const auto play = [](Ref<Object> parent, CaulisBattleInfo shown, Signal over) -> Task<> {
    co_await Instantiate<CaulisResultWindow>(parent.Get()).Show(shown);
    co_await InitDungeonRewardWindow(parent, RewardView::battleStart);
    over.Give();
  };
  StartGlobalTask(play(canvas, info, over));
  See("1,200pt");
  // The sum of the members' bonuses, 10 + 0 + 5.
  See("＋15");
  Keep("result");
  Tap("CaulisEvent::CaulisResultWindow/Touch");
  See("五度の踏破");
  Keep("achievement");
  TapText("閉じる");
  Await("the end", [&] { return over.IsGiven(); });
  // Once shown, the new achievements are struck from the record, so they are not announced twice.
  EXPECT_TRUE(info.DungeonBattleStartInfos->newRewardIds.empty());
}

}  // namespace
