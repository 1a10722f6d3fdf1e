/*
 * Checks the forging rules on the sample's tables, with single tables replaced by rows written in
 * the tests. Ratings turn a fighter's parameters into points, constraints accept or refuse
 * fighters and teams, and automatic formation looks for the strongest team that meets them. Ask
 * fills the constraint table, ConstraintsOf reads it, and Form does both, so rows have to be asked
 * for before constraints are made. The last test turns environments into header text.
 */
#include "core/contains.h"
#include "data/battle/leagues.h"
#include "data/forging/forging_tables.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_tables.h"
#include "data/mission/mission_character_table.h"
#include "forging/header/environment_texts.h"
#include "forging/rules/auto_formation.h"
#include "tests/data/data_test.h"
#include "tests/resources/built_content.h"

using namespace Forging;
using namespace Manager;
using Awakened::NineSlots;
using testing::ElementsAre;
using enum MissionCharaPosition;
namespace Points = Forging::ForgingEvaluationPoints;

namespace {

using Sheet = Z8MasterData::Sheet;

// In the sample, form 10 * character - 9 and its successor are an N, and character 1 is of the first country.
MissionCharaId FormNumber(int character, int place = 1) { return MissionCharaId(10 * character - 10 + place); }

class ForgingRulesTest : public DataTest {
 protected:
  ForgingRulesTest() { BuiltContent::LoadTables(); }

