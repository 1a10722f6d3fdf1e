// Rewards of every day arrive exactly once.
#include <gmock/gmock.h>

#include "data/account/dedo_id.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/gacha/gacha_tables.h"
#include "data/home/news.h"
#include "data/player/rank_table.h"
#include "data/shops/item_shop.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/cooking/kitchen.h"
#include "server/daily/friends.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/tasks/tasks.h"
#include "server/tasks/titles.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

// Equal titles fall together here, so tests that care about how many presents came count them in
// the box itself.
std::set<std::string> TitlesOf(const PresentBox& box) {
  std::set<std::string> titles;
  for (const auto& present : box.presents) titles.insert(present.title);
  return titles;
}

class DailyTest : public ServerTest {
 protected:
  int Held(ItemID id) { return State<Items>().Count(id); }
  void Advance(IraiType type) {
    Arrange([type](Call& call) { call.Progress(type); });
  }
  // As a set, so the order in which a reply lists its ids doesn't matter.
  static std::set<int> IdsIn(const Json& list) { return FromJson<std::set<int>>(list); }
  // Changes the master data before a server starts with it; the cells are text, hence the quotes.
  // The tests begin in January 2027, when the card is then still to come.
  static void ReleaseCard70InFebruary(Sheets& sheets) {
    constexpr size_t cards = 7, startTime = 21;
    for (Z8MasterData::Row& card : sheets.at(cards))
      if (card.at(0) == "70") card.at(startTime) = "2027/2/1 4:00:00";
  }
};

TEST_F(DailyTest, ATaskPaysOnceAndOnlyInItsDay) {
  const std::string run = R"({"task_id":1,"no":2})";
  constexpr int isOver = 10026;
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver) << "not done yet";
  // One step is enough to finish the task that was refused a moment ago.
  Advance(IraiType::ikusei);
  const int stones = Held(freeStones);
  Ask("game/taskPresentReceive", run);
  // The refusal must also leave the stones alone: the count below allows for one payment of 5.
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver);
  EXPECT_EQ(Held(freeStones), stones + 5);
  EXPECT_EQ(Ask("game/taskPresentReceivedHistory")["task_present_received_history"].Items().size(), 1u);

  // On the next day the task is done again but not collected, and once another day has passed it
  // can't be collected any more.
  Pass(TimeSpan::FromDays(1));
  Home();
  Advance(IraiType::ikusei);
  Pass(TimeSpan::FromDays(1));
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver) << "yesterday's";
}

TEST_F(DailyTest, ATaskIsDoneOnceItsGoalHasComeNearer) {
  // Passes the task's state by reference, so the same helper serves both to set and to check it.
  const auto stateOfRooms = [this](auto change) {
    Arrange([&](Call& call) { change(RenewState(call, call.Master<IraiTable>().GetInfo("3#12"))); });
  };
  // The rest of the state falls back to its defaults. Nothing reports progress afterwards, so it
  // must be the login that notices that 9 is enough by now.
  stateOfRooms([](TaskProgress& state) { state = {.progress = 9}; });  // of ten
  Ask("game/login");
  stateOfRooms([](const TaskProgress& state) { EXPECT_EQ(state.status, TaskProgress::Complete); });
}

TEST_F(DailyTest, ANewTaskCountsWhatWasReachedBefore) {
  Ask("game/followUpdate", R"({"follow":["100000003"],"remove":[],"searchable_id":true,"searchable_nickname":true})");
  Arrange([](Call& call) {
    // Brings the player to rank 7 by the total experience that rank needs.
    AddRankExp(call, call.Master<RankTable>().GetInfoByRank(7).sum_exp);
    for (const TaskInfo* task : OpenTasks(call)) {
      if (task->type == IraiType::LoveOver) GainLove(call, CharaId(task->value), 5000);
      // Finishes the tasks that belong to a parent, which gives the parents something to count.
      // Parents below other parents are left out, as they are to follow from their own children.
      if (task->parent_id != 0 && task->type != IraiType::parent_task)
        call.Progress(task->type, task->value, task->complete_count);
    }
  });
  using enum IraiType;
  std::map<std::string, int> reached;
  const auto forEach = [&](auto change) {
    Arrange([&](Call& call) {
      // Hands over only open tasks whose progress can be worked out again from the player's state.
      // The same selection is used for clearing and for checking.
      for (const TaskInfo* task : OpenTasks(call))
        for (const IraiType type : {user_rank, friend_follow, affection_level_35, LoveOver, parent_task})
          if (task->type == type) change(task->unique_id, RenewState(call, *task));
    });
  };
  forEach([&](const std::string& id, TaskProgress& state) {
    // exchange returns the old state while putting in an empty one that keeps only its period.
    // What was reached is remembered for the comparison after the login.
    reached[id] = std::exchange(state, {.period = state.period}).progress;
    // A task at 0 would prove nothing, since forgetting it would go unnoticed.
    EXPECT_GT(reached[id], 0) << id;
  });
  Ask("game/login");
  forEach([&](const std::string& id, const TaskProgress& state) { EXPECT_EQ(state.progress, reached[id]) << id; });
}

