// DungeonRun: the state and the rules of a party's run through an ordeal room. It decides what happens and writes it
// into the save; the screens only show that. It works without a client, and tests play whole runs with it.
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
  std::string beastName, partnerName;               // partnerName: the character to whom the beast belongs
  Manager::CaulisBeastBlessingType heldBlessing{};  // the blessing from earlier runs
  // The player's cleared runs when that blessing was given, and now; they set its level.
  int heldClears = 0, totalClears = 0;
};

class DungeonRun {
 public:
  using RoomDetail = Manager::CaulisDungeonProcessData::RoomDetail;
  using Disaster = Manager::CaulisDisasterTable::Info;

  DungeonRun(RunTables tables, RunSetting setting, Random& chance)
      : tables(tables), setting(std::move(setting)), chance(chance) {}

  // Starts a new run at the map's first room. keyRate: a row's id in CaulisDungeonKeyRateTable.
  void Begin(int mapId, int keyRate, std::vector<MapRow> rows);

  // ---- the party
  std::vector<int> AliveCharaNoList() const;
  bool IsDead(int member) const { return save.partyHp.at(size_t(member)) < 1; }
  int TotalPower() const;
  std::optional<int> GetDeadOrAliveRandomChara(bool isDeadChara) const;  // none if there is no such member
  // The living members who have at most this percentage of their HP.
  std::vector<int> GetRemainHpUnderPercValue(int percent) const;
  struct HpGain {
    int member = 0, gained = 0;
  };
  int Damage(int member, int damage);          // returns the HP that the member has lost
  HpGain Resurrection(int member);             // revives the member with a part of its HP
  std::vector<HpGain> HealParty(int percent);  // heals the living members
  void FullResurrection();                     // gives all members their full HP

  // ---- skills and the blessing; their values are percentages
  int GetSkillValue(Manager::CaulisSkillType type) const;
  void UpgradeSkill(Manager::CaulisSkillType type);
  Manager::CaulisBeastBlessingType GetBeastBlessingType() const;
  int GetBeastBlessingLevel() const;
  // A level above the highest has the highest one's value.
  float BlessingValue(Manager::CaulisBeastBlessingType type, int level) const;

  // ---- treasures; they are counted in the room and in the save. The results say whether each treasure is rare
  bool AddTreasure(RoomDetail& room);
  std::vector<bool> AddTreasureAtDisasterBattle(int rank, RoomDetail& room);

  // ---- battles
  const Disaster& GetDisasterInfo(int rank);  // draws one of the room's disasters of this rank
  // Whether a battle has been decided but not completely shown.
  bool HasBattle() const { return save.battleResult.has_value(); }
  // Decides a battle and stores it in the save. weakTrait: the id of a characteristic. isContinue: it continues
  // the battle that the party has just lost.
  void StartBattle(const Disaster& disaster, int rank, int weakTrait, bool isContinue);
  // Applies the battle's HP and report, and returns true for a victory; the battle stays in the save until it is
  // deleted.
  bool FinishBattle();
  int RemainHpOf(const Disaster& disaster) const;  // after the last battle against it

  // ---- the beast
  int BeastHealCount() const { return save.BeastSkillCount[size_t(BeastSympathySkills::Heal)]; }
  // An extra treasure that the beast may find after a battle; true for a rare one.
  std::optional<bool> FindTreasure(int rank, RoomDetail& room);
  std::optional<HpGain> BeastRecovery();  // the beast may heal the weakest member; none if it doesn't

  bool Happens(int percent);
  int PickByRate(const auto& rows) {  // returns a random index, weighted by the rows' lottery_rate
    std::vector<int> rates;
    for (const auto& row : rows) rates.push_back(row.lottery_rate);
    return Lottery(rates);
  }

  Manager::CaulisDungeonReport Report() const;  // what the server receives when the final disaster is defeated

  const RunTables tables;
  const RunSetting setting;
  Random& chance;
  DungeonSaveData save;

 private:
  int Lottery(const std::vector<int>& rates);
  HpGain Heal(int member, int percent);
  int DrawTreasure(int dropGroup);  // counts the treasure and returns its rarity
  int DisasterDropGroup(int rank) const;

  BattleReport NewReport(const Disaster& disaster) const;
};

}  // namespace CaulisEvent
