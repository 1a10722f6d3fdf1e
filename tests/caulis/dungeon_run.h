// Ordeals that a test plays to their end without a scene, and whose reports the server accepts.
#pragma once

#include "caulis/dungeon/rooms/room_play.h"
#include "core/formats/compression.h"
#include "core/json.h"
#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/mission/character_info_base.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "engine/world.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/data/sheets.h"
#include "tests/server/server_test.h"

namespace CaulisEvent {

using namespace Server;

// Ends a step of play from within a stage call. PlayOn catches it and goes back to the last stored
// save, as a new launch of the game would.
struct Killed {};

// Shows nothing, and goes on at once. With killPercent it throws Killed now and then, at a save or where it would show
// something, as if the game were killed.
struct SilentStage : RoomStage {
  // The save is stored before the kill may come, so a run killed here resumes with everything it
  // has just saved.
  void Save() override {
    stored = WriteSave(run->save);
    MayBeKilled();
  }
  // With killPercent at 0 no draw is below it, so a run goes undisturbed unless a test asks for
  // kills.
  void MayBeKilled() {
    if (chance.Int(0, 100) < killPercent) throw Killed();
  }
  // Each change to the run has to be saved before the player sees its outcome. Otherwise they
  // could leave and play the moment again for a better one, so the stored text is compared with
  // the run as it stands.
  void Show() {
    EXPECT_EQ(stored, WriteSave(run->save)) << "who leaves now must not undo what they see";
    MayBeKilled();
  }
  Task<> Walk(DungeonPlace) override { co_return; }
  Task<> PlayCutin(CutinData data, bool) override {
    Show();
    const CutinTexts texts = GetText(data, 10, 30);
    EXPECT_FALSE(texts.first.empty()) << int(data.roomType);
    // A text that tells of a risen level must come with a blessing value that did rise.
    if (texts.second.contains("Lvが上がった")) EXPECT_GT(data.newBlessValue, data.preBlessValue);
    co_return;
  }
  Task<> AnimateTreasure(std::vector<bool>) override {
    Show();
    co_return;
  }
  Task<> ShowTrap(int, int) override {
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
    // A report that already holds turns belongs to a battle that was fought before, so the
    // advantage of the first strike must be gone by then.
    EXPECT_FALSE(battle.battleReport.turn_count > 0 && battle.canSurpriseAttackAndFirstStrike) << "a second attempt";
    co_return;
  }
  // Tests read the count of defeats to tell how hard a room is. The comparison with the stored
  // save is made only for a defeat without a disaster.
  Task<> Lose(std::optional<DungeonRun::Disaster> disaster, int) override {
    ++losses;
    if (!disaster) Show();
    co_return;
  }
  // The offer must be in the stored save before the choice is made. Show comes after keep, so it
  // also checks that the choice itself was saved.
  Task<> ChooseBlessing(CaulisBeastBlessingType offered, KeepBlessing keep) override {
    EXPECT_EQ(ReadSave(stored).NewBeastBlessingType, int(offered)) << "who leaves now must find the same again";
    keep(offered);
    Show();
    co_return;
  }

