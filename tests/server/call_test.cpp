// What every endpoint stands on: state, paying, granting, the clock, tasks, notices, repeats, other players.
#include "data/items/item_tables.h"
#include "data/master/global_info.h"
#include "data/player/rank_table.h"
#include "server/base/players.h"
#include "server/base/unknown_members.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/tasks/tasks.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

struct Slot {
  int no = 0;
  DateTime end;
  MemberList<&Slot::no, &Slot::end> members;
};
// A state made for these tests. It has a nested struct, a map with number keys, a list and an
// optional, so that reading, writing and the handling of unknown members are tried on each kind.
struct Workshop {
  static constexpr auto savedAs = "workshop";
  Slot first;
  bool isOpen = false;
  std::map<ItemID, std::vector<Slot>> slots;
  std::optional<std::string> name;  // formerly called "title"
  MemberList<&Workshop::first, &Workshop::isOpen, &Workshop::slots, &Workshop::name> members;

  // Works on the saved JSON before the members are read. {"title":"星"} becomes {"name":"星"}, but a
  // "name" that is already there wins. Take also has to remove the old member: left in place, it
  // would be an unknown one, which is either refused or kept in the save.
  static Json Renew(Json saved) {
    const Json title = Take(saved, "title");
    if (!title.IsNull() && !saved.Has("name")) saved.Set("name", title);
    return saved;
  }
};

// The text has the members in the order of MemberList, so writing gives back exactly what was
// read. An unset DateTime is written as null. The bad inputs are an unknown member, a number for a
// bool, a key that is no number, and a number for a struct.
TEST(ToJson, WritesAndReadsEveryMemberByItsName) {
  const std::string text = R"({"first":{"no":2,"end":"2027-01-06 12:00:00"},"isOpen":true,)"
                           R"("slots":{"4":[{"no":1,"end":null}]},"name":"星"})";
  const Workshop workshop = FromJson<Workshop>(Json::Parse(text).value());
  EXPECT_EQ(workshop.first.end, DateTime(2027, 1, 6, 12));
  EXPECT_EQ(ToJson(workshop).Write(), text);
  for (const char* bad : {R"({"first":{"gone":1}})", R"({"isOpen":1})", R"({"slots":{"x":[]}})", R"({"first":3})"})
    EXPECT_THROW(FromJson<Workshop>(Json::Parse(bad).value()), JsonError) << bad;
}

// The counter rises once for each real run, so "paid" shows whether a request was carried out or
// answered with a kept reply. The failure comes last on purpose: by then both the items and the
// counter have changed and have to be undone.
void PayAndCount(Call& call) {
  call.Pay(en, 10);
  call.Reply("paid", ++call.State<Workshop>().first.no);
  Require(!call.body.Bool("fails", false), "told to");
}
const Endpoint pay("test/pay", By::Player, PayAndCount);
const Endpoint cheat("walk/cheat", By::Walk, PayAndCount);
// The same handler as test/pay, but a repeat gets the same reply even after the first one has
// arrived and other requests have followed.
const Endpoint report("test/report", By::Player, PayAndCount, Repeat::SameReply);
// Grants exactly the experience that is missing, so one call raises the rank by one. "spot" marks
// the reply, so that the tests on lost replies can see whether its contents are told again.
const Endpoint rise("test/rise", By::Player, [](Call& call) {  // to the next rank
  const Params& player = call.State<Params>();
  const int exp = call.Master<RankTable>().GetInfoByRank(player.rank + 1).sum_exp - player.rankExp;
  call.ReplyAdd("spot", 1);
  call.Grant({.type = RewardType::exp, .count = exp});
});

using CallTest = ServerTest;

TEST_F(CallTest, HappensWholeOrNotAtAll) {
  const int before = State<Items>().Count(en);
  EXPECT_EQ(StatusOf("test/pay", R"({"fails":true})"), Failed);
  EXPECT_EQ(State<Items>().Count(en), before);
  // 1 rather than 2: the failed request's step of the counter was undone along with its payment.
  EXPECT_EQ(Ask("test/pay").Int("paid"), 1);
  EXPECT_EQ(State<Items>().Count(en), before - 10);
  // Endpoints register themselves by name when constructed, and a second one of the same name is
  // an error.
  EXPECT_THROW(Endpoint("test/pay", By::Player, PayAndCount), std::logic_error);
  // A By::Walk endpoint is registered like the others, yet a request from a client finds nothing
  // at its path.
  EXPECT_EQ(server->Answer({"walk/cheat", {{"x-did", "phone"}, {"x-uid", uid}}, "{}"}).httpStatus, 404);
}

