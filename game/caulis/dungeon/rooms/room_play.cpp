/*
 * Plays the rooms of a dungeon run as coroutines. DecisionRoom walks the path to the chosen room
 * and hands each place to PlayRoom, or to PlayBossBattle in the last phase; PlayRoom picks a
 * handler by the type of room. In the main, a handler changes the shared run first, notes the
 * outcome in its own RoomDetail, calls Conclude to finish and save the room, and then lets the
 * stage show the result. Battles are also saved as they start, so that BattleDisaster can take up
 * one that was interrupted.
 */
#include "caulis/dungeon/rooms/room_play.h"

#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_tables.h"
#include "util/debug.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using enum CaulisRoomType;
using Sound = DungeonSeType;
using Voice = DungeonVoiceType;

// The target is saved before the first step, so a restart finds the choice already made. The path
// is computed once, from the position before the walk, so rooms finished on the way don't alter
// it. False means that the target was reached before the last phase.
Task<bool> RoomPlay::DecisionRoom(DungeonPlace target) {
  const auto& map = run.save.mapInfos;
  run.save.SetNextRoom(target);
  stage.Save();
  for (const DungeonPlace place : GetRoomAndPath(map, run.save.Position(), target)) {
    co_await stage.Walk(place);
    const MapRow room = *RoomAt(map, place);
    if (place.phase == LastPhase(map)) {
      // The last phase bypasses PlayRoom, since BattleRoom concludes a room of bossRank without a
      // fight.
      co_await PlayBossBattle(room);
      co_return true;
    }
    co_await PlayRoom(room);
    stage.ShowDone(place);
  }
  co_return false;
}

Task<> RoomPlay::PlayRoom(MapRow room) {
  const CaulisRoomType type = room.quest_type;
  // A skill room is recorded as plain skill, whichever skill it gives. The detail thus loses the
  // exact type, so SkillRoom gets it as a separate argument.
  const RoomDetail detail{.phase_id = room.phase_id,
                          .space_no = room.space_no,
                          .quest_type = IsSkillRoom(type) ? CaulisRoomType::skill : type};
  if (IsSkillRoom(type)) co_return co_await SkillRoom(detail, type);
  switch (type) {
    case start:
    case little_break:
      co_return Conclude(detail);
    case battle:
      co_return co_await BattleRoom(detail, room);
    case heal:
      co_return co_await HealRoom(detail);
    case resurrection:
      co_return co_await ResurrectionRoom(detail);
    case beast_contact:
      co_return co_await ContactRoom(detail);
    case tresure:
      co_return co_await TreasureRoom(detail);
    case beast_skill:
      co_return co_await BlessingRoom(detail);
    // An unknown type is logged and still concluded, so that the run can move on instead of
    // getting stuck in this room.
    default:
      Debug::LogError(fmt::format("異常な値です。{}-{}: {}", room.phase_id, room.space_no, int(type)));
      Conclude(detail);
  }
}

// Handlers complete the detail and change HP, treasures and skills before this call, so that one
// save covers the room and its results. Later changes need a save of their own, as in
// RecoverFallen.
void RoomPlay::Conclude(const RoomDetail& detail) {
  run.save.FinishRoom(detail);
  stage.Save();
}

// Does nothing while at least one member is alive. The save follows the resurrection, so if the
// game is closed while Lose is waiting, the saved party is still down and this can be called
// again.
Task<> RoomPlay::RecoverFallen() {
  if (!run.AliveCharaNoList().empty()) co_return;
  co_await stage.Lose(std::nullopt, 0);
  run.FullResurrection();
  stage.Save();
  stage.ShowParty();
}

// Keeps the party's order. With onlyAlive the list is empty when all members are down, so a caller
// that takes front() needs a living member.
std::vector<CharaId> RoomPlay::CharaIds(bool onlyAlive) const {
  std::vector<CharaId> ids;
  for (int i = 0; i < int(run.setting.party.size()); ++i)
    if (!onlyAlive || !run.IsDead(i)) ids.push_back(run.setting.party[size_t(i)].charaId);
  return ids;
}

