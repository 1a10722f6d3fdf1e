// The events of the calendar, as the server runs them.
#include "server/events/events.h"

#include "core/files.h"
#include "data/campaigns/campaign_types.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/event_tables.h"
#include "data/stories/event_story_tables.h"
#include "events/box/box_stock.h"
#include "server/awakened/characters.h"
#include "server/base/calendar.h"
#include "server/base/players.h"
#include "server/items/rewards.h"
#include "server/shops/mana_shop.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"
#include "server/training/runs.h"
#include "tests/server/server_test.h"

using namespace Manager;
using Server::Call;

// The fixture plays one player against the server: requests go through Ask, Try or StatusOf, while
// Arrange changes or reads the stored state directly and so sets up in one step what would take
// days of play. The tests share the server, its clock and uid, which names the player that acts.
// They usually turn the events on, visit home so that the player is in the running event, earn or
// train, move the clock, and compare what the next visit or request shows.
class EventServerTest : public ServerTest {
 protected:
  // This is a visit home and no mere look at the state. It can bring the player into a new event,
  // and it uses up what home tells once, such as the result of a vote. Tests that need several
  // parts of one visit keep the whole reply of Home() instead.
  Json Event() { return Home()["event"]; }
  void Earn(int points) {
    Arrange([&](Call& call) { Server::AddEventPoints(call, points); });
  }
  int Count(ItemID item) { return State<Server::Items>().Count(item); }
  void Give(ItemID item, int count) {
    Arrange([&](Call& call) { call.Grant(item, count); });
  }
  // Plays one automatic run from start to confirmation, with the clock moved in between. The hours
  // are counted from the start of the training, so a caller who sets the clock shortly before an
  // event's end decides on which side of it the run ends and on which side it is collected. The
  // confirmation comes last and leaves the player ready for another call.
  Json TrainAndReturnAfter(double hours) {  // returns what automatic training has earned beside the usual
    Home();
    Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
    Pass(TimeSpan::FromHours(hours));
    // The player comes home before asking for the result, so a run that ended in an earlier event
    // has already been seen by a visit of the present one.
    Home();
    for (const Server::EventStep& step : State<Server::Training>().run->lateSteps)
      EXPECT_EQ(step.reward_group_id, RewardGroupId::none) << "its number can change before the player comes";
    Json earned = Ask("game/trainingAutoResult")["bonus_items"];
    Ask("game/trainingAutoResultConfirm", R"({"trade_char_row_ids":[]})");
    return earned;
  }
  // That the points of an event of the calendar open, in their order.
  std::vector<int> StoriesOf(int event) {
    // The steps are looked up by the event's number alone, so this works for events that aren't
    // running, too. Steps without a story have no positive number and are left out; at(0) is
    // therefore the first story and not the first step.
    std::vector<int> stories;
    Arrange([&](Call& call) {
      for (const Server::EventStep& step : StepsOf(call, {.id = EventId(event)}))
        if (step.event_scenario_id > 0) stories.push_back(step.event_scenario_id);
    });
    return stories;
  }
  // The reply is lost and the client asks again: it must be as if it had arrived.
  Json AskTwice(const std::string& path, const std::string& body) {
    // The server carries out the first request, but its reply doesn't reach the client. The second
    // has the same path and body, and its reply is the one returned. A caller that adds up prizes
    // or costs over several calls thus notices if the repetition was charged or drawn anew.
    server->AnswerBadly({.path = path, .isLost = true});
    Try(path, body);
    return Ask(path, body);
  }
};

TEST_F(EventServerTest, EveryDayHasItsEventAndNothingOfOneTurnReachesTheNext) {
  EXPECT_FALSE(Home().Has("event")) << "the calendar is off";
  server->TurnOnEvents();
  const ItemID points{10000};
  constexpr int turnsOfARound = std::size(Server::Calendar::events);
  int lastEvent = 0, turns = 0;
  // The clock moves in the loop's own step, after the checks, so day 0 is the day on which the
  // events were turned on. Two rounds are needed to see the list begin again.
  for (int day = 0; day < 2 * Server::Calendar::daysOfARound; ++day, Pass(TimeSpan::FromDays(1))) {
    const Json event = Event();
    const int id = event.Int("event_id");
    const DateTime end = Server::FromJson<DateTime>(event["event_end_time"]);
    Arrange([&](Call& call) {
      EXPECT_EQ(call.Master<EventTable>().GetEventEnd(EventId(id)), end) << "day " << day;
      EXPECT_GE(call.Master<EventTable>().GetEventCompleteEnd(EventId(id)), call.now);
    });
    // Another number than yesterday's marks a new turn. As 100 points are earned at the end of
    // each pass, points that outlived their event would show here as a count above 0.
    if (id != lastEvent) {
      EXPECT_EQ(Count(points), 0) << "on day " << day;
      EXPECT_EQ(id, Server::Calendar::events[turns++ % turnsOfARound]);
      lastEvent = id;
    }
    Earn(100);
  }
  EXPECT_EQ(turns, 2 * turnsOfARound);
}

TEST_F(EventServerTest, DressesTheTitleOnItsFirstDayAndBeginsItsTasksAnew) {
  server->TurnOnEvents("point");
  const std::string logins = "4#1", runs = "4#2";
  const auto progress = [this](const std::string& task) {
    int count = 0;
    Arrange([&](Call& call) { count = StateOf(call, call.Master<IraiTable>().GetInfo(task)).progress; });
    return count;
  };
  // These two runs are counted before the player has asked for anything, and still have to be
  // there on the second day.
  Arrange([](Call& call) { call.Progress(IraiType::ikusei, Call::anyValue, 2); });
  EXPECT_EQ(Ask("game/title").String("title_image"), fmt::format("title_event_{}", Server::Calendar::events[0]));
  EXPECT_EQ(User().Int("unachieved_event_task_count"), 4);
  EXPECT_EQ(progress(logins), 1) << "though the event was turned on after today's";
  Pass(TimeSpan::FromDays(1));
  EXPECT_FALSE(Ask("game/title").Has("title_image"));
  Home();
  EXPECT_EQ(progress(logins), 2);
  EXPECT_EQ(progress(runs), 2);
  // With the day before, four days have passed and the next event runs. Its login task stands at 1
  // because this visit is its first login, while the two runs belonged to the former event.
  Pass(TimeSpan::FromDays(3));
  Home();
  EXPECT_EQ(progress(logins), 1);
  EXPECT_EQ(progress(runs), 0);
}

