// A battle against a disaster in the ordeal rooms. All of it is decided before anything is shown; the run's save keeps
// what went in and what came out, so that a run which is taken up again shows the same battle.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/disaster_tables.h"

class Random;
namespace Manager {
class CaulisGlobalTable;
}

namespace CaulisEvent {

// Members are numbered by their place in the party, from 0.
struct BattleInfo {
  BattleReport battleReport;  // a new one, or that of the attempt which this one continues
  bool canSurpriseAttackAndFirstStrike = false;
  int remainHp = 0;                        // the disaster's
  OrderedMap<int, int> remainCharaHpDict;  // by member
  OrderedMap<int, int> skillValueDict;     // by CaulisSkillType, in per cent
  std::vector<int> charaPowerList, charaRowIdList;
  Manager::CaulisDisasterTable::Info disasterInfo;
  int disasterWeakCharactaristicId = 0;
  bool isSuperiorDisaster = false;  // all members strike in each turn, not just one
};

struct BattleResult {
  static constexpr int MissInt = -9999999;  // in disasterDamageList
  bool isWin() const { return disasterHp < 1; }

  BattleReport battleReport;
  int disasterHp = 0;
  bool isSurpriseAttack = false;
  int surpriseAttackDamage = 0;
  bool isFirstStrike = false;
  int firstStrikeIndex = -1;
  int firstStrikeDamage = 0;
  std::vector<int> disasterDamageList;  // one for each strike of the party
  std::vector<int> allKaihiCharaList;   // who has dodged every blow
  OrderedMap<int, int> charaHpDict;     // by member; may be below 0
};

// What the opening strikes depend on beside the BattleInfo.
struct OpeningStrikes {
  std::optional<int> beastAttackProb;                                // in per cent; none without the beast
  std::vector<std::vector<Manager::CharacteristicId>> memberTraits;  // by member
  int weakTraitRank = 0;
};

// Draws the turn order from `order`, and everything else from `chance`.
BattleResult CalcDamage(const BattleInfo& info, const OpeningStrikes& opening,
                        const Manager::CaulisGlobalTable& constants, Random& chance, Random& order);

}  // namespace CaulisEvent