TEST_F(DailyTest, ATaskIsNotOfferedAgainWhenTheClockGoesBackAndForth) {
  const std::string logIn = R"({"task_id":1,"no":1})";
  Ask("game/taskPresentReceive", logIn);
  // The steps add up to -1, 0, -8 and 0 days from the start, so the task is tried in an earlier
  // day, in an earlier week, and twice more on the original day.
  for (const int days : {-1, 1, -8, 8}) {
    Pass(TimeSpan::FromDays(days));
    Home();
    EXPECT_NE(StatusOf("game/taskPresentReceive", logIn), 0);
  }
  Arrange([](Call& call) {
    // Going back and forth must not count as new login days.
    EXPECT_EQ(StateOf(call, call.Master<IraiTable>().GetInfo("4#1")).progress, 1) << "of three login days";
    const Json weekly = TaskReply(call, call.Master<IraiTable>().GetInfo("2#1"));
    EXPECT_EQ(FromJson<DateTime>(weekly["achieved_end_time"]), DateTime(2027, 1, 11, 4)) << "a Monday";
  });
}

TEST_F(DailyTest, ANewPlayerCollectsOnlyTheBeginnersTasks) {
  Advance(IraiType::ikusei);
  // Tells whether the campaign pages link to the tasks and whether Home counts any open event
  // tasks. Both have to agree with what the player may collect.
  const auto leadsToEventTasks = [this] {
    const Json home = Home();
    const Json::ItemList& pages = home["campaign_page_titles"].Items()[0]["campaign_pages"].Items();
    const bool isListed =
        std::ranges::any_of(pages, [](const Json& page) { return page.Int("type") == int(Campaign::LinkId::Task); });
    return std::pair(isListed, home["user"].Int("unachieved_event_task_count") > 0);
  };
  server->TurnOnEvents("point");
  EXPECT_EQ(leadsToEventTasks(), std::pair(true, true));
  Arrange([](Call& call) { call.State<Profile>().new_user = 1; });
  EXPECT_EQ(leadsToEventTasks(), std::pair(false, false));
  // Task 1 has been finished above, but a new player is offered only the beginners' group 6.
  EXPECT_EQ(IdsIn(Ask("game/taskPresentReceive")["opened_task_ids"]), std::set{6});

  // With the beginners' tasks all collected, the login ends the player's time as a new one.
  Arrange([](Call& call) {
    for (const TaskInfo* task : OpenTasks(call))
      if (task->tab == IraiTab::beginner) RenewState(call, *task).status = TaskProgress::Received;
  });
  Ask("game/login");
  // An unfinished beginners' task must not turn the player into a new one again: task 1 stays
  // open.
  Arrange([](Call& call) { RenewState(call, call.Master<IraiTable>().GetInfo("6#5")) = {}; });  // as though it were new
  EXPECT_THAT(IdsIn(Ask("game/taskPresentReceive")["opened_task_ids"]), testing::Contains(1));
}

TEST_F(DailyTest, WhoHasCollectedOtherTasksIsNoNewPlayer) {
  Advance(IraiType::ikusei);
  // Collecting a task outside the beginners' group is what contradicts the flag set next; the
  // login then clears it.
  Ask("game/taskPresentReceive", R"({"task_id":1,"no":2})");
  Arrange([](Call& call) { call.State<Profile>().new_user = 1; });  // as earlier builds left it
  Ask("game/login");
  EXPECT_EQ(User()["data"].Int("new_user"), 0);
}

TEST_F(DailyTest, PresentsThatTogetherPassAMaximumAreTakenAsFarAsTheyFit) {
  constexpr ItemID key{16};
  int room = 0;
  Arrange([&](Call& call) {
    // An empty box also starts its ids over, so the four presents below get 1 to 4.
    call.State<PresentBox>() = {};
    room = RoomFor(call, {.type = RewardType::item, .id = int(key)});
    // With room for 10 these are 9, 2 and 1: the 9 fit, the 2 would make 11 and wait, and the 1
    // fills the last place. A present that doesn't fit must not stop those behind it.
    for (const int count : {room - 1, 2, 1}) SendPresent(call, RewardInfo{RewardType::item, int(key), count}, "鍵");
    // A letter without an item needs no room and is always opened.
    SendPresent(call, std::nullopt, "手紙");
  });
  const int before = Held(key);
  const Json reply = Ask("game/presentReceive");
  EXPECT_EQ(IdsIn(reply["opened_presents"]), (std::set{1, 3, 4}));
  EXPECT_EQ(IdsIn(reply["unopened_presents"]), std::set{2});
  EXPECT_NE(StatusOf("game/presentReceive", R"({"present_id":1})"), 0) << "a second time";
  // The second try of present 1 must have added nothing: the gain is exactly the room there was.
  EXPECT_EQ(Held(key), before + room);
}

