// Whole runs through the ordeal rooms, played without a scene and reported to the server.
#include "tests/caulis/dungeon_run.h"

using namespace CaulisEvent;

namespace {

TEST_F(DungeonRunTest, TheServerAcceptsEveryRun) {
  constexpr int runs = 40;
  for (const int parameter : {120, 380, 700})
    for (const int dungeon : {1, 2, 3}) {
      Arrange([](Call& call) { call.State<Caulis>().clears = {{DungeonId(1), 9}, {DungeonId(2), 9}}; });
      SetParty(parameter, dungeon != 2);
      int clean = 0;
      for (int i = 0; i < runs; ++i) {
        Start(dungeon);
        stage.losses = 0;
        PlayToTheEnd();
        const int keys = Keys();
        const Json reply = Ask("game/caulisDungeonResult", ReportBody());
        EXPECT_EQ(keys - Keys() + reply.Int("return_key_count"),
                  run->tables.dungeons.GetInfo(DungeonId(dungeon)).key_cost);
        const bool isPromised = run->GetBeastBlessingType() == Manager::CaulisBeastBlessingType::CaulisKeyReturn;
        EXPECT_EQ(reply.Int("return_key_count") > 0, run->setting.hasBeast && isPromised);
        const int boxes = run->save.NormalItemCount + run->save.RareItemCount;
        EXPECT_EQ(reply["normal_items"].Items().size() + reply["rare_items"].Items().size(), size_t(boxes));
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

TEST_F(DungeonRunTest, OnlyItsRoomGivesABlessing) {
  SetParty(300, true);
  const auto play = [&] {
    Start(1);
    PlayToTheEnd();
    return run->save.LastGetBlessingType;
  };
  while (play() != DungeonSaveData::none) Ask("game/caulisDungeonResult", ReportBody());
  run->save.LastGetBlessingType = int(Manager::CaulisBeastBlessingType::CaulisKeyReturn);
  EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0);
}

TEST_F(DungeonRunTest, ARunGoesOnAfterBeingKilledAtAnyMoment) {
  SetParty(300, true);
  stage.killPercent = 40;
  for (int i = 0; i < 60; ++i) {
    Start(1);
    PlayToTheEnd();
    std::set<int> phases;
    for (const auto& room : run->save.clearedRoomDetails) EXPECT_TRUE(phases.insert(room.phase_id).second);
    EXPECT_EQ(phases.size(), 25u);
    const Json reply = Ask("game/caulisDungeonResult", ReportBody());
    const int boxes = run->save.NormalItemCount + run->save.RareItemCount;
    EXPECT_EQ(reply["normal_items"].Items().size() + reply["rare_items"].Items().size(), size_t(boxes));
  }
}

TEST_F(DungeonRunTest, ItsResultTellsOnlyTheSympathyThatTheBeastHadRoomFor) {
  SetParty(700, true);
  Arrange([](Call& call) { GainSympathy(call, 1'000'000); });
  for (const int room : {5, 0}) {
    Arrange([&](Call& call) { call.State<Caulis>().sympathy -= room; });
    Start(1);
    PlayToTheEnd();
    const Json sympathy = Ask("game/caulisDungeonResult", ReportBody())["sympathy_data"];
    EXPECT_EQ(sympathy.Int("get_sympathy_exp") + sympathy.Int("beast_blessing_sympathy_exp"), room);
  }
}

TEST_F(DungeonRunTest, TreasuresWhoseReplyWasLostAreToldWhenTheEventIsOver) {
  SetParty(700, true);
  Start(1);
  PlayToTheEnd();
  Send("game/caulisDungeonResult", ReportBody(), 1);
  Pass(State<Caulis>().turnEnd - server->Now() + TimeSpan::FromMinutes(1));
  Ask("game/login");
  const Json rewards = Home()["user"]["caulis_explore_reward"];
  ASSERT_EQ(rewards.Items().size(), 1u);
  int found = 0;
  for (const Json& reward : rewards.Items()[0]["drop_items"].Items()) found += reward.Int("count");
  EXPECT_GE(found, run->save.NormalItemCount + run->save.RareItemCount);
}

TEST_F(DungeonRunTest, TheServerRefusesWhatNoRunBrings) {
  EXPECT_NE(StatusOf("game/caulisDungeonStart", R"({"dungeon_id":1,"key_rate_id":1})"), 0) << "without a party";
  SetParty(300, true);
  EXPECT_NE(StatusOf("game/caulisDungeonStart", R"({"dungeon_id":2,"key_rate_id":1})"), 0) << "a locked room";
  Start(1);
  Start(1);  // once more, as after a lost reply
  PlayToTheEnd();
  const DungeonSaveData honest = run->save;
  const auto refuses = [&](const char* what, const std::function<void(DungeonSaveData&)>& cheat) {
    run->save = honest;
    cheat(run->save);
    EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0) << what;
  };
  refuses("a missing room", [](auto& save) { save.clearedRoomDetails.erase(save.clearedRoomDetails.begin() + 3); });
  refuses("another column", [](auto& save) { save.clearedRoomDetails[5].space_no = 9; });
  refuses("a leap to a room of the same kind", [](auto& save) {
    auto& rooms = save.clearedRoomDetails;
    for (size_t i = 1; i < rooms.size(); ++i)
      for (const MapRow& other : save.mapInfos)
        if (!rooms[i].disaster_rank && other.phase_id == rooms[i].phase_id && other.quest_type == rooms[i].quest_type &&
            std::abs(other.space_no - rooms[i - 1].space_no) > 1) {
          rooms[i].space_no = other.space_no;
          return;
        }
    ADD_FAILURE() << "there is none";
  });
  refuses("many treasures", [](auto& save) { save.clearedRoomDetails.back().drop_r = 50; });
  refuses("a weak last disaster", [](auto& save) { save.clearedRoomDetails.back().disaster_rank = 1; });
  refuses("negative damage", [](auto& save) { save.battelReport.front().damage_from_party = -5; });
  refuses("endless damage", [](auto& save) { save.battelReport.front().damage_from_party = 1'000'000'000; });
  refuses("more HP than the party has", [](auto& save) { save.partyHp[0] = INT_MAX; });
  run->save = honest;
  Arrange([](Call& call) {
    for (Character& one : call.State<Characters>().owned) one.effective_event_id = EventId(999), one.special_bonus = 50;
  });
  EXPECT_EQ(Ask("game/caulisDungeonResult", ReportBody())["event_point_data"].Int("special_bonus_event_pt"), 0)
      << "they were trained for another event";
  EXPECT_NE(StatusOf("game/caulisDungeonResult", ReportBody()), 0) << "twice";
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
  hold(stones, 40);
  Ask("game/caulisDungeonContinue", recovery);
  EXPECT_NE(StatusOf("game/caulisDungeonContinue", recovery), 0);
  EXPECT_EQ(State<Items>().Count(ItemID(stones)), 20);

  Pass(TimeSpan::FromDays(1));  // the rate of five keys opens on the second day
  hold(key, 50);
  Ask("game/caulisDungeonStart", R"({"dungeon_id":1,"key_rate_id":4})");
  EXPECT_EQ(State<Caulis>().run->keyRate, 4) << "its id";
}

TEST_F(DungeonRunTest, DamagedSavesAreRefused) {
  SetParty(300, true);
  Start(1);
  EXPECT_EQ(WriteSave(ReadSave(stage.stored)), stage.stored);
  for (const std::string text : {"", "{", "[]", "{}", R"({"mapInfos":[],"actualPhaseid":1})", R"({"partyHp":"x"})"})
    EXPECT_THROW(ReadSave(text), JsonError) << text;
  EXPECT_FALSE(ReadSave(WriteSave({.playDungeonId = 1})).HasBegun());
}

}  // namespace
