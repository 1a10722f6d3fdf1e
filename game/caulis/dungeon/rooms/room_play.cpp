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

Task<bool> RoomPlay::DecisionRoom(DungeonPlace target) {
  DungeonSaveData& save = run.save;
  save.SetNextRoom(target);
  stage.Save();
  for (const DungeonPlace place : GetRoomAndPath(save.mapInfos, save.Position(), target)) {
    co_await stage.Walk(place);
    const MapRow room = *RoomAt(save.mapInfos, place);
    if (place.phase == LastPhase(save.mapInfos)) {
      save.AddCleardRoomDetail(co_await PlayBossBattle(room));
      co_return true;  // the save still holds the battle: until the server knows of the victory, it is shown again
    }
    save.AddCleardRoomDetail(co_await PlayRoom(room));
    save.AddClearedRoomId(place);
    if (place == target) save.SetNextRoom({DungeonSaveData::none, DungeonSaveData::none});
    stage.Save();
    stage.ShowDone(place);
  }
  co_return false;
}

Task<DungeonRun::RoomDetail> RoomPlay::PlayRoom(MapRow room) {
  const CaulisRoomType type = room.quest_type;
  RoomDetail detail{.phase_id = room.phase_id,
                    .space_no = room.space_no,
                    .quest_type = IsSkillRoom(type) ? CaulisRoomType::skill : type};
  if (IsSkillRoom(type)) {
    co_await SkillRoom(type);
    co_return detail;
  }
  switch (type) {
    case start:
    case little_break:
      break;
    case battle:
      co_await BattleRoom(room, &detail);
      break;
    case heal:
      co_await HealRoom();
      break;
    case resurrection:
      co_await ResurrectionRoom();
      break;
    case beast_contact:
      co_await ContactRoom(&detail);
      break;
    case tresure:
      co_await TreasureRoom(&detail);
      break;
    case beast_skill:
      co_await BlessingRoom();
      break;
    default:
      Debug::LogError(fmt::format("異常な値です。{}-{}: {}", room.phase_id, room.space_no, int(type)));
  }
  co_return detail;
}

std::vector<CharaId> RoomPlay::CharaIds(bool onlyAlive) const {
  std::vector<CharaId> ids;
  for (int i = 0; i < int(run.setting.party.size()); ++i)
    if (!onlyAlive || !run.IsDead(i)) ids.push_back(run.setting.party[size_t(i)].charaId);
  return ids;
}

// ---- battles

Task<> RoomPlay::BattleDisaster(int rank, int weakTrait) {
  if (!run.HasBattle()) {
    run.StartBattle(run.GetDisasterInfo(rank), rank, weakTrait, false);
    stage.Save();
  }
  while (true) {
    co_await stage.ShowBattle();
    const bool isWin = run.FinishBattle();
    stage.ShowParty();
    if (isWin) co_return;
    const DungeonRun::Disaster disaster = run.save.battleInfo->disasterInfo;
    co_await stage.Lose(disaster, run.RemainHpOf(disaster));
    // The next attempt is saved together with the party's new HP: a restart shows that, not the lost one.
    run.FullResurrection();
    run.StartBattle(disaster, run.save.disasterRank, weakTrait, true);
    stage.Save();
    stage.ShowParty();
  }
}

Task<> RoomPlay::BattleRoom(MapRow room, RoomDetail* detail) {
  const int rank = room.selected_disaster_rank;
  if (rank == bossRank) co_return;
  detail->disaster_rank = rank;
  stage.Voice(Voice::BattleStart_RowToHigh, CharaIds(false));
  co_await BattleDisaster(rank, room.yakusai_characteristic);
  run.save.DeleteBattleResult();
  co_await stage.AnimateTreasure(run.AddTreasureAtDisasterBattle(rank, *detail));
  if (run.FindsTreasure()) {
    const int rarity = run.GetDisasterTreasureDrop(rank);
    run.save.AddBeastSkillCount(BeastSympathySkills::TreasureBox);
    stage.Sound(Sound::BeastSkill);
    co_await stage.PlayCutin({.roomType = sympathy_tresure, .beastName = run.setting.beastName}, true);
    detail->drop_rarity_beast_skill = rarity;
    co_await stage.AnimateTreasure({rarity == CaulisDropGroup::rare});
  }
  co_await BeastRecovery();
}

Task<DungeonRun::RoomDetail> RoomPlay::PlayBossBattle(MapRow room) {
  RoomDetail detail{
      .phase_id = room.phase_id, .space_no = room.space_no, .quest_type = room.quest_type, .disaster_rank = bossRank};
  co_await BattleDisaster(bossRank, room.yakusai_characteristic);
  run.CountTreasures(run.AddTreasureAtDisasterBattle(bossRank, detail));
  co_return detail;
}

Task<> RoomPlay::BeastRecovery() {
  const auto target = run.BeastRecovery();
  if (!target) co_return;
  const int percent = run.tables.constants.GetBeastHealPercentuale();
  stage.Sound(Sound::BeastSkill);
  co_await stage.PlayCutin({.roomType = sympathy_recovery,
                            .partnerCharaName = run.setting.partnerName,
                            .beastName = run.setting.beastName,
                            .targetCharaName = run.setting.party[size_t(*target)].name,
                            .healValue = percent},
                           true);
  stage.ShowHeal(*target, run.Heal(*target, float(percent) / 100));
  run.save.AddBeastSkillCount(BeastSympathySkills::Heal);
}

// ---- fountains and circles

void RoomPlay::HealParty(int percent) {
  for (const int member : run.AliveCharaNoList()) stage.ShowHeal(member, run.Heal(member, float(percent) / 100));
}