// A save that lacks members is read with their defaults. One with a member that this build doesn't
// know is refused, as long as allowsUnknownMembers is off.
TEST_F(CallTest, AStateOfAnotherBuildIsReadOrRefused) {
  struct Older {
    Slot first;
    MemberList<&Older::first> members;
  };
  struct Newer {
    int gone = 0;
    MemberList<&Newer::gone> members;
  };
  const auto read = [](const Json& saved) {
    return Player("", "", Json::Object({{"workshop", saved}})).State<Workshop>().first.no;
  };
  EXPECT_EQ(read(ToJson(Older{{.no = 3}})), 3);
  EXPECT_THROW(read(ToJson(Newer{})), Refusal);
}

// The flag is global, so the destructor has to turn it off again. Otherwise later tests that
// expect unknown members to be refused would fail, depending on their order.
struct OtherBuildsTest : ServerTest {
  OtherBuildsTest() { allowsUnknownMembers = true; }
  ~OtherBuildsTest() override { allowsUnknownMembers = false; }
  void Save(const std::string& state) {
    Arrange([&](Call& call) { call.Edit("workshop", Json::Parse(state).value()); });
  }
  std::string Saved() {
    std::string saved;
    Arrange([&](Call& call) { saved = call.player.Saved()["workshop"].Write(); });
    return saved;
  }
};

// Unknown members belong to the struct that they were read into, not to its position in the JSON.
// They move with it inside a list, and go when it is erased or replaced.
TEST_F(OtherBuildsTest, WhatANewerOneHasSavedSharesTheFateOfItsStructs) {
  // A whole state that no struct here stands for. It has to survive as well, which the last line
  // checks.
  Arrange([](Call& call) { call.Edit("airship", 7); });
  Save(R"({"luck":[1,{"a":2.5}],"first":{"colour":"red","no":2},"name":null,)"
       R"("slots":{"4":[{"no":1,"oil":1},{"no":2,"oil":2}],"5":[{"no":3,"oil":3}]}})");
  Arrange([](Call& call) {
    Workshop& workshop = call.State<Workshop>();
    ++workshop.first.no;
    std::vector<Slot>& slots = workshop.slots[ItemID(4)];
    // Slot 1 goes and slot 7 takes its index. If unknown members were matched by index, slot 7
    // would inherit "oil":1; as it is, it has none, while slot 2 keeps its own.
    slots.erase(slots.begin());
    slots.insert(slots.begin(), Slot{.no = 7});
    workshop.slots.erase(ItemID(5));
  });
  // Known members come first, in the order of MemberList, and the unknown ones after them. "name"
  // was saved as null and is written so again.
  const std::string kept = R"({"first":{"no":3,"end":null,"colour":"red"},"isOpen":false,)"
                           R"("slots":{"4":[{"no":7,"end":null},{"no":2,"end":null,"oil":2}]},"name":null,)"
                           R"("luck":[1,{"a":2.5}]})";
  EXPECT_EQ(Saved(), kept);
  // Assigning a new Slot also replaces the unknown members that the old one carried, so "colour"
  // disappears while "luck" and "oil" stay.
  Arrange([](Call& call) { call.State<Workshop>().first = {.no = 4}; });  // begins anew
  EXPECT_EQ(Saved(), Strings::Replace(kept, R"("no":3,"end":null,"colour":"red")", R"("no":4,"end":null)"));
  EXPECT_EQ(Arrange([](Call& call) { call.Reply("saved", call.player.Saved()); })["saved"].Int("airship"), 7);
}

// Keeping unknown members is meant for saves. A struct read from a request can be put into the
// state as it is, and "junk" must not get into the save that way, even while the flag is on.
TEST_F(OtherBuildsTest, ARequestAddsNoMembers) {
  const Json body = Json::Parse(R"({"slot":{"no":5,"junk":"much"}})").value();
  server->Arrange(uid, [](Call& call) { call.State<Workshop>().first = call.Body<Slot>("slot"); }, body);
  EXPECT_EQ(Json::Parse(Saved()).value()["first"].Write(), R"({"no":5,"end":null})");
}

