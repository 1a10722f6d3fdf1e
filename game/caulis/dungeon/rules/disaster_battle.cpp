/*
 * Calculates a whole battle between the party and a disaster from its starting values. CalcDamage
 * copies the HP and the report out of the BattleInfo into a Fight, whose methods then change the
 * shared result in place. Opening strikes come first where they are allowed; if they don't finish
 * the disaster, turns follow until one side has no HP left or the turn limit is reached. The draws
 * from the two generators follow a fixed sequence, so adding, skipping or moving one changes what
 * the same seeds produce afterwards.
 */
#include "caulis/dungeon/rules/disaster_battle.h"

#include <numeric>

#include "core/contains.h"
#include "core/shuffle.h"
#include "data/caulis/event_tables.h"
#include "util/debug.h"

using namespace Manager;

namespace CaulisEvent {

namespace {

constexpr int lastTurn = 100'000;  // ends battles in which nobody can win

std::vector<int> Alive(const OrderedMap<int, int>& hps) {
  std::vector<int> members;
  for (const auto& [member, hp] : hps)
    if (hp > 0) members.push_back(member);
  return members;
}

// The factor depends on the rank of the trait that the disaster is weak to, not on the member.
int FirstStrikeFactor(int traitRank, const CaulisGlobalTable& constants) {
  switch (traitRank) {
    case 1:
      return constants.GetFirstStrikeValue_N_Rarity();
    case 2:
      return constants.GetFirstStrikeValue_R_Rarity();
    case 3:
      return constants.GetFirstStrikeValue_SR_Rarity();
    case 4:
      return constants.GetFirstStrikeValue_SSR_Rarity();
    default:
      return 1;
  }
}

// info keeps the values from the start of the battle. The current HP is in result, so the turns
// must read result.charaHpDict and not info.remainCharaHpDict.
struct Fight {
  const BattleInfo& info;
  const CaulisGlobalTable& constants;
  Random& chance;
  Random& order;
  BattleResult result;
  std::vector<int> dodged, hit;

  int Skill(CaulisSkillType type) const { return info.skillValueDict.Get(int(type)); }

  void Strike(int damage) {
    result.disasterHp -= damage;
    result.battleReport.damage_from_party += damage;
  }

  // ---- opening strikes

  void SurpriseAttack(std::optional<int> prob) {
    // Int excludes its upper bound, so the roll is 0 to 99 and a prob of 30 succeeds for 30 of the
    // 100 numbers. Without a prob nothing is drawn.
    if (!prob || chance.Int(0, 100) >= *prob) return;
    result.isSurpriseAttack = true;
    const int power = std::accumulate(info.charaPowerList.begin(), info.charaPowerList.end(), 0);
    result.surpriseAttackDamage = power / std::max(1, constants.GetBeastSurpriseAttackKeyValue());
  }

  void FirstStrike(const OpeningStrikes& opening) {
    std::vector<int> candidates;  // a member is listed once for each trait that the disaster is weak to
    for (const int member : Alive(info.remainCharaHpDict))
      for (const CharacteristicId trait : opening.memberTraits.at(size_t(member)))
        if (int(trait) == info.disasterWeakCharactaristicId) candidates.push_back(member);
    // The draw is 0, 1 or 2. One candidate therefore gives a chance of one in three, two give two
    // in three, and three make the strike certain.
    const auto drawn = size_t(chance.Int(0, 3));
    if (drawn >= candidates.size()) return;
    result.isFirstStrike = true;
    result.firstStrikeIndex = candidates[drawn];
    const int power = info.charaPowerList.at(size_t(result.firstStrikeIndex));
    result.firstStrikeDamage =
        power * FirstStrikeFactor(opening.weakTraitRank, constants) / std::max(1, constants.GetFirstStrikeValue());
  }

