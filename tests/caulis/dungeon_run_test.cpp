// Whole runs through the ordeal rooms, played without a scene and reported to the server.
#include "tests/caulis/dungeon_run.h"

using namespace CaulisEvent;

namespace {

// Plays 40 runs for each of three strengths in each of three rooms, and compares what the server
// pays with what the run counted itself.
TEST_F(DungeonRunTest, TheServerAcceptsEveryRun) {
  constexpr int runs = 40;
  for (const int parameter : {120, 380, 700})
    for (const int dungeon : {1, 2, 3}) {
      // Rooms 2 and 3 are locked until the ones before them have been cleared.
      Arrange([](Call& call) { call.State<Caulis>().clears = {{DungeonId(1), 9}, {DungeonId(2), 9}}; });
      // Room 2 is played without the beast, so that reports of both kinds of party are covered.
      SetParty(parameter, dungeon != 2);
      int clean = 0;
      for (int i = 0; i < runs; ++i) {
        Start(dungeon);
        stage.losses = 0;
        PlayToTheEnd();
        // Counted after the play and just before the report, because it is the result request that
        // takes the keys.
        const int keys = Keys();
        const Json reply = Ask("game/caulisDungeonResult", ReportBody());
        // Returned keys already lessen the drop in the count, so they are added back: at a cost of
        // 10 with 3 returned, the count falls by 7, and 7 + 3 = 10.
        EXPECT_EQ(keys - Keys() + reply.Int("return_key_count"),
                  run->tables.dungeons.GetInfo(DungeonId(dungeon)).key_cost);
        const bool isPromised = run->GetBeastBlessingType() == Manager::CaulisBeastBlessingType::CaulisKeyReturn;
        // Keys come back exactly when the beast was there and its blessing promised them.
        EXPECT_EQ(reply.Int("return_key_count") > 0, run->setting.hasBeast && isPromised);
        EXPECT_EQ(TreasuresPaid(reply), TreasuresFound());
        // Only printed, to show how hard the rooms are; a defeat doesn't fail the test.
        clean += stage.losses == 0;
      }
      fmt::print("room {}, parameters of {}: {} of {} runs without a defeat\n", dungeon, parameter, clean, runs);
    }
}

TEST_F(DungeonRunTest, ItsKeysMultiplyWhatItGains) {
  SetParty(700, true);
  Start(1);
  PlayToTheEnd();
  const Json once = Ask("game/caulisDungeonResult", ReportBody());
  Arrange([](Call& call) {
    Caulis& caulis = call.State<Caulis>();
    // A finished run can't be reported again, so it is put back as the current one. The same
    // report then differs in nothing but its key rate.
    caulis.run = caulis.finished;
    caulis.run->keyRate = 2;
  });
  const Json twice = Ask("game/caulisDungeonResult", ReportBody());
  for (const auto& [data, gain] :
       {std::pair("forging_sage_league", "base_point"), std::pair("sympathy_data", "get_sympathy_exp")}) {
    EXPECT_GT(once[data].Int(gain), 0) << gain;
    EXPECT_EQ(twice[data].Int(gain), 2 * once[data].Int(gain)) << gain;
  }
}

// The first round reports on the day of the start and counts 1. In the second a day passes between
// play and report, so the new day's count must stay 0.
TEST_F(DungeonRunTest, ANightlyRunCountsForTheDayOnWhichItBegan) {
  SetParty(700, true);
  for (const int clears : {1, 0}) {
    Start(1);
    PlayToTheEnd();
    if (clears == 0) Pass(TimeSpan::FromDays(1));
    Ask("game/caulisDungeonResult", ReportBody());
    EXPECT_EQ(Ask("game/caulisInfo")["dungeon_data"]["clear_counts"].Int("1", 0), clears);
  }
}

TEST_F(DungeonRunTest, OnlyItsRoomGivesABlessing) {
  SetParty(300, true);
  // Runs that brought a blessing are reported and replaced by new ones until one ends without.
  // That one stays unreported, so the false claim below can be made with it.
  const auto play = [&] {
    Start(1);
    PlayToTheEnd();
    return run->save.LastGetBlessingType;
  };
  while (play() != DungeonSaveData::none) Ask("game/caulisDungeonResult", ReportBody());
  run->save.LastGetBlessingType = int(Manager::CaulisBeastBlessingType::CaulisKeyReturn);
  // A status other than 0 means that the server refused the request.
  EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0);
}

