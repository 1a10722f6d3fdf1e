/*
 * Checks the rules behind the draw screens without opening one: how table rows and replies are
 * read, which draws and buttons the lobby lists, how choices and filters react to taps, and what
 * the show plans and lays out. Most expectations are small tables of input and result. The plan of
 * the show is random, so it is checked over many tries.
 */
#include "core/random.h"
#include "figures/filters/choices.h"
#include "gacha/choice/choices.h"
#include "gacha/lobby/lobby_rules.h"
#include "gacha/show/show_plan.h"
#include "gacha/show/voice_line_layout.h"
#include "tests/data/data_test.h"

using namespace Manager;
using namespace GachaLobby;
using namespace GachaShow;
using testing::ElementsAre;

namespace {

using DrawRulesTest = DataTest;

TEST_F(DrawRulesTest, ShortRowsOfDrawsGetDefaultsAndTheFirstOfAnIdWins) {
  const auto table = TableOf<GachaTable>(
      {{"7", "1", "short", "1", "", "", "1", ""},
       {"7", "1", "second", "1", "", "", "1", ""},
       {"8", "1", "", "1", "", "", "1", "", "a#b#c", "", "FF8000#0.5", "", "", "", "", "", "", "10", "", "#1"}});
  const GachaTable::Info &shortRow = table.GetInfo(GachaId(7)), &full = table.GetInfo(GachaId(8));
  EXPECT_EQ(shortRow.gacha_name, "short");
  EXPECT_THAT(shortRow.banner_name, ElementsAre("dummy_banner"));
  EXPECT_EQ(shortRow.short_banner_name, "gacha_short_banner_7");
  // The row names three banners but gives one position, and the places left out are filled with
  // defaults.
  EXPECT_THAT(full.banner_pos, ElementsAre(Vec2{10, 0}, Vec2{}, Vec2{}));
  // "#1" splits into an empty first part and a 1, so only the second flag is set.
  EXPECT_THAT(full.gradation_flag, ElementsAre(false, true, false));
  // Hex 80 is 128 of 255 for green, and the part after the # is the opacity.
  EXPECT_EQ(full.particle_color, (Colour{1, 128.f / 255, 0, 0.5f}));
}

TEST_F(DrawRulesTest, TheLastButtonDecidesAboutPickUpsAndAReplyWithoutDrawsEmptiesThem) {
  const std::string plain = R"({"id":1,"cost_item_id":2,"cost_count":5})",
                    choosing = R"({"id":2,"cost_item_id":2,"cost_count":5,"select_pu_gacha_info":{"select_count":2}})";
  GachaInfo info;
  // Both draws have the same two buttons in opposite order. Draw 9 ends with the plain one, so
  // nothing is left to choose; draw 8 ends with the one that asks for two pick-ups.
  info.UpdateInfo(*Json::Parse(fmt::format(R"({{"gachas":{{"9":[{1},{0}],"8":[{0},{1}]}}}})", plain, choosing)));
  EXPECT_THAT(info.GetGachaIdList(), ElementsAre(GachaId(9), GachaId(8)));
  EXPECT_TRUE(info.IsPUSelected(GachaId(9)));
  EXPECT_FALSE(info.IsPUSelected(GachaId(8)));
  info.UpdateInfo(Json::Object());
  // The button cost 5 before the empty reply; 9999 is the price of a button that isn't found.
  EXPECT_EQ(info.GetSingleGachaButton(GachaId(9), GachaButtonId(1)).cost_count, 9999);
}

TEST_F(DrawRulesTest, TheButtonForPaidStonesComesFirstAndTheOthersKeepTheirPlaces) {
  constexpr ItemID free{2}, paid{3};
  // A slot is a place and the index of its button. A paid button among the first three takes place
  // 0 and each other one moves to its index plus one, so {paid, free, free} leaves place 1 vacant.
  // A paid button at index 3 gets no slot.
  const std::pair<std::vector<ItemID>, std::vector<Slot>> cases[] = {
      {{free, free, paid}, {{0, 2}, {1, 0}, {2, 1}}},
      {{paid, free, free}, {{0, 0}, {2, 1}, {3, 2}}},
      {{free, free}, {{0, 0}, {1, 1}}},
      {{free, free, free, paid}, {{0, 0}, {1, 1}, {2, 2}}},
      {{}, {}}};
  for (const auto& [costs, slots] : cases) EXPECT_EQ(SlotsOf(costs), slots);
}

TEST_F(DrawRulesTest, ADrawOfChosenTitlesStaysUntilItsChoicesAreUsedUp) {
  Fill(store.gacha_table,
       {{"7", "1", "", "1", "", "", std::to_string(int(GachaFlagType::selective_gacha_noitem)), ""}});
  for (const bool isUsedUp : {false, true}) {
    // One title may be opened. Once title 8 is, the draw goes, although title 9 is still closed.
    store.selective_gacha_info->UpdateInfo(Parse(fmt::format(
        R"({{"selection_gachas":[{{"selection_gacha_id":7,"selectable_count":1,"target_gacha_titles":[
            {{"gacha_title_id":8,"tag":1,"opened":{}}},{{"gacha_title_id":9,"tag":1,"opened":false}}]}}]}})",
        isUsedUp)));
    EXPECT_EQ(ListedDraws(store).empty(), isUsedUp);
    EXPECT_EQ(IsLinkOpen(store, "7"), !isUsedUp) << "its banners go with it";
    EXPECT_TRUE(IsLinkOpen(store, "0")) << "the lobby";
  }
}