TEST_F(DailyTest, APresentThatThisContentLacksWaitsForOneThatHasIt) {
  std::set<int> lacking;
  Arrange([&](Call& call) {
    call.State<PresentBox>() = {};
    // Goes one past the last known type, to stand for a kind of reward that is yet to come.
    for (int type = 1; type <= int(RewardType::special_voice) + 1; ++type) {
      if (RewardType(type) == RewardType::exp || RewardType(type) == RewardType::stamina_limit_up) continue;
      SendPresent(call, RewardInfo{RewardType(type), 99999, 1}, "来月のもの");
      // The box has just given this id to the present sent above.
      lacking.insert(call.State<PresentBox>().lastId);
    }
    // Presents of content that exists, as a counterpart. If one of these were not opened, its id
    // would be among the unopened ones and the exact comparison would fail.
    for (const RewardInfo& reward : {RewardInfo{RewardType::item, int(en), 1},
                                     {RewardType::exp, 0, 1},
                                     {RewardType::missionKyara, 1, 1},
                                     {RewardType::background, 4, 1},
                                     {RewardType::title, 2, 1},
                                     {RewardType::phonograph_voice, 101, 1},
                                     {RewardType::bgm, 2, 1},
                                     {RewardType::special_illust, 1, 1},
                                     {RewardType::special_voice, 101, 1}})
      SendPresent(call, reward, "今月のもの");
  });
  EXPECT_EQ(IdsIn(Ask("game/presentReceive")["unopened_presents"]), lacking);
}

TEST_F(DailyTest, ACardClosesDrawsOnlyOnceItCanBeReceived) {
  // One card is released later, the other isn't in the master data at all. Neither can be received
  // at first, so neither may block a draw.
  constexpr CardId coming{70}, missing{99999};
  StartChanged(":memory:", ReleaseCard70InFebruary);
  uid = server->AddPreparedPlayer("ハル", "phone");
  Arrange([&](Call& call) {
    for (const CardId card : {coming, missing})
      SendPresent(call, RewardInfo{RewardType::partnerKyara, int(card), 1}, "カード");
  });
  const auto draw = [this] { return StatusOf("game/gachaRoll", R"({"id":12})"); };
  EXPECT_EQ(draw(), 0);

  // The very moment at which the card is released.
  server->SetNow(DateTime(2027, 2, 1, 4));
  // The clock has jumped by weeks, so the presents are given an end that still lies ahead.
  Arrange([&](Call& call) {
    for (Present& present : call.State<PresentBox>().presents) present.end_time = call.now.AddDays(1);
  });
  EXPECT_EQ(draw(), CardIsInPresentBox);
  // Takes card 70 but must leave the missing one. That one goes on waiting without closing the
  // draws.
  Ask("game/presentReceive");
  EXPECT_EQ(draw(), 0);
}

TEST_F(DailyTest, AFullBoxLosesNothingThatWaits) {
  constexpr ItemID bread{101};
  constexpr int most = 999, surplus = 1200;
  // Arrange returns the reply that a client would get, here with the ids of the presents that were
  // removed.
  const Json sent = Arrange([&](Call& call) {
    call.State<PresentBox>() = {};
    SendPresent(call, std::nullopt, "手紙");
    // Once read, the letter is the one present that may be thrown away when the box overflows.
    call.State<PresentBox>().presents.back().received = true;
    SendPresent(call, RewardInfo{RewardType::background, 5, 1}, "背景");
    SendPresent(call, RewardInfo{RewardType::item, int(bread), 10}, "お見舞い");
    for (int day = 0; day < 2; ++day) SendPresent(call, RewardInfo{RewardType::item, int(freeStones), 5}, "毎日の特典");
    call.State<Items>().counts[bread] = most;
    // The hand is full, so each of these 1200 grants is sent to the box.
    for (int i = 0; i < surplus; ++i) call.Grant(bread, 1);
    // Leaves room for just one, so the small bread present can't be received whole.
    call.State<Items>().counts[bread] = most - 1;  // one was eaten
  });
  EXPECT_EQ(IdsIn(sent["deleted_present_ids"]), std::set{1}) << "the letter, which was read";
  // Gives the login of a new day the chance to gather the many single presents into a few.
  Pass(TimeSpan::FromDays(1));
  Ask("game/login");

  const std::vector<Present> waiting = State<PresentBox>().presents;
  EXPECT_THAT(TitlesOf({waiting}), testing::IsSupersetOf({"背景", "お見舞い"}));
  EXPECT_EQ(std::ranges::count(waiting, "毎日の特典", &Present::title), 2) << "what fits stays as it came";
  // Far fewer than the 1200 that were sent, which is only right if the sum below is still
  // complete.
  EXPECT_LT(waiting.size(), 20u);
  int count = 0;
  // Each present left has an item, because the only one without was the letter. The items' ids are
  // compared without their type.
  for (const Present& present : waiting)
    if (present.item->id == int(bread)) count += present.item->count;
  // The 10 that were sent as a present and the 1200 that overflowed make 1210.
  EXPECT_EQ(count, 10 + surplus);

  // There is room for 100 now, less than the gathered presents hold, so part of a present has to
  // be taken.
  Arrange([&](Call& call) { call.State<Items>().counts[bread] = most - 100; });
  Ask("game/presentReceive");
  EXPECT_GT(Held(bread), most - 100) << "some fits into a hand that isn't empty";
  EXPECT_TRUE(State<Collections>().backgrounds.contains(5));
}