// After the first save by this build "title" is gone from the JSON. If an older build then adds it
// again, "name" is still there and Renew ignores the other.
TEST_F(OtherBuildsTest, ARenamedMemberIsTheNewersOnceItHasSaved) {
  Save(R"({"title":"星"})");
  EXPECT_EQ(State<Workshop>().name, "星");
  Arrange([](Call& call) { call.State<Workshop>().name = "月"; });
  EXPECT_FALSE(Json::Parse(Saved()).value().Has("title"));
  Save(R"({"name":"月","title":""})");  // as the older build leaves it
  EXPECT_EQ(State<Workshop>().name, "月");
}

TEST_F(CallTest, ARepeatIsNotPaidTwice) {
  // The server carries the request out and only the reply is lost. The same request is then taken
  // for a retry and gets the kept reply, with 1. Once that has arrived, the same body counts as a
  // new wish and pays again.
  server->AnswerBadly({.isLost = true});
  Try("test/pay");
  EXPECT_EQ(Ask("test/pay").Int("paid"), 1) << "the retry";
  EXPECT_EQ(Ask("test/pay").Int("paid"), 2) << "the player wants another";

  EXPECT_EQ(Ask("test/report").Int("paid"), 3);
  Home();
  EXPECT_EQ(Ask("test/report").Int("paid"), 3);
  // Until it is forgotten the reply stays at 3, even with Home in between. Only then does the
  // handler run again.
  Arrange([](Call& call) { call.ForgetReply("test/report"); });
  EXPECT_EQ(Ask("test/report").Int("paid"), 4);
}

// Kept replies are limited in number. Strangers here use the player's uid with other device names,
// and their flood may push out each other's replies but not the one that the player still waits
// for.
TEST_F(CallTest, ALostReplyWaitsForItsPlayerHoweverMuchStrangersAsk) {
  server->AnswerBadly({.isLost = true});
  Try("test/pay");
  const auto strangers = [&](int number) { return RequestId{uid, fmt::format("device {}", number), "game/title 1"}; };
  constexpr int most = 10'000;
  Arrange([&](Call& call) {
    // The loop keeps 10'001 replies, one more than the limit. So the oldest, number 0, has to go,
    // and number 1 is the oldest that stays.
    for (int i = 0; i <= most; ++i) call.players.KeepReply(strangers(i), Json::Object(), call.now);
    EXPECT_FALSE(call.players.FindReply(strangers(0))) << "or they would fill the file";
    EXPECT_TRUE(call.players.FindReply(strangers(1)));
  });
  EXPECT_EQ(Ask("test/pay").Int("paid"), 1) << "the retry";
}

// Old replies are dropped when another is kept, judged by the time given with that one. On day 30
// the first is still there. On day 31 it is 31 days old and goes, while the second, at 30 days,
// stays.
TEST_F(CallTest, RepliesAreKeptForAMonth) {
  Arrange([&](Call& call) {
    const auto keep = [&](const char* key, int day) {
      call.players.KeepReply({uid, key, key}, Json::Object(), start.AddDays(day));
    };
    const auto isKept = [&](const char* key) { return call.players.FindReply({uid, key, key}).has_value(); };
    keep("first", 0);
    keep("second", 1);
    keep("third", 30);
    EXPECT_TRUE(isKept("first"));
    keep("fourth", 31);
    EXPECT_EQ(std::pair(isKept("first"), isKept("second")), std::pair(false, true));
  });
}

// The player leaves behind one reply for each of 41 days, more than the month that replies last.
// Two are kept after the deletion because keeping one is also the moment at which old ones are
// dropped: the second call must not take away the first, which is of the same day.
TEST_F(CallTest, RepliesAreKeptAfterAPlayerOfManyDaysHasGone) {
  Arrange([&](Call& call) {
    const auto keep = [&](const std::string& key, int day) {
      call.players.KeepReply({uid, key, key}, Json::Object(), start.AddDays(day));
    };
    for (int day = 0; day <= 40; ++day) keep(fmt::format("day {}", day), day);
    call.players.Delete(uid);
    keep("first", 40);
    keep("second", 40);
    EXPECT_TRUE(call.players.FindReply({uid, "first", "first"}));
  });
}