TEST_F(EventServerTest, PaysEachStepOnce) {
  server->TurnOnEvents("point");
  EXPECT_EQ(Event().Int("event_type"), 2);
  const auto hasStory = [&](int id) { return State<Server::Stories>().unlocked[StoryType::Event].contains(id); };
  const std::vector<int> stories = StoriesOf(Server::Calendar::events[0]);
  EXPECT_TRUE(hasStory(stories.at(0))) << "the first story opens with the event";
  // The money is taken after the first visit, so rewards for 0 points can't be mistaken for the
  // step at 100. That step is then approached from 99, where nothing may be paid yet.
  const int money = Count(Server::en);
  Earn(99);
  EXPECT_EQ(Count(Server::en), money);
  Earn(1);
  EXPECT_EQ(Count(Server::en), money + 1000);
  EXPECT_FALSE(hasStory(stories.at(1)));
  // This makes 1000 points, where the second story opens. The money stays the same, since the step
  // at 100 was paid before. Adding 0 points and coming home are two more occasions on which it
  // could be paid again.
  Earn(900);
  Earn(0);
  Home();
  EXPECT_EQ(Count(Server::en), money + 1000);
  EXPECT_TRUE(hasStory(stories.at(1)));
}

TEST_F(EventServerTest, ATitleIsWonOnceThoughItsEventComesAgain) {
  server->TurnOnEvents("point");
  Home();
  std::vector<int64_t> titles;
  // Clearing the points stands for the event's return: the same 50,000 points pass the same steps
  // twice. The title is among the rewards of the first turn, and no title is among those of the
  // second.
  for (int turn = 0; turn < 2; ++turn)
    Arrange([&](Call& call) {
      Server::ClearEventPoints(call);
      titles.push_back(
          std::ranges::count(Server::AddEventPoints(call, 50'000).rewards, RewardType::title, &RewardInfo::type));
    });
  EXPECT_EQ(titles, (std::vector<int64_t>{1, 0}));

  server->SetNow(Server::FromJson<DateTime>(Event()["event_end_time"]) - TimeSpan::FromHours(2));
  // The player is put one point below the last step, so whatever the training earns carries them
  // over it. The run ends within the two hours that are left and is collected four hours after the
  // event's end, so this covers titles in late rewards.
  Arrange([](Call& call) {
    Server::ClearEventPoints(call);
    Server::AddEventPoints(call, Server::StepsOf(call, *Server::CurrentEvent(call)).back().event_pt - 1);
  });
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // Something must have been collected, or the loop that looks for a title would pass without
  // checking anything.
  const Json collectedLate = TrainAndReturnAfter(6);
  EXPECT_FALSE(collectedLate.Items().empty());
  for (const Json& reward : collectedLate.Items()) EXPECT_NE(reward.Int("type"), int(RewardType::title));
}

// The client can ask for a story, or report one as read, before it comes home to the new event.
TEST_F(EventServerTest, PointsOpenNoStoryOfTheNextEvent) {
  server->TurnOnEvents("point");
  Home();
  Earn(5000);
  // No visit follows here on purpose: the player's points are still the 5000 of the old event when
  // the first request about a story arrives.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfATurn));
  const auto isOpen = [this](int id) {
    return Ask("game/checkScenarioRead", fmt::format(R"({{"type":{},"id":{}}})", int(StoryType::Event), id)).Bool("ok");
  };
  const int next = Server::Calendar::events[1];
  const std::vector<int> stories = StoriesOf(next);
  // In the first event 1000 points open the second story, so 5000 old ones could well seem enough.
  // After the visit below, the first story of the new event is open, and the second still waits
  // for points of its own.
  EXPECT_FALSE(isOpen(stories.at(1)));
  EXPECT_EQ(Event().Int("event_id"), next);
  EXPECT_TRUE(isOpen(stories.at(0)));
  EXPECT_FALSE(isOpen(stories.at(1)));
}

TEST_F(EventServerTest, PaysWhoeverJumpsPastStepsInWhateverOrderTheyAreListed) {
  // The events are turned on in here, so that both servers are measured from the same beginning.
  // The 1000 points come in a single leap, which passes several steps at once, and the money is
  // compared as a difference because the player already has some.
  const auto moneyFor1000Points = [this] {
    server->TurnOnEvents("point");
    Home();
    const int before = Count(Server::en);
    Earn(1000);
    return Count(Server::en) - before;
  };
  const int money = moneyFor1000Points();
  EXPECT_GT(money, 0);
  constexpr size_t steps = 351;
  // A second server is started with the rows of this sheet in reverse order. If the steps were
  // paid up to the first row that is out of reach, the sum would now differ. The new server needs
  // a player of its own, hence the new uid.
  StartChanged(":memory:", [](Sheets& sheets) { std::ranges::reverse(sheets.at(steps)); });
  uid = server->AddPreparedPlayer("ハル", "phone");
  EXPECT_EQ(moneyFor1000Points(), money);
}

// An update has brought the second of these events, and the third before the event that runs.
TEST_F(EventServerTest, TheStoriesOfANewEventAreListedFromItsFirstTurnOn) {
  using Server::Calendar::Turn;
  using Chapters = Manager::StorySelectData::EventScenarioChapterTable;
  // The players are kept in a file here, so that they outlast the server, which is stopped and
  // started again below.
  Start(PlayersFile());
  uid = server->AddPreparedPlayer("ハル", "phone");
  const DateTime today = Server::DayOf(start);
  std::vector<int> events;  // those of the calendar that have stories; the tower's open otherwise
  Arrange([&](Call& call) {
    const std::set<EventId> towers = Server::EventsOfKind(call.master, "caulis");
    std::ranges::copy_if(Server::Calendar::events, std::back_inserter(events), [&](int event) {
      return !towers.contains(EventId(event)) &&
             call.Master<Chapters>().GetSingleChapterInfo(EventId(event)).StartTime().has_value();
    });
  });
  // The kept list of events that have already run lacks two of them, which makes these two look
  // new to the server that reads it.
  std::set<int> former(std::begin(events), std::end(events));
  former.erase(events[3]);
  former.erase(events[0]);
  // The server is gone before its file is opened from outside, and both values are written before
  // the next Start, which has to find them.
  server.reset();
  Server::Players(PlayersFile()).Keep("event", Server::ToJson(Turn{events[1], today}).Write());
  Server::Players(PlayersFile()).Keep("former_events", Server::ToJson(former).Write());
  Start(PlayersFile());
  // A story's chapter counts as listed once its start time has come. The value must exist, which
  // is why events without a start time were left out above.
  const auto isListed = [&](int event) {
    DateTime since;
    Arrange(
        [&](Call& call) { since = call.Master<Chapters>().GetSingleChapterInfo(EventId(event)).StartTime().value(); });
    return since <= server->Now();
  };
  EXPECT_TRUE(isListed(events[1]));
  EXPECT_TRUE(isListed(events[5])) << "it was on before";
  // The order matters. From events[1] the calendar reaches events[3] before it comes round to
  // events[0]; the other way about, the first search would pass events[3] and its stories would be
  // listed before the check that they aren't.
  for (const int event : {events[3], events[0]}) {
    EXPECT_FALSE(isListed(event)) << event;
    while (Event().Int("event_id") != event) Pass(TimeSpan::FromDays(1));
    EXPECT_TRUE(isListed(event)) << event;
  }
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  for (const int event : {events[3], events[0]}) EXPECT_TRUE(isListed(event)) << event << ", a round later";
}

// A new version may have another list of events.
TEST_F(EventServerTest, TheEventThatRunsGoesOnWhateverBecomesOfTheList) {
  using Server::Calendar::events;
  Start(PlayersFile());
  uid = server->AddPreparedPlayer("ハル", "phone");
  // Changes one kept value between two lives of the server, as if another version had left it
  // there. Whatever the test has earned before stays in the file.
  const auto restartWith = [this](const std::string& name, const std::string& value) {
    server.reset();
    Server::Players(PlayersFile()).Keep(name, value);
    Start(PlayersFile());
  };
  // The parameter start hides the fixture's member of that name: it is the day on which the given
  // event began.
  const auto restartIn = [&](int event, DateTime start) {
    restartWith("event", Server::ToJson(Server::Calendar::Turn{event, start}).Write());
  };
  const ItemID points{10000}, stars{15000};
  // Two turns back from today means that the first two events are over and the third runs, hence
  // events[2] below. The old value holds a date alone, so the event has to be worked out from it.
  const DateTime today = Server::DayOf(start), begun = today.AddDays(-2 * Server::Calendar::daysOfATurn);

  restartWith("events_since", Server::ToJson(begun).String());
  EXPECT_EQ(Event().Int("event_id"), events[2]) << "as former versions kept it";
  EXPECT_NE(Server::Players(PlayersFile()).Kept("event"), "") << "from now on today's list counts";
  Earn(500);
  Give(stars, 5);
  // The same event with the same start is the same turn, so a restart in it must take neither
  // points nor stars.
  restartIn(events[2], today);
  EXPECT_EQ(Event().Int("event_id"), events[2]);
  EXPECT_EQ(Count(points), 500);
  // The player's own record now names another event than the one that runs, with the same start.
  // The points must not be cleared for that difference.
  Arrange([&](Call& call) {
    call.Edit("event_turn", Json::Object({{"id", events[1]}, {"start", Server::ToJson(today)}}));
  });
  Home();
  EXPECT_EQ(Count(points), 500) << "although former versions kept the day's first event";

  const char* const fruit = R"({"shop_item_id":99,"count":1,"use_item_ids":{"1":12000}})";  // one in a round
  Ask("game/itemBuy", fruit);
  restartIn(events[5], today);
  EXPECT_EQ(Event().Int("event_id"), events[5]) << "which the list had at today's place when it began";
  EXPECT_EQ(Count(stars), 5) << "what all players collect for most of a round goes on";
  EXPECT_NE(StatusOf("game/itemBuy", fruit), 0) << "the sale goes on, too";
  // The purchase that was just refused succeeds a round later, so it was the limit of the sale
  // that refused it. The clock then goes back, because the last restart again begins its event
  // today.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  Ask("game/itemBuy", fruit);
  Pass(TimeSpan::FromDays(-Server::Calendar::daysOfARound));
  Earn(500);
  // A number 1000 below a listed one is not in the list. The server then has to go on with the
  // list's first event, and as that is a new event, the 500 points are gone.
  restartIn(events[5] - 1000, today);
  EXPECT_EQ(Event().Int("event_id"), events[0]) << "the next one, as this is gone";
  EXPECT_EQ(Count(points), 0);
}

// `./play --event KIND` starts the new event on the same day, at the same time as the old one.
TEST_F(EventServerTest, AnEventThatReplacesAnotherOnItsFirstDayBeginsAnew) {
  const ItemID points{10000}, keys{12000};
  const auto runs = [this] {
    int count = 0;
    Arrange([&](Call& call) { count = StateOf(call, call.Master<IraiTable>().GetInfo("4#2")).progress; });
    return count;
  };
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // The two kinds replace each other twice on one day. The second pass finds the box event again
  // with the same start as before, and must see neither the prizes nor the runs of the first pass.
  for (int time = 0; time < 2; ++time) {
    server->TurnOnEvents("box");
    EXPECT_EQ(Event().Int("box_current_id"), 1);
    EXPECT_EQ(Event()["box_acquired_rewards"].Members().size(), 0u);
    EXPECT_EQ(runs(), 0);
    // Five keys are the price of one draw, so the box has given a prize before the event is
    // replaced.
    Give(keys, 5);
    Ask("game/eventBoxGachaRoll", R"({"roll_count":1})");
    Arrange([](Call& call) { call.Progress(IraiType::ikusei); });
    Earn(1000);
    // This training has time to end within the hour but isn't collected before the event is
    // replaced, so it is still open when the next event begins.
    Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
    Pass(TimeSpan::FromHours(1));

    server->TurnOnEvents("point");
    Home();
    EXPECT_EQ(Count(points), 0);
    EXPECT_EQ(runs(), 0);
    const int money = Count(Server::en);
    Earn(100);
    Home();
    EXPECT_EQ(Count(Server::en), money + 1000) << "though the other event paid this step, too";
    EXPECT_TRUE(State<Server::Training>().run->lateSteps.empty()) << "the training counts for this event alone";
    Ask("game/trainingAutoResult");
    Ask("game/trainingAutoResultConfirm", R"({"trade_char_row_ids":[]})");
    // 100 points were earned above, so at least 400 have to come from the training that began
    // under the other event.
    EXPECT_GE(Count(points), 500);
  }
}

TEST_F(EventServerTest, ItsShopOpensAnewWhenItReplacesAnotherOnThatOnesFirstDay) {
  // The second pass is the check. The first buys the whole stock of three for 300, so buying three
  // more on the same day works only if the shop has opened anew in between.
  for (int time = 0; time < 2; ++time) {
    server->TurnOnEvents("replay");
    Home();
    Give(ItemID{30}, 300);
    Ask("game/itemBuy", R"({"shop_item_id":61,"count":3,"use_item_ids":{"30":300}})");  // all that there are
    server->TurnOnEvents("point");
    Home();
  }
}

TEST(Calendar, AnEventHasItsTurnWhereverItStandsInTheList) {
  using Server::Calendar::daysOfARound, Server::Calendar::daysOfATurn, Server::Calendar::events;
  using Server::Calendar::Turn, Server::Calendar::TurnAt;
  const DateTime start{2027, 3, 1, 4};
  // Each place in the list serves once as the known turn, from which TurnAt has to find the
  // others. The last place matters most, because its successor is the first event again.
  for (size_t place = 0; place < std::size(events); ++place) {
    const Turn known{events[place], start};
    const int next = events[(place + 1) % std::size(events)];
    EXPECT_EQ(TurnAt(start, known), known);
    // A turn includes its last second and ends exactly at the start of the next one. Both sides of
    // that border are checked.
    EXPECT_EQ(TurnAt(start.AddDays(daysOfATurn).AddSeconds(-1), known), known);
    EXPECT_EQ(TurnAt(start.AddDays(daysOfATurn), known), Turn(next, start.AddDays(daysOfATurn)));
    EXPECT_EQ(TurnAt(start.AddDays(daysOfARound), known), Turn(events[place], start.AddDays(daysOfARound)));
    // A moment before the known turn must give a turn that starts earlier, and not the known one.
    // Its event isn't compared here, just its start.
    EXPECT_EQ(TurnAt(start.AddSeconds(-1), Turn(next, start)).start, start.AddDays(-daysOfATurn));
  }
}

TEST(Calendar, FormerVersionsHadTenEventsInARound) {
  const DateTime round{2026, 12, 27, 4};
  // Ten turns of four days make a round of 40 days. Day 39 is in turn 39 / 4 = 9, event 115, and
  // day 40 begins again with 106. Day 93 is day 13 of the third round, turn 3, event 109, which
  // started on day 92. A day before the round counts as its first.
  for (const auto& [days, event] : {std::pair(0, 106), {3, 106}, {4, 107}, {39, 115}, {40, 106}, {93, 109}, {-1, 106}})
    EXPECT_EQ(Server::Calendar::TurnOfFormerRound(round.AddDays(days), round),
              Server::Calendar::Turn(event, round.AddDays(std::max(days, 0) / 4 * 4)));
}

TEST_F(EventServerTest, AutomaticTrainingAnnouncesNoDisasterOfAnEventThatIsOver) {
  server->TurnOnEvents("point");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  Home();
  Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
  // Puts a disaster into the run that has just started. Without it, the expectation at the end
  // would hold for any run that happened to meet none.
  server->Arrange(uid, Server::FindEndpoint("walk/trainingDisaster")->rule, Json::Object({{"rank", 3}}));
  Pass(TimeSpan::FromDays(5));
  Home();
  EXPECT_FALSE(Ask("game/trainingAutoResult").Bool("has_disaster"));
}

TEST_F(EventServerTest, DisastersComeOnceThereAreCharactersToFightThem) {
  server->TurnOnEvents("point");
  Home();
  // Nine characters are one too few and ten are just enough. The list is emptied in each pass, so
  // the count is exact and doesn't depend on whom the prepared player has.
  for (const int count : {9, 10}) {
    Arrange([&](Call& call) {
      call.State<Server::Characters>() = {};
      for (int i = 0; i < count; ++i) Server::AddCharacter(call, {.mission_char_id = MissionCharaId(20)});
      call.Grant(ItemID(29), 1);  // it always calls one
    });
    const std::string path = "game/trainingStart";
    const auto body = [](int incense) {
      return fmt::format(R"({{"resin_id":30,"party_no":1,"friend_slot_type":-1,"items":[],"event_item_id":{}}})",
                         incense);
    };
    // With nine characters the same start is refused with the incense and accepted without it, so
    // the incense is the cause of the refusal.
    if (count < 10) EXPECT_NE(StatusOf(path, body(29)), 0) << "it would be spent for nothing";
    const Json run = Ask(path, body(count < 10 ? 0 : 29));
    EXPECT_EQ(run["disaster_pool"].Items().empty(), count < 10);
    Ask("game/trainingStop");
  }
}

TEST_F(EventServerTest, ARunsResultListsTheCurrencyItEarned) {
  server->TurnOnEvents("box");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  const ItemID keys{Event().Int("box_piece_id")};
  Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":1})");
  Pass(TimeSpan::FromHours(1));
  const Json result = Ask("game/trainingAutoResult");
  // The currency can be listed in several entries, so they are added up. The sum must equal what
  // the player owns, which also shows that the reward is granted with the result, before its
  // confirmation.
  int listed = 0;
  for (const Json& item : result["bonus_items"].Items())
    if (item.Int("id") == int(keys)) listed += item.Int("count");
  EXPECT_GT(listed, 0);
  EXPECT_EQ(listed, Count(keys));
}

// Automatic training counts for the event that ran at its end, however late the player collects it.
TEST_F(EventServerTest, AutomaticTrainingCountsForTheEventInWhichItEnded) {
  const ItemID points{10000}, stamps{16001};
  server->TurnOnEvents("rally");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // The rally has run for 80 hours and ends after 82. The run below ends in time and is collected
  // after 83, when the rally is over but the next event hasn't begun.
  Pass(TimeSpan::FromHours(3 * 24 + 8));  // the last evening, two hours before the end
  TrainAndReturnAfter(3);
  const int atTheEnd = Count(points);
  EXPECT_GE(atTheEnd, 400);
  EXPECT_GE(Count(stamps), 8) << "they open courses when the rally returns";
  // This run starts after the rally's end, so it may add nothing to the points.
  TrainAndReturnAfter(3);
  EXPECT_EQ(Count(points), atTheEnd);

  server->TurnOnEvents("point");
  server->SetNow(Server::FromJson<DateTime>(Event()["event_end_time"]) - TimeSpan::FromHours(2));
  // Recognises the reward for 100 points, the 1000 of money, by item and count. If it is among the
  // bonus items, the points reached the steps of the old event although the player came back in
  // the next.
  const auto isFirstStep = [](const Json& item) {
    return item.Int("id") == int(Server::en) && item.Int("count") == 1000;
  };
  EXPECT_TRUE(std::ranges::any_of(TrainAndReturnAfter(6).Items(), isFirstStep)) << "of the event that is over";
  EXPECT_EQ(Count(points), 0) << "of the next one";
}

// It ends just after 4:00, and the player comes back when yet another event is on.
TEST_F(EventServerTest, AutomaticTrainingCountsForAnEventThatThePlayerHasMissed) {
  server->TurnOnEvents("point");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  // The run starts a minute before the end of the first event and therefore ends in the second.
  // The player is away for a turn and a day, which leads past the whole second event into the
  // third.
  server->SetNow(Server::FromJson<DateTime>(Event()["event_end_time"]).AddSeconds(-60));
  const Json earned = TrainAndReturnAfter(24 * (Server::Calendar::daysOfATurn + 1));
  EXPECT_EQ(Event().Int("event_id"), Server::Calendar::events[2]);
  EXPECT_FALSE(earned.Items().empty());
  // The player never came home during the second event. That its first story is open shows that
  // the run was counted for it all the same, beginning with the step at 0 points.
  const int storyOfTheSecond = StoriesOf(Server::Calendar::events[1]).at(0);
  EXPECT_TRUE(State<Server::Stories>().unlocked[StoryType::Event].contains(storyOfTheSecond));
}

TEST_F(EventServerTest, AutomaticTrainingKeepsWhatIsOfUseWhenItsEventReturns) {
  const ItemID points{10000}, stamps{16001};
  server->TurnOnEvents("rally");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  server->SetNow(Server::FromJson<DateTime>(Event()["event_end_time"]) - TimeSpan::FromHours(2));
  // The run ends within the last two hours, and a day later the next event is on. The stamps are
  // kept for the rally's return, while the points of the rally must not turn up as points of the
  // new event.
  TrainAndReturnAfter(24);
  EXPECT_GE(Count(stamps), 8);
  EXPECT_EQ(Count(points), 0);
}

TEST_F(EventServerTest, NoVotesComeOnceNobodyCanCastThem) {
  server->TurnOnEvents("vote");
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  const Json event = Event();
  const ItemID votes{event.Int("vote_item_id")}, points{10000};
  server->SetNow(Server::FromJson<DateTime>(event["event_end_time"]) - TimeSpan::FromHours(2));
  TrainAndReturnAfter(1);
  const int earned = Count(votes), before = Count(points);
  EXPECT_GT(earned, 0);
  // The first run took one of the two hours that were left. This one starts an hour before the end
  // and is collected 1.2 hours later, 12 minutes after voting has closed: its points count, but
  // votes would be of no use.
  TrainAndReturnAfter(1.2);
  EXPECT_GT(Count(points), before) << "they still reach rewards";
  EXPECT_EQ(Count(votes), earned);
}

// A rally ends in the evening, and leaves the list the next morning.
TEST_F(EventServerTest, ATaskOfAnEventEndsWithItAndPaysUntilItHasLeft) {
  server->TurnOnEvents("rally");
  Home();
  // Three runs fulfil the task whose present is fetched at the end. They have to be counted before
  // the rally closes.
  Arrange([](Call& call) { call.Progress(IraiType::ikusei, Call::anyValue, 3); });
  // After 83 hours the rally has been over for an hour, but its turn lasts until the next morning.
  // What is done now no longer counts for the third task, and the number of open tasks is 0
  // although that one is unfinished.
  Pass(TimeSpan::FromHours(3 * 24 + 11));
  Arrange([](Call& call) { call.Progress(IraiType::card_kyoka); });
  const Json user = User();
  const auto task = [&](int no) {
    return *std::ranges::find_if(
        user["tasks"].Items(), [no](const Json& entry) { return entry.Int("task_id") == 4 && entry.Int("no") == no; });
  };
  EXPECT_EQ(task(3).Int("progress"), 0);
  EXPECT_EQ(user.Int("unachieved_event_task_count"), 0);
  // The end shown is the last second of the turn and not the evening on which the rally stops, as
  // presents can be fetched until then.
  EXPECT_EQ(Server::FromJson<DateTime>(task(2)["end_time"]), DateTime(2027, 1, 10, 3, 59, 59));
  Ask("game/taskPresentReceive", R"({"task_id":4,"no":2})");
}

// Four automatic runs a day, and a fight against whatever they have met, as long as the magic lasts.
TEST_F(EventServerTest, FourUsualDaysReachMostRewardsButNotTheLast) {
  server->TurnOnEvents("point");
  for (const char* arranged : {"walk/disasterParty", "walk/unlockTrainingAuto"})
    Arrange(Server::FindEndpoint(arranged)->rule);
  int wins = 0;
  // Each day spends one hour on the training in the loop and 23 in its step, so the four days stay
  // in step with the calendar.
  for (int day = 0; day < 4; ++day, Pass(TimeSpan::FromHours(23))) {
    Home();
    Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":4})");
    Pass(TimeSpan::FromHours(1));
    Ask("game/trainingAutoResult");
    Ask("game/trainingAutoResultConfirm", R"({"trade_char_row_ids":[]})");
    for (Json home = Home(); home.Has("disaster"); home = Home()) {
      // Try is used because the fight may be refused, for instance when the magic is used up. The
      // disaster is then given up; otherwise home would go on showing it and the loop wouldn't
      // end. A refused fight has no result and adds 0 to the victories.
      const Json reply = Try(
          "game/eventDisasterStart",
          fmt::format(R"({{"disaster_id":{},"party_no":1,"subtract_mp":1,"items":[]}})", home["disaster"].Int("id")));
      if (reply.Int("status") != 0) Ask("game/eventDisasterStop");
      wins += reply.Int("final_judge_result", 0);
    }
  }
  const int points = Count(ItemID(10000));
  RecordProperty("points", points);
  // The bounds frame what four days should be worth: enough for most rewards, and less than the
  // 15000 points of the last. The points are also recorded in the test's report, which helps when
  // the rewards are tuned.
  EXPECT_GE(points, 8000) << wins << " victories";
  EXPECT_LT(points, 15000) << wins << " victories";
}

TEST_F(EventServerTest, ABoxGivesExactlyItsStock) {
  server->TurnOnEvents("box");
  const ItemID keys{12000};
  EXPECT_EQ(Event().Int("box_current_id"), 1);
  EXPECT_NE(StatusOf("game/eventBoxGachaRoll", R"({"roll_count":1})"), 0) << "without keys";
  Give(keys, 5000);
  // The stock of box 1 with nothing drawn yet, taken from the tables, is what the draws are
  // compared with.
  BoxGacha::Stock full;
  Arrange([&](Call& call) {
    full = BoxGacha::StockOf(call.Master<EventGachaGroupTable>(), call.Master<EventGachaRewardTable>(), 1, {});
  });
  EXPECT_NE(StatusOf("game/eventBoxGachaReset"), 0) << "the featured prize is still inside";

  std::map<int, int> drawn;
  bool isEmpty = false;
  // Draws go in tens with a smaller last one, so a stock of 23 would be drawn as 10, 10 and 3. The
  // prizes are counted from the repeated reply, which therefore has to name the same ones as the
  // lost one. The flag for a reset may appear with the last prize and not before.
  for (int left = full.Total(); left > 0;) {
    const int count = std::min(left, 10);
    const Json reply = AskTwice("game/eventBoxGachaRoll", fmt::format(R"({{"roll_count":{}}})", count));
    for (const Json& prize : reply["current_rewards"].Items()) ++drawn[prize.Int("reward_group_id")];
    left -= count;
    isEmpty = reply.Bool("reset_flag");
    EXPECT_EQ(isEmpty, left == 0);
  }
  for (const BoxGacha::Prize& prize : full.prizes) EXPECT_EQ(drawn[int(prize.rewards)], prize.total);
  // Five keys a draw, and nothing for the repetitions. The box that follows is open without a
  // request for a reset.
  EXPECT_EQ(Count(keys), 5000 - 5 * full.Total());
  EXPECT_EQ(Event().Int("box_current_id"), 2);
  Give(keys, 20000);
  // The 300 single draws cost 1500 of the new keys. The first refusal ends the test, as the draws
  // after it would tell nothing more.
  for (int i = 0; i < 300; ++i) ASSERT_EQ(StatusOf("game/eventBoxGachaRoll", R"({"roll_count":1})"), 0) << i;
}

TEST_F(EventServerTest, ABoxThatAnUpdateHasEmptiedLeadsToTheNext) {
  server->TurnOnEvents("box");
  const int number = Event().Int("box_gacha_id");
  // The whole stock is entered as drawn without a single draw, so no roll has had the chance to
  // open the next box. This is how a box looks when an update leaves in it no more than the player
  // already has.
  Json drawn = Json::ItemList();
  Arrange([&](Call& call) {
    const BoxGacha::Stock stock =
        BoxGacha::StockOf(call.Master<EventGachaGroupTable>(), call.Master<EventGachaRewardTable>(), number, {});
    for (const BoxGacha::Prize& prize : stock.prizes)
      drawn.Add(Server::ToJson(BoxGachaReward{stock.group, prize.rewards, prize.total}));
    call.Edit(fmt::format("event_box/drawn/{}", number), drawn);
  });
  EXPECT_EQ(Event().Int("box_current_id"), 2);
}

TEST_F(EventServerTest, ABingoCardGivesEachLineOnce) {
  server->TurnOnEvents("bingo");
  Give(ItemID(13000), 1000);
  const Json card = Ask("game/eventBingoInfo");
  EXPECT_EQ(card["time_opened_bingo_stage_ids"].Items().size(), 2u) << "stages 2 and 3 open on the first day";
  EXPECT_EQ(Ask("game/eventBingoInfo")["time_opened_bingo_stage_ids"].Items().size(), 0u) << "they are named once";
  EXPECT_NE(StatusOf("game/eventBingoCardSelect", R"({"bingo_stage":1,"bingo_card_id":2})"), 0) << "nothing is won yet";

  std::set<std::string> lines;
  int featured = 0, left = card.Int("not_selected_num_count");
  // Draws up to three numbers at a time until none are left or the card is full. Each roll is
  // asked twice, and a line that a later roll names again fails at the insertion into the set.
  while (left > 0) {
    const Json reply = AskTwice("game/eventBingoRoll", fmt::format(R"({{"roll_count":{}}})", std::min(left, 3)));
    for (const auto& [line, reward] : reply["acquired_line_rewards"].Members())
      EXPECT_TRUE(lines.insert(line).second) << line;
    featured += !reply["acquired_special_reward_id"].IsNull();
    left = reply.Int("not_selected_num_count");
    const auto& panels = reply["bingo_card_data"].Items();
    // A full card can be reached while some numbers are still undrawn. What is left then enters
    // into the cost below: one ticket for each number that was really drawn.
    if (std::ranges::all_of(panels, [](const Json& panel) { return panel.Bool("selected_flag"); })) break;
  }
  EXPECT_EQ(Count(ItemID(13000)), 1000 - (card.Int("not_selected_num_count") - left));
  EXPECT_EQ(lines.size(), 10u);
  EXPECT_EQ(featured, 1);
  EXPECT_NE(StatusOf("game/eventBingoCardSelect", R"({"bingo_stage":3,"bingo_card_id":1})"), 0)
      << "a stage is left out";
  EXPECT_EQ(Ask("game/eventBingoCardSelect", R"({"bingo_stage":2,"bingo_card_id":1})").Int("bingo_stage"), 2);
  EXPECT_EQ(Ask("debug/bingoCardSelectForce", R"({"bingo_stage":3,"bingo_card_id":1})").Int("bingo_stage"), 3);
  // Each of the twenty numbers is asked for on the new card. One request has to succeed and the
  // others have to fail, because a number can be chosen freely once on a card.
  int chosen = 0;
  for (int number = 1; number <= 20; ++number)
    chosen += StatusOf("game/eventBingoRoll", fmt::format(R"({{"user_selected_num":{}}})", number)) == 0;
  EXPECT_EQ(chosen, 1) << "of each card";
}

TEST_F(EventServerTest, AVoteIsCastForOneTeamAndHasAWinner) {
  server->TurnOnEvents("vote");
  const ItemID tickets{11000};
  const size_t teams = Event()["vote_teams"].Items().size();
  EXPECT_NE(StatusOf("game/eventVoteSelect", fmt::format(R"({{"team_no":{}}})", teams + 1)), 0);
  Ask("game/eventVoteSelect", R"({"team_no":2})");
  EXPECT_NE(StatusOf("game/eventVoteSelect", R"({"team_no":1})"), 0) << "it can't be changed";
  EXPECT_NE(StatusOf("game/eventVotePut"), 0) << "without tickets";
  // The first figure is what is given, the second the total afterwards: 15, and then 5 more make
  // 20. If the repeated request were taken for a new vote, it would find no tickets left.
  for (const auto& [more, cast] : {std::pair(15, 15), {5, 20}}) {
    Give(tickets, more);
    EXPECT_EQ(AskTwice("game/eventVotePut", "{}").Int("vote_count"), cast);
  }
  EXPECT_EQ(Count(tickets), 0);
  EXPECT_EQ(State<Server::PresentBox>().presents.size(), 2u) << "for 5 and 15 votes";

  Pass(TimeSpan::FromDays(2));
  EXPECT_EQ(Event().Int("vote_state"), 1);
  EXPECT_EQ(Event()["vote_interim_result"].Items().size(), teams);
  server->SetNow(Server::FromJson<DateTime>(Event()["event_end_time"]).AddSeconds(60));
  EXPECT_EQ(Event().Int("vote_state"), 2);
  EXPECT_EQ(StatusOf("game/eventVotePut"), 10025) << "it is over";
  // Voting is over but the event still stands in the calendar. Points offered now are not added,
  // so the total stays 0.
  Arrange([](Call& call) { EXPECT_EQ(Server::AddEventPoints(call, 100).after, 0); });
  Pass(TimeSpan::FromHours(7));
  // One reply is kept for both checks, since the result is told on a single visit and is missing
  // from the next.
  const Json home = Home();
  const int winner = home["event"].Int("vote_win_team_no");
  EXPECT_GT(winner, 0);
  EXPECT_EQ(home["event_vote_result"].Int("vote_win_team_no"), winner);
  EXPECT_FALSE(Home().Has("event_vote_result"));
}

TEST_F(EventServerTest, AVotesWinnerIsToldWhenTheNextEventHasBegun) {
  server->TurnOnEvents("vote");
  Ask("game/eventVoteSelect", R"({"team_no":2})");
  Pass(TimeSpan::FromDays(70));
  EXPECT_TRUE(Home().Has("event_vote_result"));
  EXPECT_FALSE(Home().Has("event_vote_result"));
}

TEST_F(EventServerTest, AVotesWinnerIsToldWhenTheNextVoteHasBegun) {
  server->TurnOnEvents("vote");
  Ask("game/eventVoteSelect", R"({"team_no":2})");
  // After a full round the same event is back under the same number. The old choice must not count
  // as one for the new vote, and the result of the old vote must still be told.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  const Json home = Home();
  EXPECT_EQ(home["event"].Int("vote_chosen_team_no"), 0) << "another vote";
  EXPECT_TRUE(home.Has("event_vote_result"));
}

// Players can go back to an older version, which lacks the newest vote or some of its teams.
TEST_F(EventServerTest, AVoteThatTheContentLacksIsToldOnceItIsBack) {
  server->TurnOnEvents("vote");
  Ask("game/eventVoteSelect", R"({"team_no":2})");
  const auto edit = [this](const char* member, int value) {
    Arrange([&](Call& call) { call.Edit(fmt::format("event_vote/{}", member), value); });
  };
  // The team is never set back, so the result at the end is told even to a player whose team the
  // content doesn't know. Until then such a choice is shown as none.
  edit("team", 9);
  EXPECT_EQ(Event().Int("vote_chosen_team_no"), 0);
  const int vote = Event().Int("event_id");
  // With an unknown vote nothing can be told, but the visit must not drop it either: once the
  // number is right again, the result appears.
  edit("event", 999);
  Pass(TimeSpan::FromDays(70));
  EXPECT_FALSE(Home().Has("event_vote_result"));
  edit("event", vote);
  EXPECT_TRUE(Home().Has("event_vote_result"));
}

TEST_F(EventServerTest, AReprintFollowsTheOtherWhenItsRewardsAreEarned) {
  server->TurnOnEvents("reprint");
  EXPECT_EQ(Event()["rewards"].Items().size(), 0u) << "nothing is chosen yet";
  const Json chosen = Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})")["event"];
  EXPECT_EQ(chosen.Int("multiple_replay_id"), 1);
  EXPECT_NE(StatusOf("game/multipleReplayEventSelect", R"({"multiple_replay_id":2})"), 0) << "it isn't finished";
  // 15000 points finish the first reprint. Before that no other can be chosen, and afterwards the
  // first can't be chosen again. The choice of the second sets the points to 0 and pays its step
  // at 0 points, which opens a story.
  Earn(15000);
  EXPECT_NE(StatusOf("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})"), 0) << "it was played already";
  const Json reply = Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":2})");
  EXPECT_EQ(reply["event"]["completed_multiple_replay_ids"].Items().size(), 1u);
  EXPECT_EQ(reply["items"].Int("10000"), 0);
  constexpr int firstStory = 1021;
  EXPECT_TRUE(State<Server::Stories>().unlocked[StoryType::Event].contains(firstStory)) << "it opens at 0 points";
}