// Each save and each thing shown is a chance of 40 in 100 to be killed, so runs break off in many
// different places.
TEST_F(DungeonRunTest, ARunGoesOnAfterBeingKilledAtAnyMoment) {
  SetParty(300, true);
  stage.killPercent = 40;
  for (int i = 0; i < 60; ++i) {
    Start(1);
    PlayToTheEnd();
    std::set<int> phases;
    // The insertion fails if a phase is there already, which would mean that a resumed run had
    // cleared a room twice. The count of 25 below shows that none was skipped either.
    for (const auto& room : run->save.clearedRoomDetails) EXPECT_TRUE(phases.insert(room.phase_id).second);
    EXPECT_EQ(phases.size(), 25u);
    const Json reply = Ask("game/caulisDungeonResult", ReportBody());
    EXPECT_EQ(TreasuresPaid(reply), TreasuresFound());
  }
}

TEST_F(DungeonRunTest, ItsResultTellsOnlyTheSympathyThatTheBeastHadRoomFor) {
  SetParty(700, true);
  // Far more than the beast can take, so its sympathy stands at the top before the loop.
  Arrange([](Call& call) { GainSympathy(call, 1'000'000); });
  for (const int room : {5, 0, -100}) {  // below 0 after newer content, which had more levels
    // Makes this much room below the top: 5 leaves space for 5 points, and -100 lifts the value
    // 100 above it.
    Arrange([&](Call& call) { call.State<Caulis>().sympathy -= room; });
    Start(1);
    PlayToTheEnd();
    const Json sympathy = Ask("game/caulisDungeonResult", ReportBody())["sympathy_data"];
    const int gained = sympathy.Int("get_sympathy_exp") + sympathy.Int("beast_blessing_sympathy_exp");
    // Above the top the gain is 0 and not negative: for -100, max(-100, 0) = 0.
    EXPECT_EQ(gained, std::max(room, 0));
    EXPECT_EQ(State<Caulis>().sympathy, sympathy.Int("before_sympathy_exp") + gained);
  }
}

TEST_F(DungeonRunTest, TreasuresWhoseReplyWasLostAreToldWhenTheEventIsOver) {
  SetParty(700, true);
  Start(1);
  PlayToTheEnd();
  Send("game/caulisDungeonResult", ReportBody(), 1);
  // One minute past the end of the turn, so that the login finds the event over.
  Pass(State<Caulis>().turnEnd - server->Now() + TimeSpan::FromMinutes(1));
  Ask("game/login");
  const Json rewards = Home()["user"]["caulis_explore_reward"];
  ASSERT_EQ(rewards.Items().size(), 1u);
  int found = 0;
  // An entry has a count of its own, so the counts are added up and not the entries.
  for (const Json& reward : rewards.Items()[0]["drop_items"].Items()) found += reward.Int("count");
  EXPECT_GE(found, TreasuresFound());
}

