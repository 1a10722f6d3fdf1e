/*
 * Plays the popup queue in the running game: replies go in through SetPopup(), windows come up one
 * after another, and a simulated player sees and closes each. PopUpShowing tells whether the queue
 * is at work, so the tests wait on it for the end. They cover the order of the windows, replies
 * that arrive meanwhile, changes of scene, windows that vanish, and what is saved as seen. The
 * last test is about Home's own notices, which are started as tasks and not by a reply.
 */
#include "data/caulis/explore_results.h"
#include "data/items/owned_ids.h"
#include "data/player/player_main_info.h"
#include "framework/windows/dialog.h"
#include "net/seen_replies.h"
#include "popup/popup_manager.h"
#include "popup/windows/league_windows.h"
#include "popup/windows/story_windows.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/popup/popup_test.h"
#include "util/storage/files.h"

using namespace Manager;

namespace {

using Type = PopupManager::PopupType;

class PopupQueueTest : public PopupTest {
 protected:
  static PopupManager& Popups() { return *PopupManager::Instance(); }
  // With true the queue starts by itself; the tests that pass false start it with a push of their
  // own.
  static void Reply(std::string_view json) { Popups().SetPopup(Json::Parse(json).value(), true); }

  // Takes one window from its appearance to its end. Waiting until the text is gone matters, as
  // the next call could otherwise match a window that is still leaving.
  void Close(const std::string& text) {
    See(text);
    EXPECT_TRUE(Popups().PopUpShowing);
    player.Wait(0.4);
    player.GoBack();
    player.Miss({text, true});
  }
  // This window gets a longer wait before the back key: 1.5 here and 0.4 in Close(), 1.9 in all.
  void CloseRankUp() {
    See("RANK UP");
    player.Wait(1.5);
    Close("RANK UP");
  }
  void AwaitEnd() {
    Await("the end of the popups", [] { return !Popups().PopUpShowing; });
  }
};

TEST_F(PopupQueueTest, ShowsOverlappingRepliesInOrderAndOnce) {
  // Nothing in this reply calls for a window, so the flag must be false right after the call and
  // not a frame later.
  Reply(R"({"user":{"sage_league":{"current_league_rank":1}}})");
  EXPECT_FALSE(Popups().PopUpShowing);  // screens look on their next line

  // The raised rank puts RANK UP before every window of the reply. Of the high scores only 1000
  // gets a window: 2000 has no rewards, and best is passed over.
  ++Store().main_info->rank;
  Reply(R"({"!title":[4],"spot":[16],"story":{"main":[5,6,7,8,9,10,11,13],"caulis":[]},
            "highscore_rewards":{"1000":[{"type":1,"id":1,"count":5}],"2000":[],"best":[{"type":1,"id":1,"count":5}]}})");
  CloseRankUp();
  Close("1000pt");
  See("北の天文台");  // the spot shares the first stories' window
  // Arrives while a window is still up, so its entries join the running queue. Title 1 comes after
  // title 4 of the first reply, and 3000pt comes last.
  Reply(R"({"!title":[1],"highscore_rewards":{"3000":[{"type":1,"id":2,"count":1}]}})");
  for (const char* text :
       {"予告状は三枚", "海の底の星", "第1.5部", "育成を1回終える", "ユーザーランク10になる", "3000pt"})
    Close(text);
  AwaitEnd();
  EXPECT_TRUE(Store().shougou_info->HasTitle(ShougouId(1)));
  // A push with an empty queue must not show anything again.
  Popups().PushPopup();
  EXPECT_FALSE(Popups().PopUpShowing);
}