TEST_F(EventServerTest, AReprintThatIsGoneLeavesItsPointsToTheNext) {
  server->TurnOnEvents("reprint");
  Home();
  Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})");
  Earn(1000);
  // No reprint has this number, so the choice counts as none. The player may then take the second
  // without having finished the first, keeps the 1000 points, and isn't paid again for the steps
  // below them.
  Arrange([](Call& call) { call.Edit("event_reprint/chosen", 99); });
  EXPECT_EQ(Event().Int("multiple_replay_id"), 0);
  const Json reply = Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":2})");
  EXPECT_EQ(reply["event"].Int("multiple_replay_id"), 2);
  EXPECT_TRUE(reply["received_items"].Items().empty()) << "the steps were paid";
  EXPECT_EQ(Count(ItemID(10000)), 1000);
}

TEST_F(EventServerTest, WhatIsEarnedBeforeTheFirstReprintIsChosenCountsForIt) {
  server->TurnOnEvents("reprint");
  // There are no steps to pay these points for yet. The choice below pays those up to 400 and
  // leaves the points as they are.
  Earn(400);
  Home();
  Ask("game/trainingStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"items":[]})");
  // The run meets its disaster before the choice is made. It must survive that choice, since
  // nothing was chosen before that it could have belonged to.
  server->Arrange(uid, Server::FindEndpoint("walk/trainingDisaster")->rule, Json::Object({{"rank", 3}}));
  const Json reply = Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})");
  EXPECT_FALSE(reply["received_items"].Items().empty()) << "of the steps that it has reached";
  EXPECT_EQ(Count(ItemID(10000)), 400);
  const Json met = Ask("game/eventHitDisaster", R"({"disaster_token":"disaster-1-1"})");
  EXPECT_EQ(met["disaster"].Int("rank"), 3) << "only another choice ends the run's disasters";
}

