// Whole runs through the ordeal rooms, played without a scene and reported to the server.
#include "caulis/dungeon/rooms/room_play.h"
#include "core/json.h"
#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "engine/world.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

using namespace CaulisEvent;
using namespace Server;

namespace {

struct Killed {};

// Answers at once. It may end the program at any save, and while it shows anything.
struct SilentStage : RoomStage {
  void Save() override {
    stored = WriteSave(run->save);
    MayBeKilled();
  }
  void MayBeKilled() {
    if (chance.Int(0, 100) < killPercent) throw Killed();
  }
  void Show() {
    EXPECT_EQ(stored, WriteSave(run->save)) << "who leaves now must not undo what they see";
    MayBeKilled();
  }
  Task<> Walk(DungeonPlace) override { co_return; }
  Task<> PlayCutin(CutinData data, bool) override {
    Show();
    const CutinTexts texts = GetText(data, 10, 30);
    EXPECT_FALSE(texts.first.empty()) << int(data.roomType);
    if (texts.second.contains("Lvが上がった")) EXPECT_GT(data.newBlessValue, data.preBlessValue);
    co_return;
  }
  Task<> AnimateTreasure(std::vector<bool>) override {
    Show();
    co_return;
  }
  Task<> ShowTrap(int, int, int) override {
    Show();
    co_return;
  }
  Task<> ShowSkill(CaulisSkillType, bool) override {
    Show();
    co_return;
  }
  Task<> ShowBattle() override {
    Show();
    const BattleInfo& battle = *run->save.battleInfo;
    EXPECT_FALSE(battle.battleReport.turn_count > 0 && battle.canSurpriseAttackAndFirstStrike) << "a second attempt";
    co_return;
  }
  Task<> Lose(std::optional<DungeonRun::Disaster> disaster, int) override {
    ++losses;
    if (!disaster) Show();
    co_return;
  }
  Task<> ChooseBlessing(CaulisBeastBlessingType offered, KeepBlessing keep) override {
    EXPECT_EQ(ReadSave(stored).NewBeastBlessingType, int(offered)) << "who leaves now must find the same again";
    keep(offered);
    Show();
    co_return;
  }