TEST_F(PopupQueueTest, TheInterruptComesAfterTheRankUpAndOnlyWhileItsOwnerLives) {
  int calls = 0;
  // Once the rank-up is closed the queue calls this instead of opening the spot window. The spot
  // stays in its list and PopUpShowing stays true until PushPopupSkipShowRankPack() goes on.
  Popups().TutorialSpotInterruptCancel = Unowned{[&] { ++calls; }};
  ++Store().main_info->rank;
  Reply(R"({"spot":[16]})");
  CloseRankUp();
  player.Wait(1);
  EXPECT_EQ(calls, 1);
  EXPECT_TRUE(Popups().PopUpShowing);
  EXPECT_EQ(Popups().GetData(Type::Spot).size(), 1);
  Popups().PushPopupSkipShowRankPack();
  Close("育成スポット解放");
  AwaitEnd();

  LatestRequest presenter;
  // This callback belongs to the presenter's request. After Cancel() it must neither run nor hold
  // the queue, so calls stays 1.
  Popups().TutorialSpotInterruptCancel = {presenter.Renew(), [&] { ++calls; }};
  presenter.Cancel();
  Reply("{}");
  EXPECT_FALSE(Popups().PopUpShowing);
  EXPECT_EQ(calls, 1);
}

TEST_F(PopupQueueTest, NothingBlocksItAndNothingUnseenIsLost) {
  AllowError("a text instead of a list");
  AllowError("event_forging_logo_7 is taken before it was loaded");
  // The spot is a text where a list belongs. It costs an error and its own window, while the rest
  // of the reply still has to be shown.
  Reply(R"({"spot":"broken","story":{"main":[5]},"event_vote_result":{"vote_win_team_no":9},
            "user":{"sage_league_status":{"week_sage_class":99},"last_event_league":[{"campaign_id":7,"rank":2,"expired_type":8}],
                    "exchange_item_info":[{"before_item_id":30,"before_item_count":1,"after_item_id":1,"after_item_count":9,"send_to_present_box":true}]}})");
  See("一分もどる町");
  // The window goes without the player closing it, and the queue has to move on to the vote result
  // all the same.
  Destroy(world.Overlay().GetInChildren<StoryOpenWindow>()->object);
  See("投票結果発表");
  // Kept as a Ref, which turns false when its object is destroyed, to check that the closed window
  // takes its canvas along.
  const Ref<Object> canvas = world.Find<EventVoteWinnerTeamWindow>()->object.Parent();
  Close("投票結果発表");
  player.Wait(0.5);
  EXPECT_FALSE(canvas);

  See("週間クラス");
  // The scene change removes the window before the player has closed it, so it doesn't count as
  // seen and comes up again at Home.
  SceneManager::Instance()->LoadScene("Home");
  player.Miss({"週間クラス", true});
  for (const char* text : {"週間クラス", "リーグランク報酬獲得", "アイテム変換"}) Close(text);
  player.Wait(1);
  Close("受け取りきれなかった");
  AwaitEnd();
}

TEST_F(PopupQueueTest, WhatWasSeenIsSavedAtOnce) {
  // Reads the file on disk, so a note that is only in memory doesn't pass for a saved one.
  const auto saved = [] { return Util::LoadText(Util::DataPath() + "/settings.json").value_or(""); };
  // The last argument names the reply. Once the story window is closed, the note on disk is
  // battle/story.
  Popups().SetPopup(Json::Parse(R"({"story":{"main":[5]}})").value(), false, "battle");
  Popups().PushPopup(Type::Story);
  Close("一分もどる町");
  AwaitEnd();
  EXPECT_THAT(saved(), testing::HasSubstr("battle/story"));

  // Puts a key among the arrived replies by hand. The push amid the result must leave it unsaved,
  // and the later push writes it down.
  SeenReplies::arrived->push_back("run");
  Popups().PushPopupAmidResult();
  EXPECT_THAT(saved(), testing::Not(testing::HasSubstr("run")));
  Popups().PushPopupSkipShowRankPack();
  EXPECT_THAT(saved(), testing::HasSubstr("run"));
}

TEST_F(PopupQueueTest, TheDialogWithWhichTheScreenAnswersComesFirst) {
  Reply(R"({"!title":[1]})");
  // Opened after the reply, yet it has to come before the title's window, and neither the change
  // to Home nor a wait of 3 may let that window through.
  Dialog::Notice("購入完了", "購入完了しました").Show();
  SceneManager::Instance()->LoadScene("Home");  // the key still closes it afterwards
  player.Wait(3);
  EXPECT_FALSE(Walks::FindSeen({"ユーザーランク10になる", true}));
  for (const char* text : {"購入完了しました", "ユーザーランク10になる"}) Close(text);
  AwaitEnd();
}

