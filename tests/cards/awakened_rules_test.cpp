/*
 * Checks the rules for awakened characters without opening a screen: lists and masks, growth
 * plans, farewell rewards, automatic formations and the store of unseen medals. The fixture loads
 * the built tables and adds characters with Own, which numbers their rows from 1. The model and
 * the filter belong to shared state, so a list test owns its characters, initialises the model for
 * a screen, changes the filter and then calls Listed. Formation and chart tests work on plain
 * values and need no fixture.
 */
#include "cards/awakened/characters.h"
#include "cards/awakened/farewell/farewell_rewards.h"
#include "cards/awakened/growth/growth_pages.h"
#include "cards/awakened/growth/radar_chart.h"
#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "core/random.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mini_open_medal_info.h"
#include "server/awakened/characters.h"
#include "tests/data/data_test.h"
#include "tests/resources/built_content.h"
#include "util/storage/files.h"

using namespace Awakened;
using namespace Manager;
using party::PartyMiniCharaDataManager;
using testing::ElementsAre;
using enum MissionCharaPosition;

namespace {

// Of the sample forms 1 is an N for the sky, 2 an N for the land, 3 an R for the sea and then the sky, 10 an SSR.
class AwakenedTest : public DataTest {
 protected:
  AwakenedTest() {
    BuiltContent::LoadTables();
    // Enough that prices don't get in the way; a test about a tight budget sets its own count.
    store.my_item->SetItemCount(ItemIds::growthPoint, 100'000);
  }

  MyMiniInfo& Own(int form, int value = 100, int limit = 200) {
    // Rows are numbered in the order of the calls, and the tests refer to characters by these
    // numbers.
    const int row = store.my_mini->GetCardCount() + 1;
    return *store.my_mini->AddMiniSingle(
        Server::ToJson(Server::Character{.row_id = row,
                                         .mission_char_id = MissionCharaId(form),
                                         .basic_params = std::vector(5, value),
                                         .basic_params_max = std::vector(5, limit),
                                         .get_time = now + TimeSpan::FromSeconds(row)}));
  }
  // Filters and sorts anew on each call, so a change to the filter shows up at once. It can also
  // rewrite the filter's order, as one test relies on.
  const std::vector<int>& Listed() {
    model.CalculateShiborikomiAndSort();
    return model.GetShowCardRowIdList();
  }

  // Member initialisers run before the constructor's body, so the model exists before the tables
  // are loaded.
  PartyMiniCharaDataManager& model = party::PartyScreenManager::InitPartyKakuseiScreenData();
  // A reference to the filter in the store, not a copy: what a test writes here is what the model
  // reads.
  MissionShibori& filter = *store.mission_shibori_info;
};

// ---- lists

TEST_F(AwakenedTest, OrdersBreakTheirTiesEachInItsOwnWay) {
  // Rows 1 to 4 are chosen to tie: three Ns, two of them the same form, beside one SSR, and two
  // rows with equal parameters.
  Own(2, 100).score = 900;
  Own(1, 100);
  Own(10, 50);
  Own(1, 150);
  model.InitMiniCharaList();
  using Type = MissionSortType;
  // Turning the direction round doesn't turn the ties round. By rarity, descending gives 3 and
  // then 4, 2, 1; ascending gives 4, 2, 1 and then 3. By caulisHp the 50 of row 3 comes first, the
  // two rows with 100 follow as 2, 1, and row 4 with 150 is last.
  const std::tuple<Type, SortBonus, bool, std::vector<int>> cases[] = {
      {Type::get_time, SortBonus::none, true, {4, 3, 2, 1}},  {Type::rearity, SortBonus::none, true, {3, 4, 2, 1}},
      {Type::rearity, SortBonus::none, false, {4, 2, 1, 3}},  {Type::zukan_num, SortBonus::none, false, {4, 2, 1, 3}},
      {Type::score, SortBonus::none, true, {1, 4, 2, 3}},     {Type::rearity, SortBonus::cool, true, {4, 1, 2, 3}},
      {Type::caulisHp, SortBonus::none, false, {3, 2, 1, 4}}, {Type::hp, SortBonus::none, true, {1, 2, 3, 4}}};
  for (const auto& [type, bonus, descends, rows] : cases) {
    std::tie(filter.type_sort, filter.bonus_sort, filter.jun_direction) = std::tuple(type, bonus, descends);
    EXPECT_EQ(Listed(), rows) << int(type) << " " << int(bonus) << " " << descends;
  }
}

TEST_F(AwakenedTest, EachScreenOfTheTrainingGroundSortsByItsOwnPower) {
  using enum ForgingPartyViewMode;
  using Type = MissionSortType;
  // Training together ranks by totalPowerRank and training alone by totalPower, so an order that
  // belongs to the other screen is exchanged. Other orders, and the party screen, are left as
  // stored.
  const std::tuple<ForgingPartyViewMode, Type, Type> cases[] = {{PartyTraining, Type::tokkou, Type::totalPowerRank},
                                                                {PartyTraining, Type::totalPower, Type::totalPowerRank},
                                                                {Training, Type::totalPowerRank, Type::totalPower},
                                                                {Training, Type::get_time, Type::get_time},
                                                                {Party, Type::tokkou, Type::tokkou},
                                                                {Party, Type::totalPowerRank, Type::totalPowerRank}};
  for (const auto& [screen, stored, expected] : cases) {
    model.context.screen = screen;
    filter.type_sort = stored;
    // Called for its side effect: the recalculation is what replaces the stored order.
    Listed();
    EXPECT_EQ(filter.type_sort, expected) << int(screen) << " " << int(stored);
  }
}

TEST_F(AwakenedTest, APositionCountsOnceItIsAcquiredAndOnlyTheMiddleIsFiltered) {
  Own(1);
  Own(2);
  Own(3);
  // Rows 3 and 4 are the same form, whose second position is the sky. Only row 4 has acquired it.
  Own(3).acquired_positions[1] = true;
  model.InitPartyEdit();
  model.context.screen = ForgingPartyViewMode::Yakusai;
  model.InitPartyCharaSelect(sky);
  // The entry for an empty slot leads, then come those who can serve in the sky, 4 and 1, then the
  // rest. Row 3 is in the rest because its sky isn't acquired.
  EXPECT_THAT(Listed(), ElementsAre(noRow, 4, 1, 2, 3));
  filter.position_subete = false;
  // Asks for the sea. Row 1 drops out of the middle group and row 4 stays, while row 2, a land
  // character, remains at the end although it doesn't match.
  filter.position_shibori = {false, false, true};
  EXPECT_THAT(Listed(), ElementsAre(noRow, 4, 2, 3));
}

TEST_F(AwakenedTest, SkillsAreFoundByKindAndWord) {
  Own(1);
  Own(2);
  model.InitMiniCharaList();
  filter.skill_subete = false;
  filter.free_word_shibori = "味方全員のパッション";
  EXPECT_THAT(Listed(), ElementsAre(1));
  // Word and kind must both match, so adding a kind that row 1 lacks empties the list.
  filter.skill_shibori[7] = true;  // a weather, which neither of its skills has
  EXPECT_THAT(Listed(), ElementsAre());

  // Without the reset, the word and kind from above would still keep the list empty.
  filter.ShiborikomiReset();
  filter.skill_hensei_subete = false;
  filter.leader_skill_hensei_shibori[3] = true;
  EXPECT_THAT(Listed(), ElementsAre(2));
  filter.free_word_hensei_shibori = "６０％の確率";
  EXPECT_THAT(Listed(), ElementsAre(2)) << "as its description reads";
}

TEST_F(AwakenedTest, AFullSelectionMasksTheOthers) {
  // One character more than may be selected.
  for (int i = 0; i <= maxSelectNum; ++i) Own(1);
  model.InitLeave();
  // The last toggle comes when the selection is full and must have no effect: that row is masked,
  // not chosen.
  for (int row = 1; row <= maxSelectNum + 1; ++row) model.bulk.Toggle(row);
  EXPECT_TRUE(model.rules.isMasked(*Owned(maxSelectNum + 1)));
  EXPECT_FALSE(model.rules.isMasked(*Owned(3)));
  model.bulk.Toggle(3);
  EXPECT_FALSE(model.rules.isMasked(*Owned(maxSelectNum + 1)));
  // Taking out the third closes the gap, so the former number 4 becomes number 3.
  EXPECT_EQ(model.bulk.NumberOf(4), 3);

  // A locked favourite is masked although there is a free place in the selection.
  store.my_mini->UpdateFavoriteLock(3, false, true);
  EXPECT_TRUE(model.rules.isMasked(*Owned(3)));
}

TEST_F(AwakenedTest, AnEventPartyHoldsEachCharacterOnce) {
  for (const int form : {1, 10, 20, 11}) Own(form);  // rows 1 and 2 are one character, 3 and 4 another
  const auto masked = [&] {
    std::vector<int> rows;
    for (const int row : {1, 2, 3, 4})
      if (model.rules.isMasked(*Owned(row))) rows.push_back(row);
    return rows;
  };
  // Slot 1 is being filled while row 2 sits in slot 0. Row 1 is the same character and therefore
  // masked; the member itself is not.
  model.InitContinuousBattle({2, noRow}, 1);
  // The empty entry and the present member come first. The order of the others isn't part of this
  // rule.
  EXPECT_THAT(Listed(), ElementsAre(noRow, 2, testing::_, testing::_, testing::_));
  EXPECT_THAT(masked(), ElementsAre(1));
  // Now it is row 2's own slot that is being filled, so row 1 could replace it and nobody is
  // doubled.
  model.InitContinuousBattle({2, noRow}, 0);  // the member may give way to another form
  EXPECT_THAT(masked(), ElementsAre());

  constexpr int slot = 1;
  model.InitExploreParty({2, noRow}, 1, {}, slot);  // the tower takes only SSRs
  // Row 1 is out twice over, by rarity and as the same character as row 2. Row 4 fails by rarity
  // alone.
  EXPECT_THAT(masked(), ElementsAre(1, 4));
  // Naming a character leaves only that one: row 2, allowed a moment ago, is masked now, and row 4
  // still fails by rarity.
  model.InitExploreParty({noRow}, 0, FormOf(*Owned(3)).chara_id, slot);
  EXPECT_THAT(masked(), ElementsAre(1, 2, 4));
  // Index 0 is the entry for an empty slot, so row 3 is the first real character.
  EXPECT_EQ(Listed().at(1), 3);
  EXPECT_EQ(model.context.screen, ForgingPartyViewMode::Party) << "its orders are not those of a stage";

  // Only another slot's explorers can't come: who goes to the ordeal rooms may, and who has just left this party.
  EventCaulisEventInfo& event = *store.EventCaulisEventInfo;
  event.caulis_dungeon_party.SetRowIds({3});
  event.UpdateCaulisExplorePartyInfo(slot, {3});
  EXPECT_FALSE(model.rules.isMasked(*Owned(3)));
  event.UpdateCaulisExplorePartyInfo(slot + 1, {3});
  EXPECT_TRUE(model.rules.isMasked(*Owned(3)));
}

// ---- growth

TEST_F(AwakenedTest, TheTabsShareTheirPoints) {
  MyMiniInfo& character = Own(10);
  // Made just to read the prices. The plan under test is made after the points have been set.
  const GrowthPlan prices = model.PlanFor(character);
  const int step = prices.Parameters()[0].price, level = *prices.SkillOf(SkillType::ForgingLeader).NextPrice();
  // Exactly one level of the leader skill and three steps of a parameter, with nothing over.
  store.my_item->SetItemCount(ItemIds::growthPoint, level + 3 * step);
  GrowthPlan plan = model.PlanFor(character);

  // Asking for all takes as much as the points allow. The skill goes from 1 to 2, and the
  // parameter gets the remaining three steps, from 100 to 103.
  plan.Step(SkillType::ForgingLeader, GrowthPlan::all);
  plan.Step(0, GrowthPlan::all);
  // No points are left, so choosing an unlock must be refused.
  plan.Toggle(0);
  EXPECT_EQ(plan.SkillOf(SkillType::ForgingLeader).Planned(), 2);
  EXPECT_EQ(plan.Parameters()[0].Planned(), 103);
  EXPECT_FALSE(plan.Unlocks()[0].isChosen);
  EXPECT_EQ(plan.FreePoints(), 0);
  // Taking all back frees the three steps and leaves the skill's level as the whole cost.
  plan.Step(0, -GrowthPlan::all);
  EXPECT_EQ(plan.Cost(), level);
}

TEST_F(AwakenedTest, ItemsRaiseALimitUpToTheBorder) {
  store.my_item->SetItemCount(ItemID(402), 9);
  GrowthPlan plan = model.PlanFor(Own(10, 2100, 2170));
  // Two of the nine items are used. Each adds 20, so 2170 becomes 2190, and the second reaches the
  // border at 2200, where any more would be wasted.
  plan.UseItems(1, GrowthPlan::all);
  // Items without a single parameter step already make a plan worth sending.
  EXPECT_FALSE(plan.IsEmpty());
  plan.Step(1, GrowthPlan::all);
  EXPECT_THAT(plan.Order().params_max_up_item, ElementsAre(0, 2, 0, 0, 0));
  EXPECT_EQ(plan.After().commu_bonus[1], 2200);
  // Giving an item back lowers the limit to 2190 and pulls the planned value down with it: 90
  // steps from 2100 remain of the 100.
  plan.UseItems(1, -1);
  EXPECT_EQ(plan.Cost(), 90 * plan.Parameters()[1].price);
}

TEST_F(AwakenedTest, TheNextTargetIsARankOrTheLimit) {
  const auto next = [&](int limit, int steps) {
    const party::NextTarget target =
        party::NextTargetOf({.value = 700, .limit = limit, .price = 2, .steps = steps}, *store.global_info);
    return std::pair(target.rank, target.missingPoints);
  };
  // At two points a step, 100 points are 50 steps: from 700 to rank S at 750.
  EXPECT_THAT(next(1000, 0), testing::Pair(MissionCharaRank::S, 100));
  // The planned steps count as done. From 750, the next rank at 1000 is 250 steps away, so 500
  // points.
  EXPECT_THAT(next(1000, 50), testing::Pair(MissionCharaRank::S_plus, 500));
  // A limit of 900 lies below the next rank, so the limit becomes the target and no rank is named:
  // 150 steps, 300 points.
  EXPECT_THAT(next(900, 50), testing::Pair(std::nullopt, 300));
}

TEST_F(AwakenedTest, GrowthEndsOnlyWhenNothingIsLeft) {
  // A copy, so the changes below don't touch the owned character.
  MyMiniInfo grown = Own(3, 200, 200);
  grown.skill_lv_max = 1;
  grown.commu_limit_up.assign(5, 10);
  grown.acquired_positions[1] = true;
  grown.to_unlock_tokusei.emplace_back(CharacteristicId(12), 1);  // learnt when it cost less
  grown.tokusei.push_back(CharacteristicId(12));
  EXPECT_TRUE(model.CheckEndOfGrowth(grown));
  // Each entry leaves exactly one thing undone: a parameter below its limit, an unused raise of a
  // limit, a skill level, a position, or a characteristic that isn't learnt.
  const std::function<void(MyMiniInfo&)> leftovers[] = {
      [](MyMiniInfo& one) { --one.commu_bonus[4]; }, [](MyMiniInfo& one) { --one.commu_limit_up[2]; },
      [](MyMiniInfo& one) { ++one.skill_lv_max; }, [](MyMiniInfo& one) { one.acquired_positions[1] = false; },
      [](MyMiniInfo& one) { one.to_unlock_tokusei.emplace_back(CharacteristicId(7), 0); }};
  for (int i = 0; const auto& leave : leftovers) {
    // Starts from the finished character each time, so the leftovers don't add up and each must be
    // enough alone.
    MyMiniInfo character = grown;
    leave(character);
    EXPECT_FALSE(model.CheckEndOfGrowth(character)) << i++;
  }
}

TEST(ChartScale, BendsAtItsInnerRing) {
  const std::tuple<party::ChartScale, int, float, Vec2> cases[] = {{{}, 0, 1000, {0.5f, 0.75f}},
                                                                   {{3000, true}, 2, 240, {0.5795f, 0.5165f}},
                                                                   {{3000, true}, 3, 1740, {0.3025f, 0.171f}}};
  // Compared by distance with a small tolerance, since the points are computed in floating point.
  for (const auto& [scale, parameter, value, point] : cases)
    EXPECT_LT((scale.PointOf(parameter, value) - point).Length(), 1e-4) << value;
}

// ---- farewell

TEST_F(AwakenedTest, OnlyAcquiredPositionsAndRaisedSkillsArePaid) {
  MyMiniInfo& character = Own(10);
  // The first and third positions are acquired, so the second must not appear among the paid
  // features.
  character.acquired_positions = {true, false, true};
  // The leader skill stays as it was and earns nothing; the member skill is raised and does.
  character.forging_member_skill_lv = 2;
  character.acquired_medal_ids = {MedalId(4)};
  const Form& form = FormOf(character);
  std::vector<FarewellShare::Feature> paid;
  const FarewellTables tables{*store.mission_character_table, *store.mission_character_barter_table,
                              *store.characteristic_table, *store.reward_group_table};
  for (const FarewellShare& share : FarewellSharesOf(character, tables)) paid.push_back(share.feature);
  // The order counts as well. The total of 500 is five parameters of 100 each.
  EXPECT_EQ(paid, (decltype(paid){Rarity::ssr, form.position1, form.position3, ParameterTotal{500},
                                  SkillType::ForgingMember, MedalId(4)}));
}

// ---- formation

TEST(AwakenedFormation, TheEventPickIsAMemberAndTheBestOfTheOthersLeads) {
  constexpr std::array skyOnly{true, false, false}, landOrSea{false, true, true};
  std::vector<Candidate> candidates;
  // Rows 1 to 5 can serve only in the sky, with strengths falling from 99 to 95.
  for (int row = 1; row <= 5; ++row) candidates.push_back({row, skyOnly, 100 - row});
  candidates.push_back({6, landOrSea, 1});
  Random chance(1);
  // Row 6 gets the fifth place with a strength of 1, ahead of row 5 with 95, because nobody else
  // covers land or sea. Five members are all this party gets, and the other slots stay at -1.
  EXPECT_THAT(FormParty(candidates, chance), ElementsAre(1, 2, 3, 4, 6, -1, -1, -1, -1, -1));
  candidates[0].eventBonus = candidates[4].eventBonus = 10;
  // Rows 1 and 5 have the event bonus. The stronger, row 1, becomes the event pick and stands
  // second, so row 2 leads as the best of the others. Row 5 stays out despite its bonus.
  EXPECT_THAT(FormParty(candidates, chance), ElementsAre(2, 1, 3, 4, 6, -1, -1, -1, -1, -1));
}

TEST(AwakenedFormation, TheScarcestPositionChoosesFirst) {
  std::vector<Candidate> candidates;
  // All nine can take the sky, six of them the land and three the sea, and the most versatile are
  // also the strongest.
  for (int row = 1; row <= 9; ++row) candidates.push_back({row, {true, row <= 6, row <= 3}, 100 - row});
  const NineSlots party = TrainingAutoHensei(candidates).value();
  // The sea takes 1 to 3, the land 4 to 6 and the sky 7 to 9. If the sky chose first, it would
  // take 1 to 3 and leave nobody for the sea. Counting from the land, the sky comes next and the
  // sea last.
  EXPECT_THAT(party.MembersFrom(land), ElementsAre(4, 5, 6, 7, 8, 9, 1, 2, 3));
  // Eight candidates can't fill nine slots, so there is no party at all instead of one with a gap.
  candidates.pop_back();
  EXPECT_FALSE(TrainingAutoHensei(candidates));
}

TEST(AwakenedFormation, TapsInBulkFillMoveAndRemove) {
  NineSlots party;
  party.UpdateRowId(marine, 2, 9);
  party.UpdateRowId(marine, 0, 8);
  // Asked before anything moves: 9 still sits in the sea, so placing it in the sky would be a
  // change of position.
  EXPECT_TRUE(party.CheckDiffPos(sky, NineSlots::bulk, 9));
  // Row 1 takes the first slot, 9 moves over from the sea to the second, and 2 takes the third.
  // The sky is then full, so 8 stays in the sea. The second tap on 1 removes it and leaves its
  // slot empty, without the others moving up.
  for (const int row : {1, 9, 2, 8, 1}) party.UpdateRowId(sky, NineSlots::bulk, row);
  EXPECT_THAT(party.rows[0], ElementsAre(noRow, 9, 2));
  EXPECT_THAT(party.rows[2], ElementsAre(8, noRow, noRow));
}

// ---- medals

TEST_F(AwakenedTest, UnseenMedalsOutliveTheProgramAndADamagedLine) {
  const std::string path = Util::DataPath() + "/medal.sh";
  // Written before the object exists, as it stands for what an earlier run left. Just the lines
  // for 12 and 14 can be used: empty pieces and a surplus part are passed over, but a line without
  // medals or character, or with a word for a number, is dropped.
  Util::SaveText(path, "12##3,,4\n13#\n#3\nx#1\n14#2#9\n15#1,y\n");
  MiniOpenMedalInfo unseen;
  // Medal 3 is already known from the file and must not be listed twice.
  unseen.AddData(12, {MedalId(3), MedalId(5)});
  unseen.SaveData();
  EXPECT_EQ(Util::LoadText(path), "12#3,4,5\n14#2\n");
  unseen.CheckMedalWindow(12);
  EXPECT_FALSE(unseen.ContainOpenMedal(12));
  // Seeing the window clears the medals in memory. The file isn't rewritten until the next save,
  // so a new object still finds them.
  EXPECT_TRUE(MiniOpenMedalInfo().ContainOpenMedal(12));
}

}  // namespace