// With 5 free and 10 paid stones, a price in paid stones can't be met with free ones, so 11 fails.
// A price in free stones may use both, so 16 fails against 15 in all. A price of 8 takes the 5
// free ones and 3 paid, leaving 0 and 7.
TEST_F(CallTest, PaysFreeStonesFirst) {
  Arrange([](Call& call) { call.State<Items>().counts = {{freeStones, 5}, {paidStones, 10}}; });
  EXPECT_THROW(Arrange([](Call& call) { call.Pay(paidStones, 11); }), std::runtime_error);
  EXPECT_THROW(Arrange([](Call& call) { call.Pay(freeStones, 16); }), std::runtime_error);
  // A negative price would otherwise add stones.
  EXPECT_THROW(Arrange([](Call& call) { call.Pay(freeStones, -1); }), std::runtime_error);
  EXPECT_EQ(Arrange([](Call& call) { call.Pay(freeStones, 8); })["items"].Write(), R"({"2":0,"3":7})");
}

TEST_F(CallTest, WhatPassesAMaximumGoesToThePresentBox) {
  const size_t cards = State<Cards>().owned.size(), presents = State<PresentBox>().presents.size();
  const Json reply = Arrange([&](Call& call) {
    // Room for 3 of the 10 items and for 1 of the 3 cards. The other 7 and 2 become two presents,
    // each with its own count.
    call.State<Items>().counts[en] = call.Master<ItemTable>(en).max_num - 3;
    call.State<Params>().maxCards = int(cards) + 1;
    call.Grant(en, 10);
    call.Grant({.type = RewardType::partnerKyara, .id = int(ReleasedCards(call)[0]), .count = 3});
  });
  EXPECT_EQ(reply["received_items"].Items()[0].Int("count"), 3);
  EXPECT_EQ(reply["character_cards"]["cards"].Items().size(), 1u);
  EXPECT_EQ(reply["item_max_presents"].Items()[0]["item"].Int("count"), 7);
  EXPECT_EQ(reply["item_max_presents"].Items()[1]["item"].Int("count"), 2);
  EXPECT_EQ(reply["warning_code"].Write(), "[200006]");
  EXPECT_EQ(State<PresentBox>().presents.size(), presents + 2);

  // Everything from the first day has run out by now. The flag tells the client, and what is left
  // must have been sent after day 60.
  Pass(TimeSpan::FromDays(61));
  EXPECT_TRUE(User().Has("present_expire_flag"));
  for (const Present& present : State<PresentBox>().presents) EXPECT_GT(present.post_time, start.AddDays(60));
}

// usualTp and usualCards remember what the sheet gave newcomers when the player was last compared
// with it. Lowering the first by 10 looks like a sheet that has risen by 10, so the full TP grows
// by 10. Raising the second looks like a sheet that has fallen, and maxCards stays as it was.
TEST_F(CallTest, EverybodyGetsWhatNewcomersBeginWithMore) {
  const Params before = State<Params>();
  Arrange([](Call& call) {
    Params& params = call.State<Params>();
    params.usualTp -= 10;
    params.usualCards += 10;  // the sheet has less now: nobody loses it
  });
  User();
  EXPECT_EQ(State<Params>().tp.full, before.tp.full + 10);
  EXPECT_EQ(State<Params>().maxCards, before.maxCards);
}