// ---- battles

Task<> RoomPlay::BattleDisaster(int rank, int weakTrait) {
  // A battle found in the save is shown again as it is, not started anew. A new one is saved
  // before it is shown, so that leaving can't replace it.
  if (!run.HasBattle()) {
    run.StartBattle(run.GetDisasterInfo(rank), rank, weakTrait, false);
    stage.Save();
  }
  // Only a win leaves the loop. Two defeats and a win make three rounds: StartBattle gets false
  // for the first battle and true for both repeats.
  while (true) {
    co_await stage.ShowBattle();
    const bool isWin = run.FinishBattle();
    stage.ShowParty();
    if (isWin) co_return;
    // A copy, because StartBattle below puts a new battle in place of this one. The next attempt
    // is against the same disaster, and RemainHpOf is asked while the lost battle is still the
    // current one.
    const DungeonRun::Disaster disaster = run.save.battleInfo->disasterInfo;
    co_await stage.Lose(disaster, run.RemainHpOf(disaster));
    // Saves the next attempt together with the party's restored HP, so that a restart doesn't show the lost battle.
    run.FullResurrection();
    run.StartBattle(disaster, run.save.disasterRank, weakTrait, true);
    stage.Save();
    stage.ShowParty();
  }
}

Task<> RoomPlay::BattleRoom(RoomDetail detail, MapRow room) {
  const int rank = room.selected_disaster_rank;
  if (rank == bossRank) co_return Conclude(detail);
  stage.Voice(Voice::BattleStart_RowToHigh, CharaIds(false));
  co_await BattleDisaster(rank, room.yakusai_characteristic);
  // Comes before Conclude, so that the save which marks the room as finished no longer holds the
  // battle.
  run.save.DeleteBattleResult();
  detail.disaster_rank = rank;
  const std::vector<bool> treasures = run.AddTreasureAtDisasterBattle(rank, detail);
  // The draws for treasure and recovery come before Conclude, so that a restart can't repeat them.
  const std::optional<bool> found = run.FindTreasure(rank, detail);
  const std::optional<DungeonRun::HpGain> recovery = run.BeastRecovery();
  Conclude(detail);

  co_await stage.AnimateTreasure(treasures);
  // Tests whether there is a treasure, not whether it is rare: an ordinary one holds false and
  // still gets its banner and animation.
  if (found) {
    stage.Sound(Sound::BeastSkill);
    co_await stage.PlayCutin({.roomType = sympathy_tresure, .beastName = run.setting.beastName}, true);
    co_await stage.AnimateTreasure({*found});
  }
  if (recovery) co_await ShowBeastRecovery(*recovery);
}

// The save keeps the battle, so that a restart shows it again until the server knows of the victory.
Task<> RoomPlay::PlayBossBattle(MapRow room) {
  co_await BattleDisaster(bossRank, room.yakusai_characteristic);
  RoomDetail detail{
      .phase_id = room.phase_id, .space_no = room.space_no, .quest_type = room.quest_type, .disaster_rank = bossRank};
  run.AddTreasureAtDisasterBattle(bossRank, detail);
  // Takes the place of Conclude, so nothing is saved here. After a restart HasBattle still finds
  // the battle, and BattleDisaster skips StartBattle and shows it again.
  run.save.AddCleardRoomDetail(detail);
}

// Only shows the gain, which BattleRoom has already applied and saved. recovery.member is an index
// into the party.
Task<> RoomPlay::ShowBeastRecovery(DungeonRun::HpGain recovery) {
  stage.Sound(Sound::BeastSkill);
  co_await stage.PlayCutin({.roomType = sympathy_recovery,
                            .partnerCharaName = run.setting.partnerName,
                            .beastName = run.setting.beastName,
                            .targetCharaName = run.setting.party[size_t(recovery.member)].name,
                            .healValue = run.tables.constants.GetBeastHealPercentuale()},
                           true);
  stage.ShowHeal(recovery);
}

