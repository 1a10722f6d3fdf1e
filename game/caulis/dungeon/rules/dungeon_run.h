// DungeonRun: the party on its way through an ordeal room. It decides what happens and keeps it in the save; screens
// show that. Nothing here needs a client: tests play whole runs with it.
#pragma once

#include "caulis/dungeon/rules/dungeon_map.h"
#include "net/caulis_api.h"

namespace CaulisEvent {

struct RunMember {
  int rowId = 0;
  Manager::MissionCharaId form{};
  Manager::CharaId charaId{};
  std::string name;
  int power = 0, maxHp = 0;
  std::vector<Manager::CharacteristicId> traits;
};

struct RunSetting {
  Manager::EventId event{};
  Manager::DungeonId dungeon{};
  std::vector<RunMember> party;  // three
  bool hasBeast = false;
  int sympathyLevel = 0;
  std::string beastName, partnerName;               // the latter is its character
  Manager::CaulisBeastBlessingType heldBlessing{};  // from former runs
  int heldClears = 0, totalClears = 0;              // clears when it was given, and now
};

class DungeonRun {
 public:
  using RoomDetail = Manager::CaulisDungeonProcessData::RoomDetail;
  using Disaster = Manager::CaulisDisasterTable::Info;

  DungeonRun(RunTables tables, RunSetting setting, Random& chance)
      : tables(tables), setting(std::move(setting)), chance(chance) {}

  void Begin(int mapId, int keyRate, std::vector<MapRow> rows);  // a new run, at the map's start

  // ---- the party
  std::vector<int> AliveCharaNoList() const;
  bool IsDead(int member) const { return save.partyHp.at(size_t(member)) < 1; }
  int TotalPower() const;
  std::optional<int> GetDeadOrAliveRandomChara(bool isDeadChara) const;
  // Its living members who have at most so many per cent of their HP.
  std::vector<int> GetRemainHpUnderPercValue(int percent) const;
  struct HpGain {
    int member = 0, gained = 0;
  };
  int Damage(int member, int damage);  // the HP that this has cost
  HpGain Resurrection(int member);
  std::vector<HpGain> HealParty(int percent);  // its living members
  void FullResurrection();

  // ---- skills and the blessing, in per cent
  int GetSkillValue(Manager::CaulisSkillType type) const;
  void UpgradeSkill(Manager::CaulisSkillType type);
  Manager::CaulisBeastBlessingType GetBeastBlessingType() const;
  int GetBeastBlessingLevel() const;
  float BlessingValue(Manager::CaulisBeastBlessingType type, int level) const;  // a higher level counts as the highest

  // ---- treasures, which are counted in the room and in the save; true for a rare one
  bool AddTreasure(RoomDetail& room);
  std::vector<bool> AddTreasureAtDisasterBattle(int rank, RoomDetail& room);

  // ---- battles
  const Disaster& GetDisasterInfo(int rank);
  bool HasBattle() const { return save.battleResult.has_value(); }  // decided, and not shown to its end
  // Decides a battle and keeps it in the save. It continues the last one if that was lost just now.
  void StartBattle(const Disaster& disaster, int rank, int weakTrait, bool isContinue);
  bool FinishBattle();  // takes over its HP and report; true for a victory. The battle stays until it is deleted
  int RemainHpOf(const Disaster& disaster) const;  // after the last battle against it

  // ---- the beast
  int BeastHealCount() const { return save.BeastSkillCount[size_t(BeastSympathySkills::Heal)]; }
  std::optional<bool> FindTreasure(int rank, RoomDetail& room);  // after a battle; true for a rare one
  std::optional<HpGain> BeastRecovery();

  bool Happens(int percent);
  int PickByRate(const auto& rows) {  // the index of a row, by its lottery_rate
    std::vector<int> rates;
    for (const auto& row : rows) rates.push_back(row.lottery_rate);
    return Lottery(rates);
  }

  Manager::CaulisDungeonReport Report() const;  // for the server, when the last disaster is defeated

  const RunTables tables;
  const RunSetting setting;
  Random& chance;
  DungeonSaveData save;

 private:
  int Lottery(const std::vector<int>& rates);
  HpGain Heal(int member, int percent);
  int DrawTreasure(int dropGroup);  // a rarity; counts it
  int DisasterDropGroup(int rank) const;

  BattleReport NewReport(const Disaster& disaster) const;
};

}  // namespace CaulisEvent
