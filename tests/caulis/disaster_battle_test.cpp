// The rules of the battles in the ordeal rooms.
#include "caulis/dungeon/rules/disaster_battle.h"
#include "core/random.h"
#include "data/caulis/event_tables.h"
#include "tests/data/sheets.h"
#include "tests/engine/world_test.h"

using namespace CaulisEvent;
using Manager::CaulisGlobalTable;
using Manager::CharacteristicId;
using testing::ElementsAre;

namespace {

constexpr int trait = 13;
using Members = std::vector<int>;

// One battle and its expected result. The defaults describe a plain fight, and each case changes
// only what it is about: one member strikes for 1000 in each turn, so 3000 HP last three turns.
// The disaster strikes back for 50 after the first two and is beaten in the third, which makes 100
// taken.
struct Case {
  std::string name;
  Members powers{1000, 1000, 1000}, hps{500, 500, 500};
  int hp = 3000, blow = 50, hitRate = 100, evasionRate = 101;  // 101: no blow is dodged
  int attack = 0, defence = 0;
  bool isBoss = false;
  int carriers = 0;  // members with the weak trait
  std::optional<int> beast;
  int traitRank = 2;

  int disasterHp = 0, turns = 3, dealt = 3000, taken = 100;
  int surprise = 0, firstStrike = 0;
};
void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

class DisasterBattleTest : public WorldTest, public testing::WithParamInterface<Case> {
 protected:
  // Turns a case into the input of the rules. Members are known by their index, which is also the
  // key of their HP.
  static BattleInfo InfoOf(const Case& one) {
    BattleInfo info{.canSurpriseAttackAndFirstStrike = !one.isBoss,
                    .remainHp = one.hp,
                    .charaPowerList = one.powers,
                    .disasterWeakCharactaristicId = trait,
                    .isSuperiorDisaster = one.isBoss};
    for (size_t i = 0; i < one.hps.size(); ++i) info.remainCharaHpDict[int(i)] = one.hps[i];
    info.skillValueDict[int(Manager::CaulisSkillType::Attack)] = one.attack;
    info.skillValueDict[int(Manager::CaulisSkillType::Defence)] = one.defence;
    // Equal minimum and maximum power make every blow the same, so the damage taken can be stated
    // exactly.
    info.disasterInfo = {.hp = one.hp,
                         .power_min = one.blow,
                         .power_max = one.blow,
                         .evasion_rate = one.evasionRate,
                         .hit_rate = one.hitRate};
    return info;
  }
  BattleResult Fight(const Case& one) {
    OpeningStrikes opening{.beastAttackProb = one.beast, .weakTraitRank = one.traitRank};
    // The first members carry the weak trait and the others have no traits at all.
    for (int i = 0; i < int(one.powers.size()); ++i)
      opening.memberTraits.push_back(i < one.carriers ? std::vector{CharacteristicId(trait)}
                                                      : std::vector<CharacteristicId>());
    return CalcDamage(InfoOf(one), opening, constants, chance, order);
  }