TEST_F(CallTest, TpComesBackByTheClockAndWithARank) {
  int minutes = 0, full = 0;
  Arrange([&](Call& call) {
    minutes = call.Master<GlobalInfo>().recovery_time_tp;
    full = RenewParams(call).tp.full;
    // Pays everything, so the next single point can't be paid, and recovery is counted from this
    // moment.
    call.PayTp(full);
  });
  EXPECT_THROW(Arrange([](Call& call) { call.PayTp(1); }), std::runtime_error);
  // Two and a half intervals give two points. The third is due three intervals after the payment,
  // not three after now, so the half that has passed isn't lost.
  Pass(TimeSpan::FromMinutes(minutes * 2.5));
  const Json params = User()["params"];
  EXPECT_EQ(params.Int("stamina_tp"), 2);
  EXPECT_NEAR((FromJson<DateTime>(params["tp_next_recover_time"]) - start).TotalMinutes(), 3 * minutes, 0.5);
  Pass(TimeSpan::FromDays(9));
  EXPECT_EQ(User()["params"].Int("stamina_tp"), full);
  EXPECT_FALSE(User()["params"].Has("tp_next_recover_time"));

  const Json raised = Arrange([](Call& call) {
    call.Grant({.type = RewardType::exp, .count = call.Master<RankTable>().GetInfoByRank(3).sum_exp});
  })["user_params"];
  EXPECT_EQ(raised.Int("rank"), 3);
  // Each rank gained adds a full load, even to TP that are full already: full + 2 * full for two
  // ranks.
  EXPECT_EQ(raised.Int("stamina_tp"), 3 * full);
}

TEST_F(CallTest, TheTwentiethBringsHalfAsMuchExperienceMore) {
  // Noon keeps the test away from four in the morning, when the game's day changes.
  for (const auto& [day, exp] : {std::pair(19, 10), {20, 15}, {21, 10}}) {
    Arrange([=](Call& call) { EXPECT_EQ(EarnRankExp(call, 10, {2027, 1, day, 12}), exp) << day; });
  }
}

TEST_F(CallTest, TasksRideOnTheReplyAndBeginAnewAtFour) {
  TaskInfo daily;
  Arrange([&](Call& call) {
    // Takes a daily task that moves only when the test moves it. Those for logging in and for
    // finishing all others are left out, since they advance by themselves.
    for (const TaskInfo* task : OpenTasks(call))
      if (task->tab == IraiTab::daily && task->type != IraiType::login && task->type != IraiType::irai_all_clear)
        daily = *task;
  });
  ASSERT_FALSE(daily.unique_id.empty());
  const auto progress = [&](Call& call) { call.Progress(daily.type, daily.value, 9999); };
  const auto isComplete = [&] {
    TaskProgress state;
    Arrange([&](Call& call) { state = StateOf(call, daily); });
    // The progress of 9999 goes far beyond the goal and has to be cut to complete_count.
    return state.status == TaskProgress::Complete && state.progress == daily.complete_count;
  };
  EXPECT_TRUE(Arrange(progress).Has("!task"));
  EXPECT_FALSE(Arrange(progress).Has("!task")) << "nothing moves any more";
  // One minute before four still belongs to the game's day before, so nothing is renewed and the
  // task stays complete.
  server->SetNow(DateTime(2027, 1, 7, 3, 59));
  EXPECT_FALSE(Home().Has("!task"));
  EXPECT_TRUE(isComplete());
  server->SetNow(DateTime(2027, 1, 7, 4, 0, 1));
  EXPECT_TRUE(Home().Has("!task")) << "for logging in";
  EXPECT_FALSE(isComplete());
  // Weeks and months turn at four as well: on Mondays, and on the first, so three o'clock on 1
  // February still counts as January.
  EXPECT_EQ(WeekOf(start), DateTime(2027, 1, 4, 4));
  EXPECT_EQ(MonthOf(DateTime(2027, 2, 1, 3)), DateTime(2027, 1, 1, 4));
}

// One deed can move tasks for the day and for longer spans at once. The reply lists them all, but
// exactly one isn't silent, so the client shows one message instead of a pile.
TEST_F(CallTest, OfSeveralGoalsForOneDeedTheNearestIsAnnounced) {
  const auto train = [](Call& call) { call.Progress(IraiType::ikusei); };
  Arrange(train);  // reaches the day's goal
  const Json moved = Arrange(train)["!task"];
  EXPECT_GT(moved.Items().size(), 1u) << "all of them are told";
  EXPECT_EQ(std::ranges::count_if(moved.Items(), [](const Json& task) { return !task.Bool("is_silent"); }), 1);
}

// A notice waits for a reply that has its place to deliver. Home has a "user" part too, but must
// leave the notice for User(), which then carries it a single time.
TEST_F(CallTest, ANoticeGoesOutOnceWhereTheClientKeepsIt) {
  Arrange([](Call& call) { call.Notify("user/params/previous_rank", 7); });
  EXPECT_FALSE(Ask("game/home")["user"]["params"].Has("previous_rank")) << "the present box asks so";
  EXPECT_EQ(User()["params"].Int("previous_rank"), 7);
  EXPECT_FALSE(User()["params"].Has("previous_rank"));
}