  DungeonRun* run = nullptr;
  std::string stored;
  Random chance{7};
  int killPercent = 0, losses = 0;
};

DungeonPlace AnyWay(const DungeonRun& run, Random& chance) {
  std::vector<DungeonPlace> ways;
  for (const MapRow& room : run.save.mapInfos) {
    const DungeonPlace place{room.phase_id, room.space_no};
    const bool isTapped = place.phase == run.save.actualPhaseid + movablePhases;
    if (isTapped && !GetRoomAndPath(run.save.mapInfos, run.save.Position(), place).empty()) ways.push_back(place);
  }
  return ways.at(size_t(chance.Int(0, int(ways.size()))));
}

class DungeonRunTest : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    server->TurnOnEvents("caulis");
    Ask("game/caulisInfo");
    Arrange([](Call& call) { call.Grant(ItemID(eventKey), 9000); });
  }

  // score: of each member; its parameters follow.
  void SetParty(int parameter, bool withBeast) {
    std::vector<int> rows;
    Arrange([&](Call& call) {
      for (const int form : {withBeast ? 20 : 30, 1, 40})
        rows.push_back(AddCharacter(call, {.mission_char_id = MissionCharaId(form),
                                           .basic_params = std::vector(5, parameter),
                                           .acquired_characteristics = {CharacteristicId(13)},
                                           .score = 5 * parameter})
                           .row_id);
    });
    Ask("game/caulisDungeonPartyUpdate", Json::Object({{"dungeon_party", rows}}).Write());
  }

  RunTables Tables(Call& call) {
    return {.constants = call.Master<CaulisGlobalTable>(),
            .events = call.Master<CaulisEventDataTable>(),
            .dungeons = call.Master<CaulisDungeonData>(),
            .battles = call.Master<CaulisDungeonDisasterTable>(),
            .disasterGroups = call.Master<CaulisDisasterGroupTable>(),
            .disasters = call.Master<CaulisDisasterTable>(),
            .disasterRanks = call.Master<CaulisDisasterRankTable>(),
            .traitGroups = call.Master<CaulisCharacteristicGroupTable>(),
            .traits = call.Master<CharacteristicTable>(),
            .dungeonDrops = call.Master<CaulisEventDungeonDropGroupTable>(),
            .dropGroups = call.Master<CaulisDropGroup>(),
            .skills = call.Master<CaulisQuestSkillTable>(),
            .meetings = call.Master<CaulisQuestBeastInteractionTable>(),
            .sympathy = call.Master<CaulisSympathyTable>(),
            .blessings = call.Master<CaulisBeastBlessingBonusTable>()};
  }

  void Start(int dungeon) {
    const Json reply =
        Ask("game/caulisDungeonStart", Json::Object({{"dungeon_id", dungeon}, {"key_rate_id", 1}}).Write());
    Arrange([&](Call& call) {
      const Caulis& caulis = call.State<Caulis>();
      RunSetting setting{.event = caulis.event,
                         .dungeon = DungeonId(dungeon),
                         .hasBeast = caulis.run->hasBeast,
                         .sympathyLevel = 3,
                         .beastName = "フルル",
                         .partnerName = "ネンネ",
                         .heldBlessing = caulis.blessing,
                         .heldClears = caulis.blessingClears};
      for (const int row : caulis.run->party) {
        const Character& member = call.State<Characters>().Owned(row);
        const MyMiniInfo record = RecordOf(member);
        setting.party.push_back({.rowId = row,
                                 .form = member.mission_char_id,
                                 .charaId = call.Master<MissionCharacterTable>(member.mission_char_id).chara_id,
                                 .name = "だれか",
                                 .power = CaulisPowerOf(record, call.Master<CaulisGlobalTable>()),
                                 .maxHp = CaulisHpOf(record),
                                 .traits = record.tokusei});
      }
      run.emplace(Tables(call), setting, chance);
      run->Begin(reply["map_ids"].Items().front().Int(), 1, call.Master<CaulisDungeonMap>().GetMap(caulis.run->map));
    });
    stage.run = &*run;
    stage.stored = WriteSave(run->save);
  }

  Task<> PlayOn(bool* isOver) {
    RoomPlay play(*run, stage);
    try {
      co_await play.RecoverFallen();
      const auto& save = run->save;
      const bool isDecided = save.nextPhaseId != DungeonSaveData::none;
      *isOver = co_await play.DecisionRoom(isDecided ? DungeonPlace{save.nextPhaseId, save.nextRoomId}
                                                     : AnyWay(*run, chance));
    } catch (const Killed&) {
      run->save = ReadSave(stage.stored);
    }
  }

  void PlayToTheEnd() {
    bool isOver = false;
    for (int step = 0; step < 500 && !isOver; ++step) StartGlobalTask(PlayOn(&isOver));
    ASSERT_TRUE(isOver);
  }

  std::string ReportBody() const { return Manager::CaulisDungeonResult(run->Report()).GetDataToSend(); }
  int Keys() { return State<Items>().Count(ItemID(eventKey)); }

  static constexpr int eventKey = 14002;
  World world;
  Random chance{1};
  SilentStage stage;
  std::optional<DungeonRun> run;
};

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

TEST_F(DungeonRunTest, DamagedSavesAreRefused) {
  SetParty(300, true);
  Start(1);
  EXPECT_EQ(WriteSave(ReadSave(stage.stored)), stage.stored);
  for (const std::string text : {"", "{", "[]", "{}", R"({"mapInfos":[],"actualPhaseid":1})", R"({"partyHp":"x"})"})
    EXPECT_THROW(ReadSave(text), JsonError) << text;
  EXPECT_FALSE(ReadSave(WriteSave({.playDungeonId = 1})).HasBegun());
}

}  // namespace