  bool WinsByOpening(const OpeningStrikes& opening) {
    // Both strikes are rolled before either does damage, so a first strike can also happen when
    // the beast's attack is enough to win.
    SurpriseAttack(opening.beastAttackProb);
    FirstStrike(opening);
    if (!result.isSurpriseAttack && !result.isFirstStrike) return false;
    Strike(result.surpriseAttackDamage);
    Strike(result.firstStrikeDamage);
    result.battleReport.first_attack_index = result.firstStrikeIndex;
    return result.disasterHp <= 0;
  }

  // ---- turns

  std::vector<int> ActingMembers() {
    std::vector<int> members = Alive(result.charaHpDict);
    Shuffle(members, order);
    // The order is shuffled before the list is cut, which makes the single striker of an ordinary
    // battle a random one.
    if (!info.isSuperiorDisaster && members.size() > 1) members.resize(1);
    return members;
  }

  void PartyStrikes() {
    for (const int member : ActingMembers()) {
      // With a hit_rate of 80 and an Accuracy of 10, rolls above 90 miss.
      if (chance.Float(0, 100) > float(info.disasterInfo.hit_rate + Skill(CaulisSkillType::Accuracy))) {
        result.disasterDamageList.push_back(BattleResult::MissInt);
        continue;
      }
      // An Attack of 25 gives a factor of 1.25, so a power of 50 does 62 damage; the fraction is
      // dropped.
      const float factor = float(Skill(CaulisSkillType::Attack)) / 100 + 1;
      const int damage = int(factor * float(info.charaPowerList.at(size_t(member))));
      result.disasterDamageList.push_back(damage);
      Strike(damage);
    }
  }

  // Needs at least one living member. TakeTurns ensures this between turns by stopping as soon as
  // nobody is left.
  void DisasterStrikes() {
    const std::vector<int> members = Alive(result.charaHpDict);
    const int target = members[size_t(chance.Int(0, int(members.size())))];
    const auto& disaster = info.disasterInfo;
    const int power = chance.Int(disaster.power_min, disaster.power_max + 1);
    const int damage = int((float(Skill(CaulisSkillType::Defence)) / -100 + 1) * float(power));
    // A high evasion_rate makes dodging harder: with 90 and an Evasion of 10, rolls from 80 up
    // dodge. The power has been drawn by then, so a dodge uses as many draws as a hit.
    const bool dodges = chance.Float(0, 100) >= float(disaster.evasion_rate - Skill(CaulisSkillType::Evasion));
    auto& whom = dodges ? dodged : hit;
    if (!Contains(whom, target)) whom.push_back(target);
    if (dodges) return;
    result.battleReport.damage_from_disaster += damage;
    result.charaHpDict[target] -= damage;
  }

  void TakeTurns() {
    for (int turn = 0; turn <= lastTurn; ++turn) {
      ++result.battleReport.turn_count;
      PartyStrikes();
      // The party strikes first, so a disaster that falls in this turn doesn't strike back.
      if (result.disasterHp <= 0) return;
      DisasterStrikes();
      if (Alive(result.charaHpDict).empty()) return;
    }
    Debug::LogError("無限ループ");
    // The party gets back its HP from before the battle. The disaster still has HP here, so the
    // result doesn't count as a win.
    result.charaHpDict = info.remainCharaHpDict;
  }
};

}  // namespace

BattleResult CalcDamage(const BattleInfo& info, const OpeningStrikes& opening, const CaulisGlobalTable& constants,
                        Random& chance, Random& order) {
  Fight fight{.info = info, .constants = constants, .chance = chance, .order = order};
  BattleResult& result = fight.result;
  // A continued battle adds its damage and turns to the totals of the earlier attempts.
  result.battleReport = info.battleReport;
  result.disasterHp = info.remainHp;
  result.charaHpDict = info.remainCharaHpDict;
  if (!info.canSurpriseAttackAndFirstStrike || !fight.WinsByOpening(opening)) fight.TakeTurns();
  result.disasterHp = std::max(result.disasterHp, 0);
  // A member can be in both lists after several blows; a single hit keeps it out of the result.
  std::ranges::copy_if(fight.dodged, std::back_inserter(result.allKaihiCharaList),
                       [&](int member) { return !Contains(fight.hit, member); });
  return result;
}

}  // namespace CaulisEvent