TEST_F(DrawRulesTest, RemovingAChoiceRenumbersTheOthersAndMakesRoom) {
  OrderedChoice<int> choice(2);
  for (const int id : {7, 5, 9}) choice.Toggle(id);
  EXPECT_THAT(choice.Chosen(), ElementsAre(7, 5));
  EXPECT_TRUE(choice.IsShutOut(9));
  choice.Toggle(7);
  // Numbers count from one: 5 was the second choice until 7 was taken back.
  EXPECT_EQ(choice.NumberOf(5), 1);
  EXPECT_FALSE(choice.IsShutOut(9));
}

TEST_F(DrawRulesTest, ChoosingEveryCardTypeThatOccursLiftsTheFilter) {
  constexpr CardGachaType occurring[] = {CardGachaType::Anniversary, CardGachaType::Normal};
  PickUpGachaFilter filter;
  filter.TapCardType(CardGachaType::Anniversary, occurring);
  EXPECT_TRUE(filter.FilterCheck());
  filter.TapCardType(CardGachaType::Normal, occurring);
  EXPECT_TRUE(filter.CardTypeAll);
  EXPECT_FALSE(filter.FilterCheck());
  // The choice works on the filter's own fields, so taps on it show in FilterCheck.
  const Filter::CountryChoice countries{filter.CountryAll, filter.CountryFilter, filter.CharacterFilter};
  countries.TapKuni(2);
  EXPECT_TRUE(filter.FilterCheck());
  countries.TapKuniSubete();
  EXPECT_FALSE(filter.FilterCheck());
}

TEST_F(DrawRulesTest, TheElevatorNeverPromisesTooMuchAndNeverSpoilsAPromotion) {
  using enum Rarity;
  Random chance(1);
  int promotions = 0;
  for (int i = 0; i < 5000; ++i) {
    EXPECT_EQ(PlanShow(std::array{n, r}, true, chance).board, Board::white);
    EXPECT_NE(PlanShow(std::array{sr, r}, true, chance).board, Board::rainbow);
    const Plan plan = PlanShow(std::array{ssr, r, ssr}, true, chance);
    // Counts the SSRs that first pose as something lower; the R between them must stay as it is.
    const auto disguised = 3 - std::ranges::count(plan.promotions, Promotion::Normal);
    EXPECT_EQ(plan.promotions[1], Promotion::Normal);
    EXPECT_EQ(plan.isNight, disguised == 0);
    EXPECT_TRUE(disguised == 0 || plan.board != Board::rainbow);
    promotions += int(disguised);
  }
  // 5000 plans with two SSRs each give 10,000 chances, so 400 means about 4 percent. The margin of
  // 80 is some four standard deviations, and the fixed seed repeats the same plans on each run.
  EXPECT_NEAR(promotions, 400, 80);
}

TEST_F(DrawRulesTest, TheSecondColumnOfAVoiceLineDropsByTheLengths) {
  const auto letters = [](int count) {
    std::string text;
    while (count--) text += "あ";
    return text;
  };
  // Letters in the first column, letters in the second, and the drop from 102: a drop of 144 puts
  // the second column at -42.
  const std::tuple<int, int, float> cases[] = {{10, 6, 144}, {6, 10, 180}, {10, 15, 0}, {20, 17, 0}, {5, 5, 144}};
  for (const auto& [first, second, drop] : cases)
    EXPECT_EQ(LayOutVoiceLine(letters(first) + "#" + letters(second)).positions.at(1), (Vec2{-71, 102 - drop}));
  // The long vowel mark becomes an upright bar, as the letters of a column stand below each other.
  EXPECT_THAT(LayOutVoiceLine("ルール").columns, ElementsAre("ル\n｜\nル"));
}

}  // namespace
