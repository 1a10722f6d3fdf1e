/*
 * Opens popup windows one at a time on a canvas of their own, without the queue, and looks for a
 * text that each must show. Check() is for windows that the player closes and counts their
 * callbacks, while Look() removes the window itself. Both keep pictures under the given name. Two
 * tests go further: one asks the server whether sharing a chapter pays only once, and one computes
 * the values of the stamina gauge without starting a game.
 */
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "engine/text/text.h"
#include "popup/windows/league_windows.h"
#include "popup/windows/notice_windows.h"
#include "popup/windows/present_get_win.h"
#include "popup/windows/reward_windows.h"
#include "popup/windows/story_windows.h"
#include "popup/windows/user_rank_up_controller.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "tests/popup/popup_test.h"

using namespace Manager;

namespace {

RewardInfo Item(int id, int count) { return {RewardType::item, id, count}; }

class PopupWindowsTest : public PopupTest {
 protected:
  // The window shows the text, calls back once however hastily it is closed, and goes.
  template <class Window>
  void Check(const std::string& name, const std::string& text, std::function<void(Window&, Callback<>)> init,
             const std::string& button = "Frame/Close", double settles = 0.6) {
    // One test goes through many windows, so a failure has to name the one it belongs to.
    SCOPED_TRACE(name);
    int calls = 0;
    const Ref<Window> window = Instantiate<Window>(&NewCanvas());
    init(*window, Unowned{[&calls] { ++calls; }});
    See(text);
    player.Wait(settles);
    KeepPictures(name);
    // The second tap falls on a window that is already closing and must not call back again. The
    // count is read only after the window is gone, so a late second call would still be noticed.
    player.TapTwice({button}, {});
    Await("its end", [&] { return !window; });
    EXPECT_EQ(calls, 1);
  }