// As the party screen shows it: the trained card counts, too, a friend's without its limit breaks, and the sum is
// limited. An event's pass raises both.
TEST_F(EventServerTest, ATeamsBonusFollowsTheClientsRule) {
  server->TurnOnEvents("point");
  std::optional<Server::EventTurn> turn;
  // The turn is kept for the whole test, so that the bonus can still be worked out for this event
  // when it is over. The moment is kept apart from it and handed on with each call.
  Arrange([&](Call& call) { turn = Server::CurrentEvent(call); });
  DateTime when = server->Now();
  const auto bonus = [&](const Server::Team& team) {
    int percent = 0;
    Arrange([&](Call& call) { percent = Server::BonusOf(call, *turn, team, when); });
    return percent;
  };
  const Server::Card hero{.row_id = 1, .card_id = CardId(46)}, onlyAsForm{.row_id = 2, .card_id = CardId(31)};
  const Server::Card own{.row_id = 3, .card_id = CardId(25), .limit_break_count = 1};
  const Server::Card friends{.card_id = CardId(25), .limit_break_count = 1};
  EXPECT_EQ(bonus({.trained = hero, .party = {onlyAsForm}}), 30);
  // The friend's card and the player's own below are the same card with the same limit break. Lent
  // by the friend it brings the sum to 45, and as an own card to 60, because its limit break
  // counts.
  EXPECT_EQ(bonus({.trained = hero, .support = friends}), 45);
  EXPECT_EQ(bonus({.trained = hero, .support = own}), 60);
  EXPECT_EQ(bonus({.trained = hero, .party = {own}, .support = friends}), 60) << "the limit";
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  Ask("game/standInPurchase", R"({"shop_item_id":23,"price":600})");
  // The pass adds half: 30 becomes 45, and the limit rises from 60 to 90.
  EXPECT_EQ(bonus({.trained = hero, .party = {onlyAsForm}}), 45);
  EXPECT_EQ(bonus({.trained = hero, .party = {own}, .support = friends}), 90);
  const std::string page = Files::Read(SampleContent() / "HTML/eventchara/event_bonus_106.html").value();
  EXPECT_TRUE(page.contains("+60%") && page.contains("+90%")) << "it tells both limits";
  // The clock moves on but the moment handed over doesn't, as for a run that ended while the pass
  // was valid. With the present moment the same team is back at 30.
  Pass(TimeSpan::FromDays(5));
  EXPECT_EQ(bonus({.trained = hero, .party = {onlyAsForm}}), 45) << "of a run that is collected late";
  when = server->Now();
  EXPECT_EQ(bonus({.trained = hero, .party = {onlyAsForm}}), 30);
}