TEST_F(DailyTest, ATitleComesWithTheCallThatEarnsIt) {
  // Title 7 comes with the thirtieth kind of card in the album.
  constexpr int kinds = 30;
  Arrange([](Call& call) {
    // Title counting has to be switched on before it can notice anything.
    call.State<TitleTallies>().isOff = false;
    for (const CardId id : ReleasedCards(call)) {
      // Fills the album up to exactly 30 kinds, or stops earlier if fewer cards are released.
      if (std::ssize(call.State<Cards>().album) == kinds) break;
      call.State<Cards>().album.emplace(id, call.now);
    }
    // Takes one kind out again, which leaves 29, and sends that card as a present. Receiving it is
    // then the step that earns the title.
    const CardId missing = call.State<Cards>().album.rbegin()->first;
    call.State<Cards>().album.erase(missing);
    SendPresent(call, RewardInfo{RewardType::partnerKyara, int(missing), 1}, "カード");
  });
  // A call that earns nothing must not bring the title, so it has to come with the next one.
  EXPECT_FALSE(Ask("game/scenarioFavorites").Has("!title"));
  EXPECT_EQ(Ask("game/presentReceive")["!title"].Write(), "[7]");
}

TEST_F(DailyTest, APresentIsInTheBoxWhenItIsAnnouncedAndSaysThatItHasExpired) {
  DateTime now;
  // Notes the time of the grant first, since the present's end is counted from it.
  const Json reply = Arrange([&](Call& call) { now = call.now, call.Grant({RewardType::title, 5, 1}); });
  ASSERT_TRUE(reply.Has("!title"));
  EXPECT_EQ(State<PresentBox>().presents.back().end_time, now.AddDays(60)) << "as the box says";
  // The present must already be in the reply that announces the title; otherwise at(0) throws.
  const std::string present = fmt::format(R"({{"present_id":{}}})", reply["sent_presents"].Items().at(0).Int("id"));
  // One day past the 60 that the box promises.
  Pass(TimeSpan::FromDays(61));
  // Asking for this present and asking for whatever there is must both say that it has expired.
  for (const std::string& body : {present, std::string("{}")})
    EXPECT_EQ(StatusOf("game/presentReceive", body), ItemExpired) << body;
}

class DailyBonusTest : public DailyTest {
 protected:
  // Runs once the base fixtures are constructed and have their player. A test that starts another
  // server has to do this again for its new player.
  DailyBonusTest() { Arrange(FindEndpoint("walk/startLoginBonuses")->rule); }
  // Moves the clock and visits Home as the client does. Without a bonus it returns an empty
  // object, so callers can ask Has directly.
  Json BonusAt(DateTime time) {
    server->SetNow(time);
    const Json reply = Home();
    return reply.Has("login_bonus") ? reply["login_bonus"] : Json::Object();
  }
};

TEST_F(DailyBonusTest, ADayPaysOnceHoweverTheClockMoves) {
  // A bare request, unlike the one that Home sends. It must not use up the bonus either: the next
  // line still finds day 1.
  EXPECT_FALSE(Ask("game/home").Has("login_bonus")) << "the present box asks so, and would drop it";
  const Json first = BonusAt(start)["daily"];
  EXPECT_EQ(first.Int("new_login_day"), 1);
  Arrange([&](Call& call) {
    const Json& today = first["reward_group_ids"].Items().at(1);  // between yesterday's and tomorrow's
    const auto& presents = call.State<PresentBox>().presents;
    const auto daily = std::ranges::find(presents, "デイリーログインボーナス", &Present::title);
    ASSERT_NE(daily, presents.end());
    EXPECT_EQ(daily->item->id, RewardsOf(call, RewardGroupId(today.Int())).at(0).id);
  });
  // The first visit has paid by now, so no present may be added until the next day begins.
  const size_t presents = State<PresentBox>().presents.size();
  // The same moment, the last minute before the day changes at 4:00, a day of the week before, and
  // the start once more.
  for (const DateTime time : {start, DateTime(2027, 1, 7, 3, 59), DateTime(2026, 12, 30), start})
    EXPECT_FALSE(BonusAt(time).Has("daily"));
  EXPECT_EQ(State<PresentBox>().presents.size(), presents);
  EXPECT_EQ(BonusAt(DateTime(2027, 1, 7, 4))["daily"].Int("new_login_day"), 2);
}

TEST_F(DailyBonusTest, AnEventsCalendarPaysTheGiftOfItsDateToWhoComesLate) {
  // The player comes a day after the others' start and is still given the calendar's own day 3,
  // not their first.
  const Json calendar = BonusAt(start.AddDays(1))["event"].Items().at(1);
  EXPECT_EQ(calendar.Int("current_event_day"), 3);
  Arrange([&](Call& call) {
    // Day 3 is at index 2, as the list begins with day 1.
    const RewardGroupId group{calendar["reward_group_ids"].Items().at(2).Int()};
    const int gift = RewardsOf(call, group).at(0).id;
    EXPECT_TRUE(std::ranges::any_of(call.State<PresentBox>().presents, [&](const Present& present) {
      return present.title == "イベントログインボーナス" && present.item->id == gift;
    }));
  });
}

