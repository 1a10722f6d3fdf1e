/*
 * Carries out the events of a run by changing the save: damage and healing, skill upgrades,
 * treasures, battles and the beast's help. Begin must come first, since it replaces the whole
 * save. A battle then takes two steps: StartBattle decides it and stores input and result, and
 * FinishBattle applies the HP and puts the report at the front of the list. A further attempt at
 * the same disaster takes that report up again, so its damage carries over. Report finally gathers
 * the totals from the save.
 */
#include "caulis/dungeon/rules/dungeon_run.h"

#include <cmath>
#include <numeric>

#include "core/random.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_tables.h"
#include "data/mission/characteristic_table.h"

using namespace Manager;

namespace CaulisEvent {

void DungeonRun::Begin(int mapId, int keyRate, std::vector<MapRow> rows) {
  save = {.mapId = mapId, .playDungeonId = int(setting.dungeon), .useKeyRate = keyRate};
  save.mapInfos = DrawMap(std::move(rows), setting.event, setting.hasBeast, tables, chance);
  // A member's index in the setting is its index in the save and in battles too, so the order of
  // the party must not change during a run.
  for (size_t i = 0; i < setting.party.size(); ++i) {
    save.partyMiniKyaraIds.at(i) = int(setting.party[i].form);
    save.partyHp.at(i) = setting.party[i].maxHp;
  }
  save.AddCleardRoomDetail(
      {.phase_id = save.actualPhaseid, .space_no = save.actualRoomId, .quest_type = CaulisRoomType::start});
}

// ---- chance

bool DungeonRun::Happens(int percent) { return chance.Int(0, 100) < percent; }

// Returns an index with a probability in proportion to its rate. With rates of 50, 30 and 20, a
// draw of 60 passes the first (60 - 50 = 10) and stops at index 1, as 10 is below 30. An index
// with a rate of 0 is passed over.
int DungeonRun::Lottery(const std::vector<int>& rates) {
  const int sum = std::accumulate(rates.begin(), rates.end(), 0);
  // An empty list ends here too, so callers may use the returned index without checking it.
  if (sum < 1) throw std::out_of_range("a lottery without chances");
  // Takes nothing from chance, unlike the other draws of the run. The loop below relies on the
  // number being less than sum, or it would run past the end.
  int drawn = SecureInt(0, sum);
  int index = 0;
  while (drawn >= rates[size_t(index)]) drawn -= rates[size_t(index++)];
  return index;
}

// ---- the party

std::vector<int> DungeonRun::AliveCharaNoList() const {
  std::vector<int> alive;
  for (int member = 0; member < int(setting.party.size()); ++member)
    if (!IsDead(member)) alive.push_back(member);
  return alive;
}

int DungeonRun::TotalPower() const {
  return std::accumulate(setting.party.begin(), setting.party.end(), 0,
                         [](int sum, const RunMember& member) { return sum + member.power; });
}

std::optional<int> DungeonRun::GetDeadOrAliveRandomChara(bool isDeadChara) const {
  std::vector<int> members;
  for (int member = 0; member < int(setting.party.size()); ++member)
    if (IsDead(member) == isDeadChara) members.push_back(member);
  if (members.empty()) return std::nullopt;
  return members[size_t(chance.Int(0, int(members.size())))];
}

// Starts from the living members, so the dead don't count as weak. The limit is rounded down: 25
// per cent of 130 is 32, so 32 HP is included and 33 isn't.
std::vector<int> DungeonRun::GetRemainHpUnderPercValue(int percent) const {
  std::vector<int> weak = AliveCharaNoList();
  std::erase_if(weak, [&](int member) {
    return save.partyHp.at(size_t(member)) > percent * setting.party[size_t(member)].maxHp / 100;
  });
  return weak;
}

int DungeonRun::Damage(int member, int damage) {
  int& hp = save.partyHp.at(size_t(member));
  // Negative damage counts as 0, and no more is lost than is there: 50 damage to a member with 30
  // HP returns 30. The inner max keeps the upper bound of clamp from falling below the lower one.
  const int lost = std::clamp(damage, 0, std::max(hp, 0));
  hp -= lost;
  return lost;
}

// Doesn't check whether the member is alive; the callers choose from the living.
DungeonRun::HpGain DungeonRun::Heal(int member, int percent) {
  int& hp = save.partyHp.at(size_t(member));
  const int maxHp = setting.party.at(size_t(member)).maxHp;
  // Rounded up, then limited to the HP that is missing: 25 per cent of 130 is 32.5 and heals 33,
  // but a member with 120 of 130 HP gains 10.
  const int gained = std::clamp(int(std::ceil(float(maxHp) * (float(percent) / 100))), 0, maxHp - hp);
  hp += gained;
  return {member, gained};
}

std::vector<DungeonRun::HpGain> DungeonRun::HealParty(int percent) {
  std::vector<HpGain> gains;
  // Members with full HP are listed as well, with a gain of 0.
  for (const int member : AliveCharaNoList()) gains.push_back(Heal(member, percent));
  return gains;
}

// Sets the HP instead of adding to it, so a living member's HP would be overwritten. The value is
// rounded down.
DungeonRun::HpGain DungeonRun::Resurrection(int member) {
  const float rate = float(tables.constants.GetResurrectionHealValuePercentage()) / 100;
  const int gained = int(rate * float(setting.party.at(size_t(member)).maxHp));
  save.partyHp.at(size_t(member)) = gained;
  return {member, gained};
}

void DungeonRun::FullResurrection() {
  for (size_t i = 0; i < setting.party.size(); ++i) save.partyHp.at(i) = setting.party[i].maxHp;
}

// ---- skills and the blessing

int DungeonRun::GetSkillValue(CaulisSkillType type) const { return save.skillValues.at(size_t(type) - 1); }

void DungeonRun::UpgradeSkill(CaulisSkillType type) {
  // Upgrades add up: two rooms with the same skill give its value twice.
  save.skillValues.at(size_t(type) - 1) += tables.skills.GetInfo(setting.dungeon, type).value;
}

// A blessing received in this run replaces the held one at once.
CaulisBeastBlessingType DungeonRun::GetBeastBlessingType() const {
  const bool isNew = save.LastGetBlessingType != DungeonSaveData::none;
  return isNew ? CaulisBeastBlessingType(save.LastGetBlessingType) : setting.heldBlessing;
}

int DungeonRun::GetBeastBlessingLevel() const {
  // Uses the same test as GetBeastBlessingType, so that type and level belong to the same
  // blessing. A held one with 2 clears has level 3.
  return 1 + (save.LastGetBlessingType == DungeonSaveData::none ? setting.heldClears : setting.totalClears);
}

float DungeonRun::BlessingValue(CaulisBeastBlessingType type, int level) const {
  // The level comes from the row that GetInfo finds, not straight from the parameter, which may be
  // higher than the table goes.
  return tables.blessings.GetValue(type, tables.blessings.GetInfo(type, level).level);
}

// ---- treasures

int DungeonRun::DrawTreasure(int dropGroup) {
  std::vector<CaulisDropGroup::Info> rows = tables.dropGroups.GetInfos();
  std::erase_if(rows, [&](const auto& row) { return row.caulis_drop_group_id != dropGroup; });
  const int rarity = rows[size_t(PickByRate(rows))].rarity;
  // Any rarity other than rare counts as normal.
  ++(rarity == CaulisDropGroup::rare ? save.RareItemCount : save.NormalItemCount);
  return rarity;
}

int DungeonRun::DisasterDropGroup(int rank) const {
  return tables.dungeonDrops.GetInfo(setting.event, setting.dungeon).GetDisasterRankOfDropGroupID(rank);
}

bool DungeonRun::AddTreasure(RoomDetail& room) {
  const int group = tables.events.GetInfo(setting.event).caulis_drop_group_id_dungeon;
  const bool isRare = DrawTreasure(group) == CaulisDropGroup::rare;
  room.AddTreasureData(true, isRare);
  return isRare;
}

std::vector<bool> DungeonRun::AddTreasureAtDisasterBattle(int rank, RoomDetail& room) {
  const auto& battle = tables.battles.GetInfo(int(setting.dungeon), rank);
  std::vector<bool> isRareList;
  // The number is drawn once, before the first treasure. The + 1 makes drop_max possible: 1 and 3
  // give one to three treasures.
  for (int left = chance.Int(battle.drop_min, battle.drop_max + 1); left > 0; --left) {
    isRareList.push_back(DrawTreasure(DisasterDropGroup(rank)) == CaulisDropGroup::rare);
    room.AddTreasureData(true, isRareList.back());
  }
  return isRareList;
}

// ---- battles

const DungeonRun::Disaster& DungeonRun::GetDisasterInfo(int rank) {
  const int group = tables.battles.GetInfo(int(setting.dungeon), rank).disaster_group_id;
  const auto rows = tables.disasterGroups.GetInfoList(group);
  return tables.disasters.GetInfo(rows[size_t(PickByRate(rows))].disaster_id);
}

BattleReport DungeonRun::NewReport(const Disaster& disaster) const {
  const int attack = GetSkillValue(CaulisSkillType::Attack), power = TotalPower();
  return {.disaster_id = disaster.disaster_id,
          .party_power = power,
          .first_attack_index = -1,
          .attack_skill_bonus_power = int((float(attack) / 100 + 1) * float(power)),
          .attack_skill_value = attack,
          .defence_skill_value = GetSkillValue(CaulisSkillType::Defence),
          .model_no = disaster.model_no};
}

void DungeonRun::StartBattle(const Disaster& disaster, int rank, int weakTrait, bool isContinue) {
  BattleInfo info{.battleReport = NewReport(disaster),
                  .disasterInfo = disaster,
                  .disasterWeakCharactaristicId = weakTrait,
                  .isSuperiorDisaster = rank == bossRank};
  if (isContinue && !save.battelReport.empty()) {  // all attempts at one disaster share a report
    info.battleReport = save.battelReport.front();
    // Removed because FinishBattle inserts the updated report; otherwise the damage of the first
    // attempts would be counted twice.
    save.battelReport.erase(save.battelReport.begin());
  }
  info.canSurpriseAttackAndFirstStrike = !isContinue && !info.isSuperiorDisaster;
  // Must come after the old report has been taken over. A disaster with 1000 HP that has lost 400
  // goes on with 600.
  info.remainHp = disaster.hp - info.battleReport.damage_from_party;
  for (int type = 1; type <= int(save.skillValues.size()); ++type)
    info.skillValueDict[type] = GetSkillValue(CaulisSkillType(type));

  OpeningStrikes opening{.weakTraitRank = tables.traits.AllRows().Get(CharacteristicId(weakTrait)).rank};
  // Left empty without the beast, which rules out a surprise attack.
  if (setting.hasBeast) opening.beastAttackProb = tables.sympathy.GetInfo(setting.sympathyLevel).attack_prob;
  for (int i = 0; i < int(setting.party.size()); ++i) {
    const RunMember& member = setting.party[size_t(i)];
    // Dead members are entered as well, to keep the numbering; the battle leaves them out by their
    // HP.
    info.remainCharaHpDict[i] = save.partyHp.at(size_t(i));
    info.charaPowerList.push_back(member.power);
    info.charaRowIdList.push_back(member.rowId);
    opening.memberTraits.push_back(member.traits);
  }
  // The turn order gets a generator of its own, seeded from chance, so shuffling takes no numbers
  // from chance during the battle.
  Random order(chance.Int(0, INT_MAX));
  save.battleResult = CalcDamage(info, opening, tables.constants, chance, order);
  // Moved only after CalcDamage, which reads info.
  save.battleInfo = std::move(info);
  save.disasterRank = rank;
}

// Call it once per battle, after StartBattle: a second call would insert the report and count the
// surprise attack again. Without a stored battle, value() throws.
bool DungeonRun::FinishBattle() {
  const BattleResult& result = save.battleResult.value();
  // The result may hold HP below 0, but the save doesn't.
  for (const auto& [member, hp] : result.charaHpDict) save.partyHp.at(size_t(member)) = std::max(hp, 0);
  // The newest report goes to the front, where StartBattle and RemainHpOf look for it.
  save.battelReport.insert(save.battelReport.begin(), result.battleReport);
  if (result.isSurpriseAttack) save.AddBeastSkillCount(BeastSympathySkills::SurpriseAttack);
  return result.isWin();
}

// Expects the disaster of the latest battle, as it subtracts the damage in the newest report
// without comparing ids. The result can be below 0, because the last strike counts in full.
int DungeonRun::RemainHpOf(const Disaster& disaster) const {
  return disaster.hp - (save.battelReport.empty() ? 0 : save.battelReport.front().damage_from_party);
}

// ---- the beast

std::optional<bool> DungeonRun::FindTreasure(int rank, RoomDetail& room) {
  // Without the beast nothing is rolled. No value means no treasure, while false means a normal
  // one.
  if (!setting.hasBeast || !Happens(tables.sympathy.GetInfo(setting.sympathyLevel).drop_prob)) return std::nullopt;
  room.drop_rarity_beast_skill = DrawTreasure(DisasterDropGroup(rank));
  save.AddBeastSkillCount(BeastSympathySkills::TreasureBox);
  return room.drop_rarity_beast_skill == CaulisDropGroup::rare;
}

std::optional<DungeonRun::HpGain> DungeonRun::BeastRecovery() {
  constexpr int weakPercent = 25;
  const auto& sympathy = tables.sympathy.GetInfo(setting.sympathyLevel);
  if (!setting.hasBeast || BeastHealCount() >= sympathy.heal_count_limit) return std::nullopt;
  const std::vector<int> weak = GetRemainHpUnderPercValue(weakPercent);
  // The chance is rolled only when somebody is weak enough, and a failed roll doesn't use up one
  // of the limited heals.
  if (weak.empty() || !Happens(sympathy.heal_prob)) return std::nullopt;
  save.AddBeastSkillCount(BeastSympathySkills::Heal);
  // Compares HP, not percentages: 20 of 100 is weaker than 25 of 200. Of equal members the first
  // is healed.
  const int weakest = std::ranges::min(weak, {}, [&](int member) { return save.partyHp.at(size_t(member)); });
  return Heal(weakest, tables.constants.GetBeastHealPercentuale());
}

// ---- the report

CaulisDungeonReport DungeonRun::Report() const {
  const std::vector<BattleReport> battles = save.GetBattleReportExclusionNotBattle();
  CaulisDungeonReport report{.first_attack_counts = std::vector<int>(setting.party.size()),
                             .party_power = TotalPower(),
                             .skill_bonus_power = GetSkillValue(CaulisSkillType::Attack),
                             .battle_report = battles};
  report.floorData[1] = CaulisDungeonProcessData::FloorData(
      std::vector<std::optional<RoomDetail>>(save.clearedRoomDetails.begin(), save.clearedRoomDetails.end()));
  for (const int hp : save.partyHp) report.last_party_hps.push_back(std::max(hp, 0));
  for (const BattleReport& battle : battles) {
    report.damage_from_party += battle.damage_from_party;
    // A report in which nobody struck first has -1 here and must not be used as an index.
    if (battle.first_attack_index >= 0 && battle.first_attack_index < int(setting.party.size()))
      ++report.first_attack_counts[size_t(battle.first_attack_index)];
  }
  if (setting.hasBeast) report.beast_blessing_type = save.LastGetBlessingType;
  // Starts at 1, so the entry at index 0 isn't reported.
  for (int skill = 1; skill < int(save.BeastSkillCount.size()); ++skill)
    report.beast_sympathy_skills[CaulisResonanceEffectType(skill)] = save.BeastSkillCount[size_t(skill)];
  return report;
}

}  // namespace CaulisEvent