// ---- fountains and circles

Task<> RoomPlay::HealRoom(RoomDetail detail) {
  const auto gains = run.HealParty(run.tables.constants.GetHealValue());
  Conclude(detail);
  stage.Sound(Sound::Mass_HealCutin);
  stage.Voice(Voice::Heal, CharaIds(true));
  co_await stage.PlayCutin({.roomType = heal}, true);
  for (const auto& gain : gains) stage.ShowHeal(gain);
}

Task<> RoomPlay::ResurrectionRoom(RoomDetail detail) {
  using StringExtension::ToPink;
  const auto& constants = run.tables.constants;
  const int allPercent = constants.GetResurrectionAllHealValuePercentage();
  // True asks for a fallen member, false for a living one. The result is an index, and the tests
  // below check whether there is one: member 0 is a valid choice.
  const std::optional<int> fallen = run.GetDeadOrAliveRandomChara(true);
  // Revives one member even if several are down; the whole party is healed by allPercent only if
  // nobody is. Both cases give a list, so the loop at the end serves both.
  const auto gains = fallen ? std::vector{run.Resurrection(*fallen)} : run.HealParty(allPercent);
  Conclude(detail);

  stage.Sound(Sound::Mass_CharaResurrection);
  if (fallen) {
    const RunMember& member = run.setting.party[size_t(*fallen)];
    stage.Voice(Voice::Resurrection, {member.charaId});
    co_await stage.PlayCutin(
        {.roomType = resurrection,
         .resurrectionText =
             member.name + "のHP " + ToPink(fmt::format("＋{}%", constants.GetResurrectionHealValuePercentage())),
         .resurrectionDetail = "戦闘不能になっている魔法使いのHPが回復した！"},
        true);
  } else {
    stage.Voice(Voice::Heal, CharaIds(true));
    co_await stage.PlayCutin(
        {.roomType = resurrection,
         .resurrectionText = "全員のHP " + ToPink(fmt::format("＋{}%", allPercent)),
         .resurrectionDetail = "戦闘不能になっている魔法使いがいないので\n魔法使いたちのHPが少し回復した！"},
        true);
  }
  for (const auto& gain : gains) stage.ShowHeal(gain);
}

// ---- the beast's rooms

Task<> RoomPlay::ContactRoom(RoomDetail detail) {
  const auto rows = run.tables.meetings.GetInfoList(run.setting.event);
  // PickByRate returns an index, so it has to be applied to the same list that it was given.
  const auto meeting = rows[size_t(run.PickByRate(rows))];
  detail.beast_interaction_no = meeting.no;
  std::vector<bool> treasures;
  if (run.Happens(meeting.drop_prob)) treasures.push_back(run.AddTreasure(detail));
  Conclude(detail);

  stage.Sound(Sound::FureaiCutin);
  co_await stage.PlayCutin({.roomType = beast_contact, .interactionInfo = meeting}, true);
  stage.ShowSympathy(meeting.sympathy_exp);
  // The list is empty if no treasure dropped, so a stage must accept an empty one.
  co_await stage.AnimateTreasure(treasures);
}