TEST_F(DailyBonusTest, ADayPaysOnceAndIsToldAgainWhenItsReplyIsLost) {
  // The server handles the visit and pays, but takes its reply for lost, as if the client had
  // never seen it.
  server->AnswerBadly({.path = "game/home", .isLost = true});
  Home();
  const size_t presents = State<PresentBox>().presents.size();
  EXPECT_GT(presents, 0u);
  Ask("game/login");  // the client begins again at the title
  EXPECT_TRUE(BonusAt(start).Has("daily"));
  EXPECT_FALSE(BonusAt(start).Has("daily"));
  // Telling the bonus again must not pay it again.
  EXPECT_EQ(State<PresentBox>().presents.size(), presents);
}

TEST_F(DailyBonusTest, WhatNobodyHasSeenJoinsTheNextDaysBonuses) {
  for (const int day : {15, 16}) {
    // Sets the number of days already counted, so that the coming visit is number 15 or 16.
    Arrange([&](Call& call) { call.Edit("login_bonus/days", day - 1); });
    // Only the first of the two replies is lost, so the bonus of day 15 is never shown.
    server->AnswerBadly({.path = "game/home", .isLost = day == 15});
    const Json bonus = BonusAt(start.AddDays(day));
    Ask("game/login");
    if (day == 15) continue;
    EXPECT_EQ(bonus["daily"].Int("new_login_day"), 16);
    // Story 301 is left over from the lost visit and comes before the one of day 16.
    EXPECT_EQ(bonus["login_story_ids"].Write(), "[301,302]");
  }
}

TEST_F(DailyBonusTest, ALoginStoryWaitsForItsPeriod) {
  Arrange([&](Call& call) { call.Edit("login_bonus/days", 14); });  // the next is the story's day for latecomers
  // On the last day before its period the story is held back. It must not be dropped: the next
  // visit still brings it.
  EXPECT_FALSE(BonusAt(DateTime(2026, 2, 28, 12)).Has("login_story_ids"));
  EXPECT_EQ(BonusAt(DateTime(2026, 3, 1, 12))["login_story_ids"].Write(), "[301]");
}

TEST_F(DailyBonusTest, APlayerSeesOneBonusBesideTheDailyAndGetsThemAll) {
  // Limits what a visit shows to one bonus beside the daily one. What is paid must not depend on
  // this.
  Arrange([](Call& call) { call.Edit("login_bonus/showsAll", false); });
  const DateTime selection(2027, 1, 13, 12);
  const Json first = BonusAt(selection), second = BonusAt(selection.AddDays(1));
  // Two members are the daily bonus and one other. The welcome, which isn't shown on the first
  // day, follows on the second.
  EXPECT_EQ(first.Members().size(), 2u);
  EXPECT_TRUE(first.Has("start_dash"));
  EXPECT_EQ(second.Members().size(), 2u);
  EXPECT_TRUE(second.Has("welcome"));
  // The event's present is in the box too, although neither visit has shown it.
  EXPECT_THAT(TitlesOf(State<PresentBox>()),
              testing::IsSupersetOf(
                  {"ようこそログインボーナス", "スタートダッシュログインボーナス", "イベントログインボーナス"}));
}

// A greeting comes every month, also in those before its card's release.
TEST_F(DailyBonusTest, AGreetingWaitsForTheCardOfWhoSpeaks) {
  constexpr size_t greetings = 334, cardColumn = 4;
  StartChanged(":memory:", [](Sheets& sheets) {
    ReleaseCard70InFebruary(sheets);
    // Lets each greeting be spoken by the character of card 70, which can't be had before
    // February.
    for (Z8MasterData::Row& greeting : sheets.at(greetings)) greeting.at(cardColumn) = "70";
  });
  uid = server->AddPreparedPlayer("ハル", "phone");
  // The fixture has started the bonuses only for the player of the server that was replaced above.
  Arrange(FindEndpoint("walk/startLoginBonuses")->rule);
  EXPECT_TRUE(BonusAt(start).Has("daily"));
  // January's greeting is left out altogether; the one of February comes, since the card is
  // released by then.
  EXPECT_FALSE(BonusAt(DateTime(2027, 1, 16, 12)).Has("voice"));
  EXPECT_TRUE(BonusAt(DateTime(2027, 2, 6, 12)).Has("voice"));
}

TEST_F(DailyBonusTest, ANewcomersFirstDayOpensNoWindowAtHome) {
  // Makes the first day as crowded as it can be: it is the player's birthday as well, and one
  // finished training is enough to earn a title.
  Arrange([&](Call& call) {
    call.Edit("login_bonus/isFirstDay", true);
    Profile& profile = call.State<Profile>();
    profile.birth_month = start.Month();
    profile.birth_day = start.Day();
    call.State<TitleTallies>() = {.counts = {{IraiType::ikusei, 1}}};
  });
  // Tells in this order whether Home shows the birthday, a title and a headline about an event.
  const auto windows = [&](DateTime time) {
    server->SetNow(time);
    Ask("game/login");  // it tells no title: Home would count that as seen
    const Json home = Home();
    const bool hasHeadline = std::ranges::any_of(
        home["news"].Items(), [](const Json& article) { return article.Int("tag_code") == int(NewsTag::Event); });
    return std::tuple(home.Has("login_bonus") && home["login_bonus"].Has("birthday"), home.Has("!title"), hasHeadline);
  };
  const DateTime next = start.AddDays(1);
  EXPECT_EQ(windows(start), std::tuple(false, false, false));
  // The birthday is paid on its day all the same; only its window waits.
  EXPECT_THAT(TitlesOf(State<PresentBox>()), testing::Contains("誕生日ログインボーナス"));
  // A second start on the same day still counts as the first day, so nothing may slip through.
  EXPECT_EQ(windows(start), std::tuple(false, false, false));
  EXPECT_EQ(windows(next), std::tuple(true, true, true));
}