// The web store sells to players who haven't come home since the last event, and whose training waits there.
TEST_F(EventServerTest, TrainingKeepsThePassOfItsEventWhenThatOfTheNextIsBoughtFirst) {
  const auto buyPass = [this] {
    Arrange([](Call& call) { Server::SellProduct(call, ManaShopId(23), Server::Store::Maker); });
  };
  const auto earned = [this] { return Server::ToJson(State<Server::Training>().run->lateDrops).Write(); };
  server->TurnOnEvents("replay");
  const std::string first = uid, second = server->AddPreparedPlayer("ソラ", "phone");
  // Both players get the same pass and the same training in the first event. The loop leaves uid
  // at the second player, who goes on below.
  for (const std::string& player : {first, second}) {
    uid = player;
    Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
    Home();
    Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
    buyPass();
    Ask("game/trainingAutoStart", R"({"resin_id":30,"party_no":1,"friend_slot_type":-1,"auto_count":4})");
    // Both runs get the same trained card, so their teams don't give them different bonuses.
    Arrange([](Call& call) { call.State<Server::Training>().run->team.trained.card_id = CardId(46); });
  }
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfATurn));
  // The second player buys the new event's pass before coming home, while the old training still
  // waits. The first comes home without buying, and their late drops have to be equal.
  buyPass();
  Home();
  const std::string boughtFirst = earned();
  uid = first;
  Home();
  EXPECT_EQ(boughtFirst, earned());
}