  // For windows whose end is not under test. The window is destroyed by hand so that its text
  // can't satisfy the See() of the next one.
  template <class Window>
  void Look(const std::string& name, const std::string& text, std::function<void(Window&)> fill) {
    Window& window = Instantiate<Window>(&NewCanvas());
    fill(window);
    See(text);
    player.Wait(0.5);
    KeepPictures(name);
    Destroy(window.object);
  }
};

TEST_F(PopupWindowsTest, OfStoriesAndRewards) {
  Check<StoryOpenWindow>("story_open", "第2章　第2話　「時計塔のおやつ」",
                         [](auto& window, auto done) { window.Init(StoryType::MainStory, {5, 6, 7, 8, 9}, done); });
  Check<StoryOpenWindow>("story_open_interlude", "あて先は空　1話",
                         [](auto& window, auto done) { window.Init(StoryType::MainStory, {13}, done); });
  Check<StoryFirstReadingWindow>("first_reading", " × 5個",
                                 [](auto& window, auto done) { window.Init(StoryType::MainStory, 4, done); });
  Check<ChapterReadShareWindow>("share", "第1.5部 全話読了",
                                [](auto& window, auto done) { window.Init(1.5, {}, done); });
  Check<ChapterReadShareResultWindow>("share_result", " × 50個", [](auto& window, auto done) { window.Init(1, done); });
  Check<ResinHighScoreRewardWindow>("high_score", "1500pt 達成報酬",
                                    [](auto& window, auto done) { window.Init(1500, Item(2, 5), done); });
  Check<ExchangeItemWindow>("exchange", "アイテム変換",
                            [](auto& window, auto done) { window.Init(12, 1200, ItemID(30), ItemID(1), false, done); });
  // The amount is shown with a thousands separator, so 12345 has to appear as 12,345.
  Check<CollectItemCpGetRewardController>("collected", "12,345 個", [](auto& window, auto done) {
    window.Init(12345, {{Item(1, 3000), Item(2, 30)}}, done);
  });
  Check<ReceivingTowerRewardsPopup>("exploration", "+20", [](auto& window, auto done) {
    window.Initialized(20, 3, ItemID(1), 300,
                       {Item(305, 2), Item(4, 1), Item(10, 8), Item(17, 40), {RewardType::partnerKyara, 44, 1}}, done);
  });
  // With nothing earned the window still has to show +0, and an empty callback is accepted because
  // nobody closes it here.
  Look<ReceivingTowerRewardsPopup>("ordeal", "+0",
                                   [](auto& window) { window.Initialized(0, 0, ItemID(1), 0, {Item(305, 2)}, {}); });
  const RankTable::RankInfo rank = Store().rank_table->GetInfoByRank(5);
  Store().main_info->rank = rank.rank;
  // The player stands 5 past the sum_exp of rank 5, less than the 20 that the window reports. The
  // gain has therefore crossed that border, and UP! must appear.
  Store().main_info->rank_exp = rank.sum_exp + 5;
  Look<ReceivingTowerRewardsPopup>("exploration_rank", "UP!",
                                   [](auto& window) { window.Initialized(20, 3, ItemID(1), 300, {Item(305, 2)}, {}); });
  Check<PresentGetWin>("received", "一人前の船乗り × 1", [](auto& window, auto done) {
    window.Init({Item(2, 50), {RewardType::title, 1, 1}, {RewardType::partnerKyara, 22, 1}, Item(1, 3000), Item(5, 2)},
                done);
  });
}

TEST_F(PopupWindowsTest, OfRanksAndNotices) {
  // One and a half times the maximum, the same share as 150 of 100 in the gauge test below.
  Store().main_info->tp = Store().main_info->tp_max_val * 3 / 2;
  // This window has its own button and is left alone for 1.7 instead of the usual 0.6 before it is
  // tapped.
  Check<UserRankUpController>(
      "rank_up", "RANK UP", [](auto& window, auto done) { window.InitRankUp(9, 10, done); }, "Stage/Ok", 1.7);
  Check<WeeklyClassUpWindow>("weekly_class", "7", [](auto& window, auto done) { window.Init(7, done); });
  Check<ForgingRankRewardPopup>("practice_league", "訓練ウィナーランク報酬獲得",
                                [](auto& window, auto done) { window.InitPracticeWinnerLeague(12, done); });
  Check<ForgingRankRewardPopup>("event_league", "期限切れの報酬は削除",
                                [](auto& window, auto done) { window.InitEventLeague({1, 3, 2}, done); });
  Check<EventVoteWinnerTeamWindow>("vote", "夜ふかし組", [](auto& window, auto done) {
    window.Init("星を見るなら、朝か夜か？", 1, 2, "夜ふかし組", done);
  });
  Check<ShougouGettingWindow>("title", "ユーザーランク10になる",
                              [](auto& window, auto done) { window.Init(ShougouId(1), done); });
  Check<MainScenarioCompensationConfirmWindow>("compensation", "キー　×　3\nマナ石(無償)　×　50",
                                               [](auto& window, auto done) { window.Init(3, 50, done); });
  Check<CaulisTaskReceivedWindow>("caulis_task", "デイリー報酬", [](auto& window, auto done) {
    window.Init(1, "探索に1回出かける", RewardGroupId(2), done);
  });

  // Init() takes nothing but the callback, so the window finds its numbers in the store, and they
  // have to be set first. An anniv_num of 10 gives the heading 10周年記念.
  MaxCharaSlotPresentInfo& raise = Store().main_info->max_chara_slot;
  raise.anniv_num = 10;
  raise.max_chara_cards = {20, 300, 400};
  raise.max_mission_characters = {0, 200, 250};
  Check<AnnounceHasCharaUpController>(
      "limits", "10周年記念", [](auto& window, auto done) { window.Init(done); }, "Host/Screen");
}

TEST_F(PopupWindowsTest, ThatResultScreensOpen) {
  // Unlike the windows checked above, this one and the next need Open() after they have been
  // filled.
  Look<LeagueClassUpWindow>("class_up", "5", [](auto& window) {
    window.Init(4, 5, CharaId(1));
    window.GetWindow().Open();
  });
  Look<DisasterResultLeagueRankUpSingleWindow>("league_rank_up", "12", [](auto& window) {
    window.DisplaySage(12, CharaId(1));
    window.GetWindow().Open();
  });
  Look<EventPointGetWindow>("event_points", "バフボーナス: +30pt",
                            [](auto& window) { window.Open(12400, 11000, 200, "item_icon-30", "星のかけら", 30); });
  // Has no call that fills it: the title, the reward text and the icon are set from outside, one
  // by one.
  Look<EventScoreRewardWindow>("event_score", "達成報酬", [](auto& window) {
    window.titleText->SetText("10,000pt 達成");
    window.rewardText->SetText("マナ石 ×10");
    Store().GetSingleRewardItem(Item(2, 10), window.itemBase.Get(), DateTime::Min);
  });
}

TEST_F(PopupWindowsTest, SharingAPartThatWasReadPaysOnce) {
  const auto presents = [&] {
    size_t count = 0;
    // The box belongs to the server, so it is counted inside a call that runs there.
    servers.Game().Arrange(uid, [&](Server::Call& call) { count = call.State<Server::PresentBox>().presents.size(); });
    return count;
  };
  // The box may already hold something, so the end is compared with this count and not with zero.
  const size_t before = presents();
  // Sends the request to the server directly, past the window, and returns its status, where 0
  // stands for success.
  const auto ask = [&] {
    const auto reply = servers.Game().Answer({"game/mainScenarioShareRewardReceive",
                                              {{"x-did", "phone"}, {"x-uid", uid}},
                                              R"({"main_scenario_part_id":"1.5"})"});
    return Json::Parse(reply.body).value().Int("status");
  };
  // Nothing of the part has been read yet, so the server must refuse.
  EXPECT_NE(ask(), 0);

  // Marks stories 13 and 14 as read, which is what makes the server accept part 1.5 from here on.
  servers.Game().Arrange(
      uid, [](Server::Call& call) { call.State<Server::Stories>().read[StoryType::MainStory] = {13, 14}; });
  std::string calls;
  // The first callback belongs to sharing and the second to closing. Two quick taps on the share
  // button may run the first once and the second not at all.
  Instantiate<ChapterReadShareWindow>(&NewCanvas()).Init(1.5, Unowned{[&] { calls += "shared"; }}, Unowned{[&] {
                                                           calls += "closed";
                                                         }});
  player.TapTwice({"Frame/Share"});
  player.Miss({"Frame/Share"});
  EXPECT_EQ(calls, "shared");
  // Asking again is answered with success but pays nothing more: after the taps and this request
  // the box has grown by one present.
  EXPECT_EQ(ask(), 0);
  EXPECT_EQ(presents(), before + 1);
}

TEST(StaminaGaugeValuesTest, TheSecondBarShowsWhatPassesTheMaximum) {
  using Values = StaminaGaugeValues;
  EXPECT_EQ(Values::Of(100, 100, 200, "red"), (Values{1, 0, "100/100"}));
  EXPECT_EQ(Values::Of(150, 100, 200, "red"), (Values{1, 0.5, "<color=red>150</color>／100"}));
  EXPECT_EQ(Values::Of(250, 100, 200, "red").overFill, 1);
  EXPECT_EQ(Values::Of(0, 0, 0, "red"), (Values{0, 0, "0/0"}));
  EXPECT_EQ(Values::Of(7, 5, 5, "red").overFill, 0);
}

}  // namespace