TEST_F(DailyBonusTest, LinksToNewsLeadToListedOnes) {
  Arrange([](Call& call) { call.Edit("login_bonus/isFirstDay", true); });
  for (const int day : {0, 1}) {
    server->SetNow(start.AddDays(day));
    const Json home = Home();
    // Gathers the ids of the listed news and those that banners, campaign pages and the shop's
    // banner lead to. Each link must find its article.
    std::set<int> listed, linked;
    for (const Json& article : home["news"].Items()) listed.insert(article.Int("id"));
    for (const Json& banner : home["home_banners"].Items())
      if (banner.Int("link_type") == int(HomeBannerLink::Oshirase)) linked.insert(std::stoi(banner.String("link_id")));
    for (const Json& page : home["campaign_page_titles"].Items()[0]["campaign_pages"].Items())
      if (page.Int("type") == int(Campaign::LinkId::News)) linked.insert(std::stoi(page.String("value")));
    Arrange([&](Call& call) {
      // value() throws if the shop's banner has no news, which would fail the test as well.
      linked.insert(call.Master<DedoIdBannerTable>().GetInfo(DedoIdWindowType::ManaShopTop)->NewsId.value());
    });
    EXPECT_THAT(listed, testing::IsSupersetOf(linked)) << "day " << day;
  }
}

// Here it leads to the event shop (0), whose next sale is planned already.
TEST_F(DailyBonusTest, ACampaignPageEndsWithTheSaleInItsShop) {
  // Numbers of the sheets and of their columns. The rows are plain lists of cells, so a sheet with
  // another layout needs other numbers here.
  constexpr size_t pages = 337, option = 2, sets = 46, startTime = 10, endTime = 11, shop = 13;
  StartChanged(":memory:", [](Sheets& sheets) {
    for (Z8MasterData::Row& page : sheets.at(pages))
      if (page.at(0) == "19") page.at(option) = "0";
    for (Z8MasterData::Row& set : sheets.at(sets)) {
      if (set.at(shop) != "0") continue;
      // Set 60 is made the sale of 1 to 10 January; the shop's other sets become the next one,
      // from 20 January to 10 February.
      const bool isNext = set.at(0) != "60";
      set.at(startTime) = isNext ? "2027/1/20 4:00:00" : "2027/1/1 4:00:00";
      set.at(endTime) = isNext ? "2027/2/10 3:59:59" : "2027/1/10 3:59:59";
    }
  });
  uid = server->AddPreparedPlayer("ハル", "phone");
  // Returns an empty text if the page isn't there, which equals none of the expected times.
  const auto endOn = [this](int day) -> std::string {
    server->SetNow(DateTime(2027, 1, day, 12));
    const Json home = Home();
    for (const Json& page : home["campaign_page_titles"].Items()[0]["campaign_pages"].Items())
      if (page.Int("type") == int(Campaign::LinkId::ItemShop)) return page.String("end_time");
    return "";
  };
  EXPECT_EQ(endOn(6), "2027-01-10 03:59:59");
  EXPECT_EQ(endOn(15), "2027-01-10 03:59:59") << "it stays until the month ends";
  // In the second sale the end of the month comes first, as the sale itself goes on until 10
  // February.
  EXPECT_EQ(endOn(25), "2027-02-01 03:59:59");
}

TEST_F(DailyBonusTest, WhoWasAwayForTwoWeeksIsWelcomedBack) {
  BonusAt(start);
  // A gap of 14 days leaves 13 whole days without a visit, which is too few; a gap of 15 leaves
  // the 14 that count.
  const DateTime second = start.AddDays(14), third = second.AddDays(15);
  EXPECT_FALSE(BonusAt(second).Has("comeback"));
  EXPECT_TRUE(BonusAt(third).Has("comeback"));
}

TEST_F(DailyBonusTest, ABirthdayIsCelebratedWhateverElseTheDayBrings) {
  // With one bonus a visit and a story due on the same day, the birthday has to assert itself
  // against both.
  Arrange([&](Call& call) {
    call.Edit("login_bonus/showsAll", false);
    call.Edit("login_bonus/days", 14);  // the next brings a story
    call.State<Profile>().birth_month = start.Month();
    call.State<Profile>().birth_day = start.Day();
  });
  const auto gifts = [this] {
    return std::ranges::count(State<PresentBox>().presents, "誕生日ログインボーナス", &Present::title);
  };
  // The gifts are paid by this visit, but nobody sees the birthday's window.
  server->AnswerBadly({.path = "game/home", .isLost = true});
  Home();
  const auto sent = gifts();
  EXPECT_GT(sent, 0);
  Ask("game/login");
  const Json next = BonusAt(start.AddDays(1));
  EXPECT_TRUE(next.Has("birthday")) << "nobody has seen it on its day";
  EXPECT_TRUE(next.Has("login_story_ids"));
  EXPECT_FALSE(BonusAt(start.AddDays(2)).Has("birthday"));
  // The belated window must not send the gifts a second time.
  EXPECT_EQ(gifts(), sent);
}