// Its record shows what a battle adds.
TEST_F(EventServerTest, ACharactersBonusFollowsThePassAndTheChosenReprint) {
  const auto join = [&](int form) {
    Arrange([&](Call& call) { Server::AddCharacter(call, {.mission_char_id = MissionCharaId(form)}); });
  };
  // Reads the last entry, so it speaks of the character that joined last.
  const auto bonusIn = [](const Json& list) { return list.Items().back().Number("special_bonus"); };
  server->TurnOnEvents("reprint");
  join(1);
  EXPECT_EQ(bonusIn(User()["mission_characters"]), 0);
  EXPECT_EQ(bonusIn(Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})")["char_bonuses"]), 10);

  server->TurnOnEvents("point");
  join(36);
  EXPECT_EQ(bonusIn(User()["mission_characters"]), 15);
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  // The pass raises the 15 percent by half to 22.5, which is shown as 23. The reply to the
  // purchase must already have the new figure, just as the next reading of the user does.
  EXPECT_EQ(bonusIn(Ask("game/standInPurchase", R"({"shop_item_id":23,"price":600})")["char_bonuses"]), 23);
  EXPECT_EQ(bonusIn(User()["mission_characters"]), 23);
}

TEST_F(EventServerTest, ACharactersBonusInTheTowerEndsWithItsTurn) {
  server->TurnOnEvents("caulis");
  const int event = Event().Int("event_id");
  Arrange([&](Call& call) {
    Server::AddCharacter(
        call, {.mission_char_id = MissionCharaId(1), .special_bonus = 20, .effective_event_id = EventId(event)});
  });
  const auto bonus = [&] { return User()["mission_characters"].Items().back().Number("special_bonus"); };
  EXPECT_EQ(bonus(), 20);
  // The event's number alone doesn't tell one turn from another: after a round the tower is back
  // under the same one, and the bonus kept for it must still have ended.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  EXPECT_EQ(bonus(), 0);
  EXPECT_EQ(Event().Int("event_id"), event) << "it is back under the same number";
}