TEST_F(DungeonRunTest, TheServerRefusesWhatNoRunBrings) {
  EXPECT_NE(StatusOf("game/caulisDungeonStart", R"({"dungeon_id":1,"key_rate_id":1})"), 0) << "without a party";
  SetParty(300, true);
  EXPECT_NE(StatusOf("game/caulisDungeonStart", R"({"dungeon_id":2,"key_rate_id":1})"), 0) << "a locked room";
  Start(1);
  Start(1);  // once more, as after a lost reply
  PlayToTheEnd();
  // Each cheat starts from this copy, so a refusal has just one possible cause.
  const DungeonSaveData honest = run->save;
  const auto refuses = [&](const char* what, const std::function<void(DungeonSaveData&)>& cheat) {
    run->save = honest;
    cheat(run->save);
    EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0) << what;
  };
  refuses("a missing room", [](auto& save) { save.clearedRoomDetails.erase(save.clearedRoomDetails.begin() + 3); });
  refuses("another column", [](auto& save) { save.clearedRoomDetails[5].space_no = 9; });
  // Moves a room without a disaster to another of the same phase and kind, so that only its
  // distance can give it away. From column 2 a room in column 4 is too far, as |4 - 2| > 1. The
  // search starts at 1 because it needs the room before.
  refuses("a leap to a room of the same kind", [](auto& save) {
    auto& rooms = save.clearedRoomDetails;
    for (size_t i = 1; i < rooms.size(); ++i)
      for (const MapRow& other : save.mapInfos)
        if (!rooms[i].disaster_rank && other.phase_id == rooms[i].phase_id && other.quest_type == rooms[i].quest_type &&
            std::abs(other.space_no - rooms[i - 1].space_no) > 1) {
          rooms[i].space_no = other.space_no;
          return;
        }
    // Without such a room the save would stay honest and the check would prove nothing.
    ADD_FAILURE() << "there is none";
  });
  refuses("a stronger disaster than the room has", [](auto& save) {
    std::ranges::find(save.clearedRoomDetails, 1, &Manager::CaulisRoomDetail::disaster_rank)->disaster_rank = 3;
  });
  refuses("negative damage", [](auto& save) { save.battelReport.front().damage_from_disaster = -5; });
  // The honest report comes after all the refused ones and must still be accepted, so a refusal
  // may not use up the run.
  run->save = honest;
  Arrange([](Call& call) {
    // The bonus belongs to event 999, which isn't the one being played, so it must bring no
    // points.
    for (Character& one : call.State<Characters>().owned) one.effective_event_id = EventId(999), one.special_bonus = 50;
  });
  EXPECT_EQ(Ask("game/caulisDungeonResult", ReportBody())["event_point_data"].Int("special_bonus_event_pt"), 0)
      << "they were trained for another event";
  EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0) << "twice";
}

// Unlike the cheats above, such values are accepted but cut to what a run can bring.
TEST_F(DungeonRunTest, AReportCountsForAtMostWhatARunCanBring) {
  SetParty(300, true);
  Start(1);
  PlayToTheEnd();
  for (auto& room : run->save.clearedRoomDetails) room.drop_n = room.drop_r = INT_MAX;
  // Battles of INT_MAX would overflow in the client's sum; at a hundredth, about 21 million, up to
  // 100 of them fit.
  for (auto& battle : run->save.battelReport) battle.damage_from_party = INT_MAX / 100;  // the client adds them up
  run->save.partyHp[0] = INT_MAX;
  const Json reply = Ask("game/caulisDungeonResult", ReportBody());
  EXPECT_LT(TreasuresPaid(reply), 60);
  const Json score = State<Caulis>().highScores[DungeonId(1)]["final_battle_score"];
  EXPECT_LT(score.Int("damage_from_party"), 1'000'000);
  EXPECT_EQ(score["char_hps_final"].Items()[0].Int(), score["char_hps_max"].Items()[0].Int());
}