TEST_F(DailyBonusTest, ABirthdaysGreetingWaitsForAWeek) {
  Arrange([&](Call& call) {
    call.State<Profile>().birth_month = start.Month();
    call.State<Profile>().birth_day = start.Day();
  });
  for (const int day : {0, 6, 7}) {
    server->SetNow(start.AddDays(day));
    Ask("game/login");
    // Lost each time, so the greeting stays unseen. The test can still read the reply that the
    // server takes for lost.
    server->AnswerBadly({.path = "game/home", .isLost = true});
    // It is repeated up to the sixth day after the birthday and given up on the seventh.
    EXPECT_EQ(Home()["login_bonus"].Has("birthday"), day < 7) << day;
  }
}

TEST_F(DailyBonusTest, ABirthdayPaysOnceAYear) {
  const auto setBirthday = [&](int month, int day) {
    Arrange([=](Call& call) { call.State<Profile>().birth_month = month, call.State<Profile>().birth_day = day; });
  };
  // In a year without 29 February the birthday is kept on 1 March, not on the day before.
  setBirthday(2, 29);
  EXPECT_FALSE(BonusAt(DateTime(2027, 2, 28, 12)).Has("birthday"));
  EXPECT_TRUE(BonusAt(DateTime(2027, 3, 1, 12)).Has("birthday"));
  setBirthday(12, 31);
  // This year's has been paid in March, and moving the date must not bring another.
  EXPECT_FALSE(BonusAt(DateTime(2027, 12, 31, 12)).Has("birthday"));
  // This is the birthday of 31 December 2028, two days late and across the turn of the year.
  EXPECT_TRUE(BonusAt(DateTime(2029, 1, 2, 12)).Has("birthday")) << "a little late";
}

// What the first days offer, with times counted in hours from the player's start.
class LateComerTest : public DailyTest {
 protected:
  // Counts the tasks, draws and goods that have no dates of their own.
  std::string LastingOffers(const Json& home) {
    int tasks = 0, draws = 0, goods = 0;
    Arrange([&](Call& call) {
      for (const Json& task : home["user"]["tasks"].Items()) {
        const std::string id = fmt::format("{}#{}", task.Int("task_id"), task.Int("no"));
        // A task without an end has DateTime::Max, whereas draws and goods without dates have
        // DateTime::Min for both start and end.
        tasks += call.Master<IraiTable>().GetInfo(id).finish == DateTime::Max;
      }
      for (const auto& [id, buttons] : home["gachas"].Members()) {
        // The ids of the draws are the names of the members, hence text.
        const auto& draw = call.Master<GachaData::GachaTable>(GachaId(std::stoi(id)));
        draws += draw.start_date == DateTime::Min && draw.end_date == DateTime::Min;
      }
      for (const Json& offer : home["user"]["item_shop"].Items()) {
        const auto& set = call.Master<ItemShopTable>().GetSingleSet(ItemShopSetId(offer.Int("shop_item_id")));
        goods += set.startTime == DateTime::Min && set.endTime == DateTime::Min;
      }
    });
    return fmt::format("{} tasks, {} draws, {} goods", tasks, draws, goods);
  }

  // Puts a new player on the same server at the given time and notes what is offered on the first
  // 20 days. Dates are turned into hours from that time, so that starts years apart can be
  // compared.
  std::set<std::string> FirstDays(DateTime first) {
    server->SetNow(first);
    uid = server->AddPreparedPlayer("ハル", "phone");
    Arrange(FindEndpoint("walk/startLoginBonuses")->rule);
    const auto hoursTo = [&](const Json& time) { return int((FromJson<DateTime>(time) - first).TotalHours()); };
    std::set<std::string> offered;
    for (int day = 1; day <= 20; ++day, Pass(TimeSpan::FromDays(1))) {
      const Json home = Home(), voices = Ask("game/voiceCpInfo");
      // The day is part of the text, so the same offer on another day counts as a different one.
      const auto add = [&](const std::string& offer) { offered.insert(fmt::format("day {}: {}", day, offer)); };
      add(LastingOffers(home));
      add(fmt::format("{} news, {} titles, {} banners", home["news"].Items().size(),
                      home["campaign_page_titles"].Items().size(), home["home_banners"].Items().size()));
      if (home["login_bonus"].Has("login_story_ids"))
        for (const Json& story : home["login_bonus"]["login_story_ids"].Items()) add("story " + story.Write());
      // Only campaigns from the welcome kind onward are noted; those before it in the enumeration
      // are passed over.
      for (const Json& campaign : home["campaigns"].Items())
        if (campaign.Int("campaign_type") >= int(CampaignType::WelcomeCampaign))
          add(fmt::format("campaign {} until {}", campaign.Int("id"), hoursTo(campaign["date1"])));
      add(fmt::format("last phase at {}", hoursTo(voices["phase_start_times"]["3"])));
    }
    return offered;
  }
};