TEST_F(EventServerTest, TheCollectionPaysThoseWhoTakePart) {
  server->TurnOnEvents();
  EXPECT_FALSE(Ask("game/collectItemCpInfo").Bool("entry_flag"));
  Pass(TimeSpan::FromDays(5));
  EXPECT_FALSE(Home().Has("collect_item_cp_info"));
  // A single item is enough to take part. The news doesn't come at once but on the first visit of
  // the next day, and not a second time.
  Give(ItemID(15000), 1);
  EXPECT_FALSE(Home().Has("collect_item_cp_info")) << "only in the morning";
  Pass(TimeSpan::FromDays(1));
  const Json home = Home();
  EXPECT_EQ(home["collect_item_cp_info"]["reward"].String("need_item_count"), "1000000") << "of three";
  EXPECT_FALSE(Home().Has("collect_item_cp_info"));
  // The player has given one item, so a total this high has to include what the others collect.
  EXPECT_GT(Ask("game/collectItemCpInfo").Long("total_item_count"), 100'000);
  // A round later the news is still that of the turn in which the player took part, with its
  // highest goal. The new collection begins without them.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  EXPECT_EQ(Home()["collect_item_cp_info"]["reward"].String("need_item_count"), "12000000") << "of the former turn";
  EXPECT_FALSE(Ask("game/collectItemCpInfo").Bool("entry_flag"));
}

TEST_F(EventServerTest, TheCollectionCountsTrainingThatEndedWhileItGathered) {
  server->TurnOnEvents();
  Arrange(Server::FindEndpoint("walk/unlockTrainingAuto")->rule);
  const Json home = Home();
  const auto& campaigns = home["campaigns"].Items();
  const auto collection = std::ranges::find_if(
      campaigns, [](const Json& one) { return one.Int("campaign_type") == int(CampaignType::CollectItem); });
  // Without the campaign there is no date to read, so the test ends here instead of going on.
  ASSERT_NE(collection, campaigns.end());
  server->SetNow(Server::FromJson<DateTime>((*collection)["date1"]) - TimeSpan::FromHours(1));  // it gathers until then
  // The run ends within the hour that is left and is collected two hours after the gathering has
  // stopped, and its 20 items still count. The second run starts too late and adds none.
  TrainAndReturnAfter(3);
  EXPECT_EQ(Count(ItemID(15000)), 20);
  TrainAndReturnAfter(3);
  EXPECT_EQ(Count(ItemID(15000)), 20);
}