Task<> RoomPlay::BlessingRoom(RoomDetail detail) {
  using Type = CaulisBeastBlessingType;
  DungeonSaveData& save = run.save;
  stage.Voice(Voice::TresureOrSkillGet, {CharaIds(true).front()});
  // 0 means that no offer has been drawn yet. An offer found in the save is used again.
  if (save.NewBeastBlessingType == 0) {
    save.NewBeastBlessingType = run.chance.Int(1, 4);
    stage.Save();  // saved first, so that leaving and returning doesn't change the offer
  }
  const Type offered = Type(save.NewBeastBlessingType), held = run.GetBeastBlessingType();
  // The player has to choose only if a different blessing is held. With none held, or the same one
  // offered, the offer is taken without a question below.
  if (held != Type::None && held != offered) {
    stage.Sound(Sound::NewBlessingShow);
    // The callback records the choice and concludes the room, so the stage must call it before it
    // shows the result. It refers to locals of this coroutine, which stay alive only until the
    // room ends, so the stage must not keep it for later.
    co_await stage.ChooseBlessing(offered, [&](Type chosen) {
      if (chosen != held) save.LastGetBlessingType = int(chosen);
      Conclude(detail);
    });
    stage.ShowBlessing();
    co_return;
  }
  const auto& blessings = run.tables.blessings;
  // The level follows the number of clears: after 4 clears the offer has level 5.
  const int newLevel = run.setting.totalClears + 1;
  const bool isNew = held == Type::None, isMax = !isNew && blessings.IsMaxLevel(offered, newLevel);
  // Built before the save is changed, because GetBeastBlessingLevel has to give the level held
  // until now. The old value stays 0 for a new blessing and for one at its maximum.
  const CutinData data{.roomType = beast_skill,
                       .beastName = run.setting.beastName,
                       .blessingType = offered,
                       .isNewBlessing = isNew,
                       .isBlessLevelMax = isMax,
                       .newBlessLevel = blessings.GetInfo(offered, newLevel).level,
                       .preBlessValue = isNew || isMax ? 0 : run.BlessingValue(offered, run.GetBeastBlessingLevel()),
                       .newBlessValue = run.BlessingValue(offered, newLevel)};
  save.LastGetBlessingType = int(offered);
  Conclude(detail);
  stage.Sound(isNew ? Sound::BlessingCutin : Sound::BlessingLvUp);
  stage.ShowBlessing();
  co_await stage.PlayCutin(data, true);
}

// ---- treasures, traps and skills

Task<> RoomPlay::TreasureRoom(RoomDetail detail) {
  // A failed draw turns the room into a trap. TrapRoom concludes the same detail itself, so this
  // path must not do it again.
  if (!run.Happens(run.tables.constants.GetTreasureDropProbability())) co_return co_await TrapRoom(detail);
  const bool isRare = run.AddTreasure(detail);
  Conclude(detail);
  co_await stage.AnimateTreasure({isRare});
}

Task<> RoomPlay::TrapRoom(RoomDetail detail) {
  // value() throws if nobody is alive, so a trap needs at least one living member.
  const int victim = run.GetDeadOrAliveRandomChara(false).value();
  const auto& dungeon = run.tables.dungeons.GetInfo(run.setting.dungeon);
  const int lost = run.Damage(victim, run.chance.Int(dungeon.trap_damage_min, dungeon.trap_damage_max));
  detail.AddTreasureData(false, false);
  Conclude(detail);
  stage.Voice(Voice::TresureTrap, {run.setting.party[size_t(victim)].charaId});
  co_await stage.ShowTrap(victim, lost);
  // Comes last: the trap is already saved, so leaving doesn't undo it, and a party that it has
  // defeated can still be recovered after a restart.
  co_await RecoverFallen();
}

Task<> RoomPlay::SkillRoom(RoomDetail detail, CaulisRoomType type) {
  const CaulisSkillType skill = SkillOf(type);
  // Read before UpgradeSkill changes the value: 0 makes the skill new, 1 or more doesn't. A
  // repeated skill gets ShowSkill but no banner.
  const bool isNew = run.GetSkillValue(skill) < 1;
  run.UpgradeSkill(skill);
  Conclude(detail);
  stage.Sound(isNew ? Sound::SkillGetFirst : Sound::SkillGet);
  co_await stage.ShowSkill(skill, isNew);
  if (isNew) co_await stage.PlayCutin({.roomType = type}, true);
}

}  // namespace CaulisEvent
