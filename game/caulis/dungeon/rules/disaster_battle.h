// A battle against a disaster in the ordeal rooms. It is decided completely before anything is shown. The run's save
// keeps the input and the result, so that a resumed run shows the same battle.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/disaster_tables.h"

class Random;
namespace Manager {
class CaulisGlobalTable;
}

namespace CaulisEvent {

// Members are numbered by their place in the party, starting at 0.
struct BattleInfo {
  BattleReport battleReport;  // a new report, or that of the lost attempt which this battle continues
  bool canSurpriseAttackAndFirstStrike = false;
  int remainHp = 0;                        // the HP that the disaster has left
  OrderedMap<int, int> remainCharaHpDict;  // by member
  OrderedMap<int, int> skillValueDict;     // by CaulisSkillType, in per cent
  std::vector<int> charaPowerList, charaRowIdList;
  Manager::CaulisDisasterTable::Info disasterInfo;
  int disasterWeakCharactaristicId = 0;
  bool isSuperiorDisaster = false;  // the final battle: all members strike in each turn, not just one
};

struct BattleResult {
  static constexpr int MissInt = -9999999;  // stands for a miss in disasterDamageList
  bool isWin() const { return disasterHp < 1; }

  BattleReport battleReport;
  int disasterHp = 0;
  bool isSurpriseAttack = false;
  int surpriseAttackDamage = 0;
  bool isFirstStrike = false;
  int firstStrikeIndex = -1;  // the member who strikes first
  int firstStrikeDamage = 0;
  std::vector<int> disasterDamageList;  // one for each strike of the party
  std::vector<int> allKaihiCharaList;   // the members who dodged every blow
  OrderedMap<int, int> charaHpDict;     // by member; may be below 0
};

// What decides about the strikes before the first turn, besides the BattleInfo.
struct OpeningStrikes {
  // The chance that the beast attacks first, in per cent; none if it isn't in the party.
  std::optional<int> beastAttackProb;
  std::vector<std::vector<Manager::CharacteristicId>> memberTraits;  // by member
  int weakTraitRank = 0;  // the rank of the disaster's weak trait, which decides how hard the first strike is
};

// Draws the order of the turns with the random generator `order`, and everything else with `chance`.
BattleResult CalcDamage(const BattleInfo& info, const OpeningStrikes& opening,
                        const Manager::CaulisGlobalTable& constants, Random& chance, Random& order);

}  // namespace CaulisEvent