// Planners change the tower's tables from turn to turn. The server's limits follow them, and a run that was on its way
// is paid as it was played, up to the new limits.
TEST_F(DungeonRunTest, RunsArePaidWhateverTheTablesSay) {
  // Scales the given columns, last one included, and rounds up so that small values don't vanish:
  // at 0.5 a 3 becomes 2 and a 1 stays 1. A factor of 1 brings the original tables back.
  const auto scale = [this](float factor) {
    const auto scaled = [factor](size_t first, size_t last) {
      return [=](Z8MasterData::Row& row) {
        for (size_t i = first; i <= last; ++i) row[i] = std::to_string(int(std::ceil(std::stof(row[i]) * factor)));
      };
    };
    ChangeSheet<Manager::CaulisDungeonData>(137, scaled(3, 3));
    ChangeSheet<Manager::CaulisDungeonDisasterTable>(146, scaled(4, 8));
    ChangeSheet<Manager::CaulisDisasterTable>(148, scaled(4, 6));
  };
  const auto moveMaps = [this](int columns) {
    ChangeSheet<Manager::CaulisDungeonMap>(
        139, [=](Z8MasterData::Row& row) { row[2] = std::to_string(std::stoi(row[2]) + columns); });
  };
  // Gathers the warnings in the log, by which the server tells that it has cut a report.
  std::string cut;
  const Log::Listener listener([&](Log::Level level, std::string_view line) {
    if (level == Log::Level::Warning) cut += line;
  });
  SetParty(700, true);
  for (const float factor : {0.5f, 1.5f, 3.f})
    for (const bool changesOnTheWay : {false, true}) {
      SCOPED_TRACE(fmt::format("{} {}", factor, changesOnTheWay));
      // A change on the way starts from the original tables and meets the scaled ones only at the
      // report.
      scale(changesOnTheWay ? 1 : factor);
      Start(1);
      // Read at the start, as the price agreed then must hold even if the tables change before the
      // report.
      const int price = State<Caulis>().run->terms->keys, held = Keys();
      PlayToTheEnd();
      scale(factor);
      // The flag counts as a number here: the maps move by one column after a change on the way,
      // otherwise by none.
      moveMaps(changesOnTheWay);
      // Drops the warnings from the start and the play, so that only those about the report count.
      cut.clear();
      const Json reply = Ask("game/caulisDungeonResult", ReportBody());
      EXPECT_EQ(held - Keys() + reply.Int("return_key_count"), price);
      // After a change to half, half of the treasures must still be paid; after one to three
      // times, all of them, as min(3, 1) = 1.
      EXPECT_GE(TreasuresPaid(reply), TreasuresFound() * (changesOnTheWay ? std::min(factor, 1.f) : 1));
      if (!changesOnTheWay) EXPECT_EQ(cut, "");
      moveMaps(0);
    }
}

TEST_F(DungeonRunTest, ItsKeysMustBeThereAtTheStartAndARecoveryIsPaidOnce) {
  const auto hold = [this](int item, int count) {
    Arrange([=](Call& call) { call.State<Items>().counts[ItemID(item)] = count; });
  };
  constexpr int key = 14002, stones = 2;
  const std::string start = R"({"dungeon_id":1,"key_rate_id":3})", recovery = R"({"item_id":2,"retry_count":0})";
  SetParty(300, true);
  hold(key, 29);
  EXPECT_NE(StatusOf("game/caulisDungeonStart", start), 0) << "it takes three times ten";
  hold(key, 30);
  Ask("game/caulisDungeonStart", start);
  // Enough for two recoveries of 20, so the second request is refused for its repeated retry_count
  // and not for want of stones.
  hold(stones, 40);
  Ask("game/caulisDungeonContinue", recovery);
  EXPECT_NE(StatusOf("game/caulisDungeonContinue", recovery), 0);
  EXPECT_EQ(State<Items>().Count(ItemID(stones)), 20);

  Pass(TimeSpan::FromDays(1));  // the rate of five keys opens on the second day
  // Five times the ten keys of this room.
  hold(key, 50);
  Ask("game/caulisDungeonStart", R"({"dungeon_id":1,"key_rate_id":4})");
  // The run keeps the id 4 of the rate and not its five keys.
  EXPECT_EQ(State<Caulis>().run->keyRate, 4) << "its id";
}

TEST_F(DungeonRunTest, DamagedSavesAreRefused) {
  SetParty(300, true);
  Start(1);
  EXPECT_EQ(WriteSave(ReadSave(stage.stored)), stage.stored);
  for (const std::string text : {"", "{", "[]", "{}", R"({"mapInfos":[],"actualPhaseid":1})", R"({"partyHp":"x"})"})
    EXPECT_THROW(ReadSave(text), JsonError) << text;
  // A save that knows only its dungeon can be read, but doesn't count as a run under way.
  EXPECT_FALSE(ReadSave(WriteSave({.playDungeonId = 1})).HasBegun());
}

}  // namespace