  // Not owned. Start points it to the fixture's run, which Save and Show read, so Start has to
  // come before any play.
  DungeonRun* run = nullptr;
  // The last save as text, from which a killed run resumes.
  std::string stored;
  // Apart from the fixture's own numbers, so that checking for a kill doesn't shift the choice of
  // ways.
  Random chance{7};
  int killPercent = 0, losses = 0;
};

// Picks one of the rooms that could be tapped now: those exactly movablePhases ahead to which a
// path leads from the current position. An empty list ends in an exception from at() and not in a
// made-up place.
inline DungeonPlace AnyWay(const DungeonRun& run, Random& chance) {
  std::vector<DungeonPlace> ways;
  for (const MapRow& room : run.save.mapInfos) {
    const DungeonPlace place{room.phase_id, room.space_no};
    const bool isTapped = place.phase == run.save.actualPhaseid + movablePhases;
    if (isTapped && !GetRoomAndPath(run.save.mapInfos, run.save.Position(), place).empty()) ways.push_back(place);
  }
  return ways.at(size_t(chance.Int(0, int(ways.size()))));
}

// Plays runs against the test server. A test calls SetParty, Start and PlayToTheEnd in this order
// and then sends ReportBody: the server opens the run, RoomPlay plays it here on the same tables,
// and the server judges the report.
class DungeonRunTest : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    server->TurnOnEvents("caulis");
    Ask("game/caulisInfo");
    // The longest test starts 360 runs in a row, for which this leaves 25 keys each.
    Arrange([](Call& call) { call.Grant(ItemID(eventKey), 9000); });
  }

  // Sets a party of three, each with five parameters of this value.
  void SetParty(int parameter, bool withBeast) {
    // Collects the ids that the server gives to the new characters, since the party is sent as
    // such ids. The score is the sum of the five parameters, as 1500 for a parameter of 300.
    std::vector<int> rows;
    Arrange([&](Call& call) {
      // The first form decides about the beast: 20 brings it along, 30 doesn't.
      for (const int form : {withBeast ? 20 : 30, 1, 40})
        rows.push_back(AddCharacter(call, {.mission_char_id = MissionCharaId(form),
                                           .basic_params = std::vector(5, parameter),
                                           .acquired_characteristics = {CharacteristicId(13)},
                                           .score = 5 * parameter})
                           .row_id);
    });
    Ask("game/caulisDungeonPartyUpdate", Json::Object({{"dungeon_party", rows}}).Write());
  }

  // The run reads the same master tables as the server, so a sheet replaced by ChangeSheet counts
  // for both from the next Start on.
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

  // Changes each row of a sheet, as if the server had other content.
  template <class T>
  void ChangeSheet(size_t number, const std::function<void(Z8MasterData::Row&)>& change) {
    // The sheet is read from the file at each call, so changes don't add up: a change that alters
    // nothing brings the original back. The number must be that of the sheet from which T is made.
    const Bytes file = Files::Read(SampleContent() / "Tables/Z8MasterData").value();
    const auto data = Z8MasterData::GetRootAsMasterData(Deflate::Unpack(file).value()).value();
    const Z8MasterData::CSV cells = data.Master(number).value();
    Z8MasterData::Sheet rows;
    for (size_t i = 0; i < cells.DataLength(); ++i) {
      const Z8MasterData::SingleRow row = cells.Data(i).value();
      rows.emplace_back();
      for (size_t column = 0; column < row.RowsLength(); ++column)
        rows.back().emplace_back(row.Rows(column).value_or(""));
      change(rows.back());
    }
    Arrange([&](Call& call) { SetTable(call, TableOf<T>(rows)); });
  }

  // Opens a run on the server, then builds its counterpart from what the server has stored about
  // it, so that both agree on the party, the beast and the map.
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
      // Power and HP are worked out from the server's own record of each member, so the report
      // starts from values that the server can reckon as well.
      for (const int row : caulis.run->party) {
        const Character& member = call.State<Characters>().Owned(row);
        const CharacterInfoBase record = RecordOf(member);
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
    // The first Show compares with this text and an early kill goes back to it, so it must be
    // there before the stage has saved for the first time.
    stage.stored = WriteSave(run->save);
  }

  // Plays as one launch of the game does: it first recovers what an earlier kill interrupted, then
  // goes through one decision.
  Task<> PlayOn() {
    RoomPlay play(*run, stage);
    try {
      co_await play.RecoverFallen();
      const auto& save = run->save;
      // A room that was chosen before a kill must be entered again. Drawing a new one would let
      // the player change their mind by leaving.
      const bool isDecided = save.nextPhaseId != DungeonSaveData::none;
      isOver = co_await play.DecisionRoom(isDecided ? DungeonPlace{save.nextPhaseId, save.nextRoomId}
                                                    : AnyWay(*run, chance));
    } catch (const Killed&) {
      // Only the save is replaced and the run object stays, so the stage's pointer remains valid.
      run->save = ReadSave(stage.stored);
    }
  }

  void PlayToTheEnd() {
    isOver = false;
    // No time passes between the steps, so this relies on a stage that never waits. A killed step
    // counts too, hence a limit far above the 25 rooms of a run; it keeps a run that is stuck from
    // looping forever.
    for (int step = 0; step < 500 && !isOver; ++step) StartGlobalTask(PlayOn());
    ASSERT_TRUE(isOver);
  }

  int TreasuresFound() const { return run->save.NormalItemCount + run->save.RareItemCount; }
  static int TreasuresPaid(const Json& reply) {
    return int(reply["normal_items"].Items().size() + reply["rare_items"].Items().size());
  }

  // Made from the run at each call, so a test can alter run->save and report again.
  std::string ReportBody() const { return Manager::CaulisDungeonResult(run->Report()).GetDataToSend(); }
  int Keys() { return State<Items>().Count(ItemID(eventKey)); }

  static constexpr int eventKey = 14002;
  World world;
  // The fixed seed makes a failing run repeatable.
  Random chance{1};
  SilentStage stage;
  std::optional<DungeonRun> run;
  // Stays false after a killed step, so PlayToTheEnd tries again.
  bool isOver = false;
};

}  // namespace CaulisEvent