TEST_F(LateComerTest, MeetsTheSameOffersAndStoriesYearsLater) {
  const std::set<std::string> early = FirstDays(start), late = FirstDays(DateTime(2030, 8, 27, 12));
  // Makes sure that the comparison below has something to compare. 8751 hours are 364 days and 15
  // hours, almost a year.
  for (const char* offer : {"story 301", "story 302", "story 501", "campaign 1 until 8751"})
    EXPECT_THAT(early, testing::Contains(testing::HasSubstr(offer)));
  // Catches counts of nothing: a line such as "day 3: 5 news, 0 titles, 2 banners" would fail.
  EXPECT_THAT(early, testing::Each(testing::Not(testing::HasSubstr(" 0 "))));
  EXPECT_THAT(late, testing::IsSupersetOf(early)) << "only stories that are still planned may be new";
}

TEST_F(DailyTest, SeededPlayersGoOnLoggingIn) {
  // Without logins of their own, the seeded players would be about 60 days away by now.
  Pass(TimeSpan::FromDays(60));
  const Json lenders = Ask("game/trainingFriendList");
  std::set<int> daysAway;
  for (const Json& other : lenders["result"].Items()) daysAway.insert(other.Int("last_login_day"));
  // A set is sorted and has no repeats, so these must be exactly the values that occur.
  EXPECT_THAT(daysAway, testing::ElementsAre(1, 2, 3, 4));
}

TEST_F(DailyTest, OthersAreFoundAsTheyAllowAndFollowedOnce) {
  const auto update = [&](const char* follow) {
    return Ask("game/followUpdate",
               fmt::format(R"({{"follow":[{}],"remove":[],"searchable_id":true,"searchable_nickname":true}})", follow));
  };
  // The id that is given twice is followed once, and the unknown "7" is reported instead of
  // failing the call.
  EXPECT_EQ(update(R"("100000003","100000003","7")")["account_deleted_users"].Write(), R"(["7"])");
  EXPECT_EQ(User()["friends"].Items().size(), 1u);
  const Json suggested = Ask("game/userSuggest");
  // Whoever is followed already must not be suggested.
  for (const Json& other : suggested["result"].Items()) EXPECT_NE(other.String("friend_id"), "100000003");

  // Forbids only the search by name; the search by id has to go on finding them.
  Arrange([](Call& call) {
    for (Player* other : call.Others()) other->State<Profile>().searchable_nickname = false;
  });
  EXPECT_TRUE(Ask("game/userSearch", R"({"player_name":"ソラ"})")["result"].Items().empty());
  EXPECT_EQ(Ask("game/userSearch", R"({"friend_id":"100000003"})")["result"].Items().size(), 1u);
}

TEST_F(DailyTest, AFriendIsFoundAmongManyPlayers) {
  const auto addLender = [&](const char* name) {
    std::string id;
    // Arranges for the player just added, not for the one who makes the test's requests. The lent
    // card is what puts them among the lenders.
    server->Arrange(server->AddPreparedPlayer(name, "another"), [&](Call& call) {
      id = call.State<Profile>().friend_id;
      call.State<Parties>().lend_card_id = AddCard(call, CardId(1)).row_id;
    });
    return id;
  };
  constexpr int mostFollowed = 50;
  const std::string friendId = addLender("みつき");
  std::vector<std::string> others;
  // As many strangers as one can follow, both to crowd the list of lenders and to fill the list of
  // friends further down.
  for (int i = 0; i < mostFollowed; ++i) others.push_back(addLender("だれか"));

  const auto isIn = [&](const Json& list) {
    return std::ranges::any_of(list.Items(), [&](const Json& one) { return one.String("friend_id") == friendId; });
  };
  // Part of the name is enough to find the player.
  EXPECT_TRUE(isIn(Ask("game/userSearch", R"({"player_name":"つき"})")["result"]));
  EXPECT_TRUE(isIn(Ask("game/userSearch", fmt::format(R"({{"friend_id":"{}"}})", friendId))["result"]));
  EXPECT_FALSE(isIn(Ask("game/trainingFriendList")["result"])) << "only some strangers lend their cards";
  const auto follow = [&](const std::vector<std::string>& ids, const std::vector<std::string>& removed = {}) {
    return Ask(
        "game/followUpdate",
        Json::Object({{"follow", ids}, {"remove", removed}, {"searchable_id", true}, {"searchable_nickname", true}})
            .Write());
  };
  follow({friendId});
  EXPECT_TRUE(isIn(User()["friends"]));
  // Following brings the friend into the list that had no place for them before.
  EXPECT_TRUE(isIn(Ask("game/trainingFriendList")["result"]));
  Arrange([&](Call& call) {
    // Borrowing from someone who is followed brings twice the points.
    EXPECT_EQ(DrawPointsForBorrowing(call, friendId), 20);
    EXPECT_EQ(DrawPointsForBorrowing(call, others.back()), 10);
  });
  // The friend has one of the 50 places already, so 49 of the 50 others fit and the last one
  // fails.
  EXPECT_EQ(follow(others)["failed_users"].Write(), Json(Json::ItemList{others.back()}).Write());
  // Removals have to be counted before the additions of the same call.
  EXPECT_FALSE(follow({others.back()}, {friendId}).Has("failed_users")) << "who leaves a full list makes room";
}

}  // namespace