Task<> RoomPlay::HealRoom() {
  stage.Sound(Sound::Mass_HealCutin);
  stage.Voice(Voice::Heal, CharaIds(true));
  co_await stage.PlayCutin({.roomType = heal}, true);
  HealParty(run.tables.constants.GetHealValue());
}

Task<> RoomPlay::ResurrectionRoom() {
  using StringExtension::ToPink;
  const auto& constants = run.tables.constants;
  stage.Sound(Sound::Mass_CharaResurrection);
  if (const auto fallen = run.GetDeadOrAliveRandomChara(true)) {
    const RunMember& member = run.setting.party[size_t(*fallen)];
    stage.Voice(Voice::Resurrection, {member.charaId});
    co_await stage.PlayCutin(
        {.roomType = resurrection,
         .resurrectionText =
             member.name + "のHP " + ToPink(fmt::format("＋{}%", constants.GetResurrectionHealValuePercentage())),
         .resurrectionDetail = "戦闘不能になっている魔法使いのHPが回復した！"},
        true);
    stage.ShowHeal(*fallen, run.Resurrection(*fallen));
    co_return;
  }
  const int percent = constants.GetResurrectionAllHealValuePercentage();
  stage.Voice(Voice::Heal, CharaIds(true));
  co_await stage.PlayCutin(
      {.roomType = resurrection,
       .resurrectionText = "全員のHP " + ToPink(fmt::format("＋{}%", percent)),
       .resurrectionDetail = "戦闘不能になっている魔法使いがいないので\n魔法使いたちのHPが少し回復した！"},
      true);
  HealParty(percent);
}

// ---- the beast's rooms

Task<> RoomPlay::ContactRoom(RoomDetail* detail) {
  stage.Sound(Sound::FureaiCutin);
  const auto rows = run.tables.meetings.GetInfoList(run.setting.event);
  const auto meeting = rows[size_t(run.PickByRate(rows))];
  co_await stage.PlayCutin({.roomType = beast_contact, .interactionInfo = meeting}, true);
  detail->beast_interaction_no = meeting.no;
  stage.ShowSympathy(meeting.sympathy_exp);
  if (!run.Happens(meeting.drop_prob)) co_return;
  const bool isRare = run.GetTreasureDrop();
  detail->AddTreasureData(true, isRare);
  co_await stage.AnimateTreasure({isRare});
}

Task<> RoomPlay::BlessingRoom() {
  using Type = CaulisBeastBlessingType;
  DungeonSaveData& save = run.save;
  stage.Voice(Voice::TresureOrSkillGet, {CharaIds(true).front()});
  if (save.NewBeastBlessingType == 0) {
    save.NewBeastBlessingType = run.chance.Int(1, 4);
    stage.Save();  // it stays the same, however often the player leaves
  }
  const Type offered = Type(save.NewBeastBlessingType), held = run.GetBeastBlessingType();
  if (held != Type::None && held != offered) {
    stage.Sound(Sound::NewBlessingShow);
    const Type chosen = co_await stage.ChooseBlessing(offered);
    if (chosen != held) save.LastGetBlessingType = int(chosen);
    stage.ShowBlessing();
    co_return;
  }
  const auto& blessings = run.tables.blessings;
  const int newLevel = run.setting.totalClears + 1;
  const bool isNew = held == Type::None, isMax = !isNew && blessings.IsMaxLevel(offered, newLevel);
  const CutinData data{.roomType = beast_skill,
                       .beastName = run.setting.beastName,
                       .blessingType = offered,
                       .isNewBlessing = isNew,
                       .isBlessLevelMax = isMax,
                       .newBlessLevel = blessings.GetInfo(offered, newLevel).level,
                       .preBlessValue = isNew || isMax ? 0 : run.BlessingValue(offered, run.GetBeastBlessingLevel()),
                       .newBlessValue = run.BlessingValue(offered, newLevel)};
  stage.Sound(isNew ? Sound::BlessingCutin : Sound::BlessingLvUp);
  save.LastGetBlessingType = int(offered);
  stage.ShowBlessing();
  co_await stage.PlayCutin(data, true);
}

// ---- treasures, traps and skills

Task<> RoomPlay::TreasureRoom(RoomDetail* detail) {
  if (!run.Happens(run.tables.constants.GetTreasureDropProbability())) {
    co_await TrapRoom(detail);
    co_return;
  }
  const bool isRare = run.GetTreasureDrop();
  detail->AddTreasureData(true, isRare);
  co_await stage.AnimateTreasure({isRare});
}

Task<> RoomPlay::TrapRoom(RoomDetail* detail) {
  const int victim = run.GetDeadOrAliveRandomChara(false).value();
  const auto& dungeon = run.tables.dungeons.GetInfo(run.setting.dungeon);
  const int damage = run.chance.Int(dungeon.trap_damage_min, dungeon.trap_damage_max);
  detail->AddTreasureData(false, false);
  stage.Voice(Voice::TresureTrap, {run.setting.party[size_t(victim)].charaId});
  co_await stage.ShowTrap(victim, damage, run.Damage(victim, damage));
  if (!run.AliveCharaNoList().empty()) co_return;
  co_await stage.Lose(std::nullopt, 0);
  run.FullResurrection();
  stage.Save();
  stage.ShowParty();
}

Task<> RoomPlay::SkillRoom(CaulisRoomType type) {
  const CaulisSkillType skill = SkillOf(type);
  const bool isNew = run.GetSkillValue(skill) < 1;
  stage.Sound(isNew ? Sound::SkillGetFirst : Sound::SkillGet);
  run.UpgradeSkill(skill);
  co_await stage.ShowSkill(skill, isNew);
  if (isNew) co_await stage.PlayCutin({.roomType = type}, true);
}

}  // namespace CaulisEvent