TEST_F(PopupQueueTest, TheTitleEndsItAndTheServerTellsTheRestAgain) {
  Reply(R"({"spot":[16],"story":{"main":[5]}})");
  See("北の天文台");
  // Going to Title empties the queue, including the story that was never shown. A change to Home,
  // by contrast, brings the interrupted window back.
  SceneManager::Instance()->LoadScene("Title");
  AwaitScene("Title");
  player.Miss({"北の天文台", true});
  player.Wait(2);
  EXPECT_FALSE(Walks::FindSeen({"一分もどる町", true}));
  EXPECT_FALSE(Popups().PopUpShowing);
  EXPECT_THAT(Popups().GetData(Type::Story), testing::IsEmpty());
}

TEST_F(PopupQueueTest, ARankUpOutlastsLaterRepliesAndTheWayHome) {
  const Json params = servers.Game().Arrange(uid, [](Server::Call& call) {
    Server::AddRankExp(call, 100);
    call.Reply("params", ParamsReply(call));
  })["params"];
  EXPECT_EQ(params.Int("stamina_mp"), 10) << "it refills";
  // The second round brings the same rank again. It must not make the pending window disappear,
  // and neither may the way to Home.
  for (int reply = 0; reply < 2; ++reply) Store().main_info->UpdateParamData(params);
  SceneManager::Instance()->LoadScene("Home");
  CloseRankUp();
  AwaitEnd();
  EXPECT_EQ(Store().main_info->last_rank, 2);
}

TEST_F(PopupQueueTest, ATitleIsOwnedAtOnceAndItsRewardWaitsInTheBox) {
  size_t presents = 0;
  const Json reply = servers.Game().Arrange(uid, [&](Server::Call& call) {
    // Emptied first so that the count covers the two grants alone. Title 5 is granted twice but
    // leaves a single present.
    call.State<Server::PresentBox>().presents.clear();
    for (int i = 0; i < 2; ++i) call.Grant({RewardType::title, 5, 1});
    presents = call.State<Server::PresentBox>().presents.size();
  });
  EXPECT_EQ(presents, 1);
  Popups().SetPopup(reply, false);
  Popups().PushPopup(Type::Title);
  // Asked while the window is still to be closed: owning the title doesn't wait for the player.
  EXPECT_TRUE(Store().shougou_info->HasTitle(ShougouId(5)));
  Close("育成を30回終える");
  AwaitEnd();
}

TEST_F(PopupQueueTest, ExplorationsThatAreCollectedTogetherAreAddedUp) {
  const auto paid = [](int money) {
    return Json::Object({{"user_rank_exp", 1},
                         {"caulis_key_count", 1},
                         {"exchange_reward_item", Json::Object({{"type", 1}, {"id", 1}, {"count", money}})},
                         {"drop_items", Json::ItemList()}});
  };
  const Json rewards = Json::ItemList{paid(300), paid(400)};
  Store().caulisExploreEewardTable = CaulisExploreRewardTable(rewards);
  Popups().SetPopup(Json::Object({{"user", Json::Object({{"caulis_explore_reward", rewards}})}}), true);
  // Both explorations share one window that shows the sum, 300 + 400 = 700.
  Close("700");
  AwaitEnd();
}

TEST_F(PopupQueueTest, HomesNoticesAreForgottenOnceTheyAreClosed) {
  Store().main_info->max_chara_slot.is_show = true;
  Store().caulis_epilogue_ids = {1, 2};
  StartGlobalTask(PopupManager::ShowCaulisEpilogueNotification());
  // Started at the same time as the other notice, it has to hold back until that one is closed.
  StartGlobalTask(PopupManager::OpenHasCharaUpWin());  // it waits
  See("【カウリスストーリー】");
  player.Wait(0.3);
  KeepPictures("epilogue");
  TapText("閉じる");
  player.Miss({"【カウリスストーリー】", true});
  // Closing the first notice clears only its own ids. is_show must stay true until the second
  // window has been tapped away.
  EXPECT_TRUE(Store().caulis_epilogue_ids.empty());
  EXPECT_TRUE(Store().main_info->max_chara_slot.is_show);
  Tap("PopupCanvas/Screen");
  Await("its end", [] { return !Store().main_info->max_chara_slot.is_show; });
}

}  // namespace