TEST_F(CallTest, WhatAReplyTellsOnceComesAgainUntilItHasBeenSeen) {
  // isLost is also the expected result: what was told comes again exactly when its reply was lost,
  // whatever the client sends before it begins anew.
  constexpr struct {
    const char* why;
    bool isLost;
    const char* next;  // request, before the game begins anew
  } ways[] = {{"seen", false, nullptr},
              {"seen, and an edit follows", false, "game/scenarioFavorites"},
              {"lost", true, nullptr},
              {"lost, and what was left to send is sent", true, "game/scenarioFavorites"},
              {"lost, and the client goes on", true, "game/home"}};
  // rank holds the value from before the rise, since "last_rank" tells the former rank. It is read
  // again after each round for the next one.
  for (int rank = State<Params>().rank, key = 1; const auto& [why, isToldAgain, next] : ways) {
    server->AnswerBadly({.path = "test/rise", .isLost = isToldAgain});
    Ask("test/rise");
    // Sent with a key of its own, so the server can't take it for a retry of the lost request.
    if (next) Send(next, R"({"finish_ikusei_tutorial_flag":true})", key++);
    Ask("game/login");
    const Json home = Home();
    EXPECT_EQ(home.Has("spot"), isToldAgain) << why;
    EXPECT_EQ(home["user"]["params"].Int("last_rank", 0), isToldAgain ? rank : 0) << why;
    rank = State<Params>().rank;
    // Beginning anew a second time shows that the repeated notice was itself counted as seen and
    // doesn't come for ever.
    Ask("game/login");
    EXPECT_FALSE(Home().Has("spot")) << why;
  }
}

// Both notices leave in one reply, but the client confirms only the part under "user/params". So
// each part has to be tracked by itself: the ids come once more, the rank doesn't.
TEST_F(CallTest, OfAReplyThatWasHalfSeenTheRestComesAgain) {
  Arrange([](Call& call) {
    call.Notify("user/caulis_epilogue_ids", Json::ItemList{3});
    call.Notify("user/params/previous_rank", 7);
  });
  Home();
  NoteAsSeen("user/params");
  Ask("game/login");
  const Json user = User();
  EXPECT_TRUE(user.Has("caulis_epilogue_ids"));
  EXPECT_FALSE(user["params"].Has("previous_rank"));
  Ask("game/login");
  EXPECT_FALSE(User().Has("caulis_epilogue_ids"));
}

// Two losses in a row leave two unseen values for each name. Of the ranks the oldest wins, as 5 is
// where the player stood before all of it; lists are joined in order, giving [1,2].
TEST_F(CallTest, UnseenNoticesOfOneNameAreToldTogether) {
  for (const auto& [rank, item] : {std::pair(5, 1), std::pair(7, 2)}) {
    Arrange([&](Call& call) {
      call.Notify("user/params/last_rank", rank);
      call.Notify("user/exchange_item_info", Json::ItemList{item});
    });
    server->AnswerBadly({.path = "game/home", .isLost = true});
    Home();
  }
  Ask("game/login");
  const Json user = User();
  EXPECT_EQ(user["params"].Int("last_rank"), 5);
  EXPECT_EQ(user["exchange_item_info"].Write(), "[1,2]");
}

// The loop has to get through for all twelve, which means that each lends a card that can be
// looked up among its own. The grant goes to another player, so it must not show in this player's
// reply.
TEST_F(CallTest, OtherPlayersLendCardsAndCanBeChanged) {
  Arrange([](Call& call) {
    ASSERT_EQ(call.Others().size(), 12u);
    for (Player* other : call.Others()) other->State<Cards>().Owned(other->State<Parties>().lend_card_id);
    call.For(*call.Others()[3]).Grant(paidStones, 4);
    EXPECT_FALSE(call.reply.Has("items"));
  });
  // A second call shows that the change to the other player was saved, not just made in memory.
  Arrange([](Call& call) { EXPECT_EQ(call.Others()[3]->State<Items>().Count(paidStones), 4); });
}

}  // namespace