  // Each type has one point a unit, so that a rating shows what each value became.
  void CountEveryUnit() {
    // The one coefficient lets a character of the first country count 150 percent in country 2.
    Sheet points, countries{{"1", "2", "1", "150"}};
    // Values are looked up after scaling, so the rows have to reach 300, which 200 becomes in a
    // favoured type.
    for (int value = 0; value <= 400; ++value)
      points.push_back({"1", std::to_string(value), "1", std::to_string(value), std::to_string(value)});
    Fill(store.forging_evaluation_point_table, points);
    Fill(store.forging_country_coefficient_table, countries);
  }
  void Ask(Sheet rows) {
    // Puts each row into group 7, the one ConstraintsOf names; the two numbers have to agree.
    for (auto& row : rows) row.insert(row.begin(), "7");
    Fill(store.forging_constraint_group, rows);
  }
  Constraints ConstraintsOf(const std::vector<MissionCharaPosition>& positions = {sky, land, marine}) {
    return {{.positions = positions, .constraint_group_id = 7},
            {*store.forging_constraint_group, ForgingEvaluationPoints::StoredTables()}};
  }
  // The score is set to the sum of the five parameters, 500 by default, and doesn't come from
  // Points::Calculate.
  static Fighter Member(int row, int character, int value = 100, std::vector<int> characteristics = {}) {
    Fighter fighter{.row = row, .form = FormNumber(character), .parameters = std::vector(5, value), .score = 5 * value};
    for (const int id : characteristics) fighter.characteristics.push_back(CharacteristicId(id));
    return fighter;
  }
  // Fills a position's three places before the next position: the fifth member has index 4 and
  // goes to place 1 of position 1. There is room for nine.
  static Team TeamOf(const std::vector<Fighter>& members) {
    Team team;
    for (size_t i = 0; i < members.size(); ++i) team.positions[i / 3][i % 3] = members[i];
    return team;
  }
};

// ---- ratings

TEST_F(ForgingRulesTest, RatingsScaleInSinglePrecisionAndRoundTiesToEven) {
  CountEveryUnit();
  const auto rate = [](std::vector<int> parameters, Environment environment) {
    return Points::Calculate({.row = 1, .form = FormNumber(1), .parameters = std::move(parameters)}, environment);
  };
  const Environment away{.country_id = 5, .positive_param_id = 2, .negative_param_id = 4};
  // Type 2 is raised by half, 200 to 300, and type 4 is halved: 101 gives 50.5, which goes to the
  // even 50.
  EXPECT_EQ(rate({120, 200, 90, 101, 80}, away), 120 + 300 + 90 + 50 + 80);
  EXPECT_EQ(rate({0, 3, 0, 5, 0}, away), 5 + 2) << "1.5 times 3 lies just above a tie, half of 5 is one";
  EXPECT_EQ(rate({0, 0, 0, 7, 0}, away), 4);
  // Where one type is both favoured and weakened, the favour wins: 10 becomes 15, not 5.
  EXPECT_EQ(rate({0, 10, 0, 0, 0}, {.country_id = 5, .positive_param_id = 2, .negative_param_id = 2}), 15);
  EXPECT_EQ(rate({7, 0, 0, 0, 0}, {.country_id = 2}), 10) << "10.5 in a country that suits the character";
  EXPECT_EQ(rate({9, 0, 0, 0, 0}, {.country_id = 2}), 14) << "13.5";
  EXPECT_EQ(rate({9, 10, 0, 10, 0}, {}), 29) << "before an environment is drawn";
  EXPECT_EQ(Points::Calculate(Fighter(), away), Points::emptySlot);
}

TEST_F(ForgingRulesTest, PartiesCountOnlyTheirMembers) {
  constexpr int none = Points::emptySlot;
  // Averages drop the fraction: 1400 / 3 gives 466. The leading position is judged by its first
  // place alone, so in the third case marine leads with 400 although sky has 900 in its second
  // place. Equal ones, such as 500 and 500, go to the earlier position.
  const std::tuple<Points::Powers, int, MissionCharaPosition> cases[] = {
      {{{{{800, none, 600}, {700, none, none}, {500, 400, none}}}}, 600, sky},
      {{{{{400, none, none}, {500, none, none}, {500, none, none}}}}, 466, land},
      {{{{{none, 900, none}, {300, none, none}, {400, none, none}}}}, 533, marine},
      {{}, 0, sky},
  };
  for (const auto& [powers, average, leading] : cases) {
    EXPECT_EQ(powers.Average(), average);
    EXPECT_EQ(powers.LeadingPosition(), leading);
  }
}

TEST_F(ForgingRulesTest, BonusesForStrongerRivalsMoveInSteps) {
  // 1490 is 149 percent of 1000, past the step at 100 but short of 200, so it earns 10. An equal
  // rival is at 100 percent and still earns nothing.
  const auto table = TableOf<PracticeWinnerEvaluationRatioBonusTable>(
      {{"1", "1", "0", "0"}, {"2", "1", "100", "10"}, {"3", "1", "200", "20"}});
  for (const auto& [rival, bonus] : {std::pair(900, 0), {1000, 0}, {1490, 10}, {2500, 20}, {4000, 20}})
    EXPECT_EQ(table.GetBonusPoint(1000, rival), bonus) << rival;
  EXPECT_FALSE(table.HasBonus(0, 500)) << "without a party";
}

// ---- constraints. A row is type, number, enabled, and the four values

TEST_F(ForgingRulesTest, MembersMeetEachKindOfConstraint) {
  const Fighter fighter = Member(1, 1, 100, {3, 4});
  // In type 8 a third value of 1 asks for all listed characteristics and 2 for one of them, and a
  // first value of 2 turns the answer round; the fighter has 3 and 4 but not 5. The second value
  // counts members: when fewer than nine are needed, one who lacks the characteristic isn't
  // refused.
  const std::pair<Sheet, bool> cases[] = {
      {{}, true},
      {{{"4", "1", "0", "9999", "", "", ""}}, true},  // disabled below
      {{{"5", "1", "1", "100", "100", "2", ""}}, true},
      {{{"5", "1", "1", "500", "", "0", ""}, {"5", "2", "1", "101", "", "1", ""}}, false},  // every row counts
      {{{"6", "1", "1", "501", "", "", ""}}, false},
      {{{"6", "1", "1", "0", "499", "", ""}}, false},
      {{{"7", "1", "1", "", "", "", "1#2"}}, true},
      {{{"7", "1", "1", "", "", "", ""}}, false},
      {{{"8", "1", "1", "1", "9", "1", "3#4"}}, true},
      {{{"8", "1", "1", "1", "9", "1", "3#5"}}, false},
      {{{"8", "1", "1", "1", "9", "2", "3#5"}}, true},
      {{{"8", "1", "1", "2", "9", "1", "3#5"}}, true},
      {{{"8", "1", "1", "2", "9", "2", "3#5"}}, false},
      {{{"8", "1", "1", "1", "2", "1", "9"}}, true},  // two members are enough
  };
  for (const auto& [rows, passes] : cases) {
    Ask(rows);
    EXPECT_EQ(ConstraintsOf().CheckConstraintInfo(fighter), passes) << (rows.empty() ? "" : rows[0][6]);
  }
}

TEST_F(ForgingRulesTest, PartiesMeetTheirRequests) {
  const Team team = TeamOf({Member(1, 1, 100, {3}), Member(2, 1), Member(3, 2), Member(4, 5), Member(5, 9, 100, {3})});
  // Three members are of the first country, so at least 3 passes and from 1 to 2 doesn't. Lists
  // count repeats: 1#1#5 needs character 1 twice, and 2#2 fails with a single 2. Form 41 is
  // character 5's, while form 2 is character 1's other one and not in the team.
  const std::pair<Sheet, bool> cases[] = {
      {{{"1", "1", "1", "1", "3", "", ""}}, true},    {{{"1", "1", "1", "1", "1", "2", ""}}, false},
      {{{"2", "1", "1", "", "", "", "1#1#5"}}, true}, {{{"2", "1", "1", "", "", "", "2#2"}}, false},
      {{{"3", "1", "1", "", "", "", "1#41"}}, true},  {{{"3", "1", "1", "", "", "", "2"}}, false},
      {{{"8", "1", "1", "1", "2", "1", "3"}}, true},  {{{"8", "1", "1", "1", "3", "1", "3"}}, false},
  };
  for (const auto& [rows, passes] : cases) {
    Ask(rows);
    EXPECT_EQ(ConstraintsOf().CheckChallengeConditions(team), passes) << rows[0][0] << ": " << rows[0][6];
    EXPECT_TRUE(ConstraintsOf().CheckAttributeRequestForParty(team)) << "it isn't complete yet";
  }
}

// ---- automatic formation

class AutoFormationTest : public ForgingRulesTest {
 protected:
  // Twelve characters, the later ones the stronger: rows 1 to 4 are of the first country, 5 to 9 of the second.
  AutoFormationTest() {
    // Scores are 500 + 250 * row, from 750 to 3500, and characteristic 2 falls to rows 1, 4, 7 and
    // 10.
    for (int row = 1; row <= 12; ++row)
      candidates.push_back({Member(row, row, 100 + 50 * row, {row % 3 + 1}), {true, true, row != 12}});
  }
  // Returns the chosen rows, sorted because their places don't matter here, or nothing when no
  // team could be formed.
  std::vector<int> Form(const Sheet& rows, const std::vector<MissionCharaPosition>& positions = {sky, land, marine}) {
    Ask(rows);
    const auto formed = ChallengeAutoHensei(candidates, ConstraintsOf(positions));
    std::vector<int> members = formed ? formed->Members() : std::vector<int>();
    std::ranges::sort(members);
    return members;
  }