  const CaulisGlobalTable constants = TableOf<CaulisGlobalTable>({{"25", "1", "", "2"},
                                                                  {"26", "1", "", "3"},
                                                                  {"27", "1", "", "4"},
                                                                  {"28", "1", "", "5"},
                                                                  {"29", "1", "", "10"},
                                                                  {"30", "1", "", "10"}});
  // Two separate generators with fixed seeds, so that each test sees the same battles on every
  // run.
  Random chance{5}, order{9};
};

TEST_P(DisasterBattleTest, Computes) {
  const Case& one = GetParam();
  const BattleResult result = Fight(one);
  EXPECT_EQ(result.disasterHp, one.disasterHp);
  // Winning means exactly that no HP is left to the disaster.
  EXPECT_EQ(result.isWin(), one.disasterHp == 0);
  EXPECT_EQ(result.battleReport.turn_count, one.turns);
  EXPECT_EQ(result.battleReport.damage_from_party, one.dealt);
  EXPECT_EQ(result.battleReport.damage_from_disaster, one.taken);
  EXPECT_EQ(result.surpriseAttackDamage, one.surprise);
  EXPECT_EQ(result.firstStrikeDamage, one.firstStrike);
}

// The attack skill of 10 makes 1000 into 1100, so 2200 HP last two turns. The defence skill of 20
// makes 99 into 79.2, cut to 79. Against a boss all three strike, and 3000 is counted though only
// 2500 HP were there. The surprise of 300 includes the dead member's 1000 of power, and 300 + 3 *
// 1000 gives 3300. With the unknown rank 0 the first strike does 100 instead of 300. A blow of 50
// on a member with 30 HP still counts as 50.
const Case cases[] = {
    {.name = "OneStrikesInEachTurn"},
    {.name = "AllStrikeTheBossAndGoOnWhenItHasFallen",
     .hp = 2500,
     .isBoss = true,
     .turns = 1,
     .dealt = 3000,
     .taken = 0},
    {.name = "TheAttackSkillAdds", .hp = 2200, .attack = 10, .turns = 2, .dealt = 2200, .taken = 50},
    {.name = "TheDefenceSkillIsCutToWholeNumbers",
     .hp = 2000,
     .blow = 99,
     .defence = 20,
     .turns = 2,
     .dealt = 2000,
     .taken = 79},
    {.name = "EveryBlowIsDodged", .evasionRate = 0, .taken = 0},
    {.name = "ADeadMembersPowerCountsInTheSurprise",
     .hps = {500, 0, 500},
     .beast = 100,
     .dealt = 3300,
     .surprise = 300},
    {.name = "AllCarryTheWeakTrait", .carriers = 3, .dealt = 3300, .firstStrike = 300},
    {.name = "AnUnknownTraitHasTheFactorOne", .carriers = 3, .traitRank = 0, .dealt = 3100, .firstStrike = 100},
    {.name = "OpeningStrikesWinWithoutATurn",
     .hp = 600,
     .carriers = 3,
     .beast = 100,
     .turns = 0,
     .dealt = 600,
     .taken = 0,
     .surprise = 300,
     .firstStrike = 300},
    {.name = "ABlowBeyondTheHpCountsInFull",
     .powers = {10},
     .hps = {30},
     .carriers = 0,
     .disasterHp = 2990,
     .turns = 1,
     .dealt = 10,
     .taken = 50}};
// The case names become part of the test names, so they must be unique and contain no spaces.
INSTANTIATE_TEST_SUITE_P(Battles, DisasterBattleTest, testing::ValuesIn(cases),
                         [](const auto& one) { return one.param.name; });

// Doesn't take its case from the table, so GetParam may not be called here.
TEST_F(DisasterBattleTest, ABattleThatCantEndIsLost) {
  AllowError("無限ループ");
  // No member ever hits and every blow is dodged, so no HP can change on either side. The rules
  // must give up by themselves, report the error and return a loss.
  const Case endless{.name = "", .hitRate = -1, .evasionRate = 0};
  const BattleResult result = Fight(endless);
  EXPECT_FALSE(result.isWin());
  EXPECT_EQ(result.charaHpDict.Get(1), 500);
  // All three members are listed as having dodged everything.
  EXPECT_THAT(result.allKaihiCharaList, testing::UnorderedElementsAre(0, 1, 2));
}

TEST_F(DisasterBattleTest, ChancesAreAsTheTablesSay) {
  constexpr int battles = 3000;
  int surprises = 0, firstStrikes = 0, hits = 0, strikes = 0;
  for (int i = 0; i < battles; ++i) {
    // One carrier among three members should give a first strike in a third of the battles, and 25
    // for the beast a surprise in a quarter.
    const BattleResult result = Fight({.name = "", .hitRate = 80, .carriers = 1, .beast = 25});
    surprises += result.isSurpriseAttack;
    firstStrikes += result.isFirstStrike;
    strikes += int(result.disasterDamageList.size());
    // Misses stay in the list under a marker value, so its size is the number of strikes and the
    // rest are hits.
    hits += int(std::ranges::count_if(result.disasterDamageList, [](int hit) { return hit != BattleResult::MissInt; }));
  }
  // With 3000 battles the usual deviation of such a share is below 0.01, so 0.03 leaves room for
  // chance but not for a wrong rate.
  EXPECT_NEAR(surprises / double(battles), 0.25, 0.03);
  EXPECT_NEAR(firstStrikes / double(battles), 1 / 3.0, 0.03);
  EXPECT_NEAR(hits / double(strikes), 0.8, 0.02);
}

}  // namespace