  std::vector<AutoCandidate> candidates;
};

TEST_F(AutoFormationTest, TakesTheStrongestThatMeetTheRequests) {
  EXPECT_THAT(Form({}, {land}), ElementsAre(10, 11, 12));
  EXPECT_THAT(Form({}), ElementsAre(4, 5, 6, 7, 8, 9, 10, 11, 12));
  // Exactly one of the first country is wanted, so row 4, its strongest, joins the two best of the
  // rest.
  EXPECT_THAT(Form({{"1", "1", "1", "1", "1", "1", ""}}, {sky}), ElementsAre(4, 11, 12));
  EXPECT_THAT(Form({{"2", "1", "1", "", "", "", "2#3"}}, {sky}), ElementsAre(2, 3, 12));
  EXPECT_THAT(Form({{"3", "1", "1", "", "", "", "11"}}, {sky}), ElementsAre(2, 11, 12)) << "form 11 is character 2's";
  EXPECT_THAT(Form({{"8", "1", "1", "1", "2", "1", "2"}}, {sky}), ElementsAre(7, 10, 12));
  EXPECT_THAT(Form({{"8", "1", "1", "1", "9", "1", "2"}}, {sky}), ElementsAre(4, 7, 10)) << "all three, not nine";
  // Row 3 scores 1250 and row 4 already 1500, over the limit of 1400.
  EXPECT_THAT(Form({{"6", "1", "1", "0", "1400", "", ""}}, {marine}), ElementsAre(1, 2, 3)) << "the strong are refused";
}

TEST_F(AutoFormationTest, FailsWhenAPlaceOrARequestStaysOpen) {
  EXPECT_THAT(Form({{"2", "1", "1", "", "", "", "20"}}, {sky}), ElementsAre()) << "nobody has character 20";
  EXPECT_THAT(Form({{"6", "1", "1", "3100", "", "", ""}}, {sky}), ElementsAre()) << "only two are that strong";
  candidates.resize(8);
  EXPECT_THAT(Form({}), ElementsAre());
}

// ---- headers

TEST_F(ForgingRulesTest, HeadersShowWhatMayCome) {
  EXPECT_TRUE(CountryText({1}).ends_with("中央の国"));
  EXPECT_EQ(WeatherText({1, 3}), R"(<sprite name="weather_sunny"> / <sprite name="weather_cloudy">)");
  EXPECT_EQ(WeatherText({1, 2, 3, 4, 5, 6}), "？");
  EXPECT_EQ(PlaceText({1, 2, 3, 4}), "遺跡 / 洞窟 / 墓地 / 森");
  // The given order is kept, and longer names go on to a second line, though four short ones fit
  // on one.
  EXPECT_EQ(PlaceText({8, 6, 7}), "教会(外観) / 橋(川)\n湖");
  EXPECT_EQ(ParamText({2, 2}), "？") << "two groups favour it";
}

}  // namespace
