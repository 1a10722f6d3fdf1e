/*
 * Builds the item, card, character and home tables from rows of text cells and checks what they
 * answer. TableOf makes a table for the test alone, while Fill loads one in the store, where other
 * tables and records look things up. Many answers depend on the server time, which a test moves
 * with SetServerTime. Some tables compare it at each call, others keep a list of started rows that
 * changes only at a refresh, so there the order of clock, refresh and question matters.
 */
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/characters/love_tables.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/item_tables.h"
#include "data/items/owned_ids.h"
#include "data/items/special_illust_table.h"
#include "data/master/rows.h"
#include "data/mission/characteristic_table.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using CardTablesTest = DataTest;

// ---- items

TEST_F(CardTablesTest, DishesHaveAPlainAndAColouredEffect) {
  // In <1=20> the number before the sign picks the colour and the text after it is what shows; the
  // plain description keeps just the text. Item 2 has 0 in its second cell and is left out, so its
  // type is missing from the list of types below.
  const auto items = TableOf<ItemTable>({{"1", "1", "", "", "<1=20>と<2=5>", "11", "1", ""},
                                         {"2", "0", "", "", "", "3", "1", ""},
                                         {"3", "1", "", "", "<1=as it is>", "5", "1", ""},
                                         {"4", "1", "", "", "", "11", "1", ""}});
  EXPECT_EQ(items.GetInfo(ItemID(1)).effect_description, "20と5");
  EXPECT_EQ(items.GetCookingItemEffectDesc(ItemID(1)), "<color=#ff1568>20</color>と<color=#21abfb>5</color>");
  EXPECT_EQ(items.GetInfo(ItemID(3)).effect_description, "<1=as it is>");
  EXPECT_EQ(items.GetCookingItemEffectDesc(ItemID(3)), "");
  EXPECT_THAT(items.IReadOnlyItemTypes(), ElementsAre(ItemType::cook, ItemType::power_up));
  EXPECT_THAT(Numbers(ColumnOf(items.GetItemsbyType(ItemType::cook), &ItemTable::Info::id)), ElementsAre(1, 4));
}

TEST_F(CardTablesTest, TypesOfItemsWithoutAnOrderComeLastInTheirTab) {
  // The third cell is the order within a tab: 3 for type 6, then 7 for types 2 and 4, then type 1
  // without one. Type 3 belongs to another tab.
  const auto types = TableOf<ItemTypeTable>({{"1", "5", "", "11", ""},
                                             {"2", "5", "7", "", ""},
                                             {"3", "1", "1", "", ""},
                                             {"6", "5", "3", "", ""},
                                             {"4", "5", "7", "", ""}});
  EXPECT_THAT(Numbers(types.GetItemTypeListByTab(ItemTab::other)), ElementsAre(6, 2, 4, 1));
  EXPECT_EQ(types.GetUseCode(ItemType::tp_recover), ItemUseCode::useTp);
  EXPECT_EQ(types.GetUseCode(ItemType::bingo), ItemUseCode::none);
}

TEST_F(CardTablesTest, ARepeatedIdFailsTheLoad) {
  EXPECT_THROW(TableOf<CharacterCardTable>({CardRow(5), CardRow(5)}), BadCell);
  // A row with 0 in cell 1 isn't taken into the table, so its id doesn't count as repeated.
  EXPECT_NO_THROW(TableOf<CharacterCardTable>({CardRow(5), CardRow(5, {{1, "0"}})}));
  EXPECT_THROW(TableOf<CharacteristicTable>({CharacteristicRow(5), CharacteristicRow(5)}), BadCell);
  EXPECT_THROW(TableOf<ItemTypeTable>({{"3"}, {"3"}}), BadCell);
  EXPECT_THROW(TableOf<CardLevelTable>({{"1", "0", "0", "0", "0"}, {"1", "5", "5", "5", "5"}}), BadCell);
}

// ---- cards

TEST_F(CardTablesTest, ACardExistsFromItsStartOn) {
  // Card 9 starts one second after now, card 4 has a rarity that isn't known, and card 6 belongs
  // to character 3. Until its start, card 9 is missing from the lists, from the highest id and
  // from its character's cards.
  const auto cards = TableOf<CharacterCardTable>(
      {CardRow(9, {{21, "2024/4/1 12:00:01"}}), CardRow(4, {{4, "7"}}), CardRow(6, {{3, "3"}})});
  EXPECT_THAT(Numbers(cards.GetInfoList()), ElementsAre(4, 6));
  EXPECT_EQ(cards.GetBiggestCardId(), 6);
  EXPECT_EQ(cards.GetCardDatabyCharaId(CharaId(2)).size(), 1u);
  // Asking for a card that hasn't started gives a blank one with the id none, not an exception.
  EXPECT_EQ(cards.GetInfo(CardId(9)).id, CardId::none);
  EXPECT_EQ(cards.GetInfo(CardId(9)).rarity, Rarity::n) << "a blank card still has a level curve";
  EXPECT_EQ(cards.GetInfo(CardId(4)).rarity, Rarity::n) << "and so has one of no known rarity";

  // The same table now shows card 9 without being loaded again, so the start is compared at each
  // call. The list keeps the order of the rows.
  store.SetServerTime(now.AddSeconds(1));
  EXPECT_THAT(Numbers(cards.GetInfoList()), ElementsAre(9, 4, 6));
  EXPECT_EQ(cards.GetBiggestCardId(), 9);
  EXPECT_EQ(cards.GetInfo(CardId(9)).rarity, Rarity::ssr);
}

TEST_F(CardTablesTest, ACardsFlagsMayBeMissingButNotEmpty) {
  Z8MasterData::Row old = CardRow(5);
  // Cuts off cell 19 and all after it. Absent cells take defaults, size 100 and no card type,
  // whereas a cell 19 that is there but empty fails the load.
  old.resize(19);
  const auto cards = TableOf<CharacterCardTable>({old});
  EXPECT_EQ(cards.GetInfo(CardId(5)).home_position_size, 100);
  EXPECT_EQ(cards.GetInfo(CardId(5)).cardType, CardGachaType::None);
  EXPECT_THROW(TableOf<CharacterCardTable>({CardRow(5, {{19, ""}})}), BadCell);
}

// Each column after the level holds the points at which a rarity reaches it: rarity 1 needs 100
// for level 2 and 250 for level 3, rarity 4 needs 200 and 600. Level 1 holds x, so nothing may
// depend on a number there.
CardLevelTable Levels() {
  return TableOf<CardLevelTable>(
      {{"1", "x", "x", "x", "x"}, {"2", "100", "1", "7", "200"}, {"3", "250", "2", "9", "600"}});
}

TEST_F(CardTablesTest, ALevelEndsWhereTheNextRowBegins) {
  const CardLevelTable levels = Levels();
  for (const auto [exp, level] : {std::pair(0, 1), {99, 1}, {100, 2}, {249, 2}, {250, 3}, {9999, 3}})
    EXPECT_EQ(levels.GetInfoByExp(exp, 1).level, level) << exp;
  EXPECT_EQ(levels.GetInfoByExp(250, 4).level, 2);
  // Level 2 runs from 100 to 249, so it spans 250 - 100 = 150 points. The last level has no next
  // row and spans 0.
  EXPECT_EQ(levels.GetInfoByRank(2, 1).this_lv_exp_diff, 150);
  EXPECT_EQ(levels.GetInfoByRank(3, 1).this_lv_exp_diff, 0);
  EXPECT_EQ(levels.GetExpOfLevel(2, 4), 200);
  EXPECT_EQ(levels.GetExpOfLevel(3, 4), 600);
  EXPECT_EQ(levels.GetExpPercentual(100, 1), 0);
  // 249 is the last point of level 2 and counts as full: 149 points in, out of 150 - 1. With
  // rarity 2 the level spans a single point, where the same division would be by zero; the answer
  // is 0.
  EXPECT_EQ(levels.GetExpPercentual(249, 1), 1);
  EXPECT_EQ(levels.GetExpPercentual(1, 2), 0) << "a level of one point";
  // The highest number of points in any column, here that of rarity 4.
  EXPECT_EQ(levels.max_exp, 600);
}

TEST_F(CardTablesTest, ALevelOrCharacterThatThereIsNotIsFatal) {
  AllowError("00221");
  // No level holds -1 points: the answer is a blank row of level 0 and an error in the log. A
  // missing character below is handled the same way, with its own code.
  EXPECT_EQ(Levels().GetInfoByExp(-1, 1).level, 0);
  EXPECT_THAT(log, testing::Contains(testing::HasSubstr("00221")));
  AllowError("00222");
  AllowError("GetCharaInfo() not match");
  EXPECT_EQ(store.chara_info_table->GetCharaInfo(CharaId(3)).id, CharaId());
  EXPECT_THAT(log, testing::Contains(testing::HasSubstr("00222")));
}

TEST_F(CardTablesTest, GainsUnlockAtTheirLevel) {
  using Gain = CardGrownListTable::Info;
  // The third cell is the card and the fourth the level. Card 5 gains type_id 8 at level 10 and 3
  // at level 20; the result follows the rows, not the levels.
  const auto gains = TableOf<CardGrownListTable>(
      {{"", "1", "5", "20", "1", "3", "5"}, {"", "1", "6", "1", "1", "4", "5"}, {"", "1", "5", "10", "3", "8", "2"}});
  EXPECT_THAT(gains.GetInfo(CardId(5), 9), IsEmpty());
  EXPECT_THAT(ColumnOf(gains.GetInfo(CardId(5), 10), &Gain::type_id), ElementsAre(8));
  EXPECT_THAT(ColumnOf(gains.GetInfo(CardId(5), 20), &Gain::type_id), ElementsAre(3, 8));
}

// ---- characters

TEST_F(CardTablesTest, GuestsBelongToEventsWhileTheyHaveACard) {
  const auto chara = [](const char* id, const char* kuni, const char* isGuest) {
    return Z8MasterData::Row{id, "1", "", "", kuni, "", "", "", "", "", "", isGuest};
  };
  // Character 4 has 2 in the guest cell and counts as no guest, so it stays with its kuni.
  // Character 9 belongs to the events by its kuni, without being a guest.
  const auto cast = TableOf<CharacterInfoTable>(
      {chara("2", "1", "0"), chara("22", "1", "1"), chara("23", "1", "1"), chara("4", "1", "2"), chara("9", "6", "0")});
  // Guest 22 has a card that has started, while that of guest 23 starts in 2030, so 23 appears in
  // neither list. The cards are filled in after the cast was built, so they are looked up at the
  // call.
  Fill(store.character_card_table, {CardRow(1, {{3, "22"}}), CardRow(2, {{3, "23"}, {21, "2030/1/1"}})});
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::central)), ElementsAre(2, 4));
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::event_)), ElementsAre(22, 9));
}

TEST_F(CardTablesTest, CharacteristicsSortByRankThenId) {
  // Cell 5 is the rank, cell 4 the type and cell 11 the start. Ids 30 and 31 share rank 2 and come
  // before 5 with rank 3; 8 starts a day later and is left out.
  const auto table = TableOf<CharacteristicTable>(
      {CharacteristicRow(5, {{5, "3"}}), CharacteristicRow(31, {{5, "2"}}), CharacteristicRow(30, {{5, "2"}}),
       CharacteristicRow(7, {{4, "2"}}), CharacteristicRow(8, {{11, "2024/4/2"}}), CharacteristicRow(9, {{4, "6"}})});
  const auto ids = [](const auto& rows) { return Numbers(ColumnOf(rows, &CharacteristicTable::Info::id)); };
  EXPECT_THAT(ids(table.GetSortedInfoByType(CharacteristicType::White)), ElementsAre(30, 31, 5));
  EXPECT_THAT(ids(table.GetInfoByType({CharacteristicType::Event, CharacteristicType::Red})), ElementsAre(7, 9));
}

TEST_F(CardTablesTest, LoveLevelsAreThoseThatHadStartedAtTheRefresh) {
  // The third cell is the love needed to leave a level, so level 2 begins at 10, level 3 at 10 +
  // 20 = 30 and level 4 at 70. Level 4 starts the next day.
  auto love = TableOf<LoveLevelTable>(
      {{"1", "1", "10", "0"}, {"2", "1", "20", "0"}, {"3", "1", "40", "0"}, {"4", "1", "80", "0", "2024/4/2"}});
  // Before the first refresh the list of started levels is empty, and the level is 0.
  EXPECT_EQ(love.GetInfoByLove(5).level, 0);
  love.RefreshStartedList();
  for (const auto [value, level] : {std::pair(9, 1), {10, 2}, {29, 2}, {30, 3}, {500, 3}})
    EXPECT_EQ(love.GetInfoByLove(value).level, level) << value;
  // 25 is 15 points into level 2, which takes 20. At 30 the last started level is reached, which
  // counts as full.
  EXPECT_EQ(love.GetLovePercentual(25), 0.75f);
  EXPECT_EQ(love.GetLovePercentual(30), 1);

  store.SetServerTime(now.AddDays(1));
  // The clock alone changes nothing: until the next refresh, level 4 is answered with the highest
  // started one.
  EXPECT_EQ(love.GetInfoByLevel(4).level, 3);
  love.RefreshStartedList();
  EXPECT_EQ(love.GetInfoByLevel(4).total_love, 70) << "the last level adds nothing";
  // The same 30 is no longer the end but the first of the 40 points of level 3.
  EXPECT_EQ(love.GetLovePercentual(30), 0);
}

TEST_F(CardTablesTest, ARiseInLoveGivesTheLevelsThatItReaches) {
  using Reward = LoveRewardTable::Info;
  auto rewards = TableOf<LoveRewardTable>({{"7", "5", "1", "", ""},
                                           {"7", "1", "1", "", ""},
                                           {"7", "3", "1", "", ""},
                                           {"7", "2", "0", "", ""},
                                           {"7", "4", "1", "", "", "2024/4/2"}});
  EXPECT_THAT(rewards.GetInfoListByChara(CharaId(7)), IsEmpty());
  rewards.RefreshStartedDict();
  // Sorted by level, not by row. Level 2 has 0 in its third cell and level 4 hasn't started.
  EXPECT_THAT(ColumnOf(rewards.GetInfoListByChara(CharaId(7)), &Reward::level), ElementsAre(1, 3, 5));
  // The lower level is excluded, as it was reached before, and the upper one included.
  EXPECT_THAT(ColumnOf(rewards.GetInfoList(CharaId(7), 1, 3), &Reward::level), ElementsAre(3));
}

// ---- what adorns the home

TEST_F(CardTablesTest, OnlyMusicThatIsShownAndHasStartedCanBeChosen) {
  // The last cell marks music as shown, and row 2 ends before it. Id 1 comes twice: here the first
  // row wins, and the load doesn't fail as it does for cards.
  const auto music = TableOf<BgmTable>({{"1", "1", "first", "", "", "1", "", "", "", "1"},
                                        {"2", "1", "hidden", "", "", "1", "", ""},
                                        {"3", "1", "later", "", "", "1", "", "2024/4/2", "", "1"},
                                        {"1", "1", "second", "", "", "1", "", "", "", "1"}});
  EXPECT_THAT(Numbers(music.GetIdList_HomeSetting()), ElementsAre(1));
  EXPECT_THAT(Numbers(music.GetIdList_All()), ElementsAre(1, 2, 3));
  EXPECT_EQ(music.GetInfo(BgmId(1), true).bgm_name, "first");
  // With true, hidden music gives a blank row; with false it is found.
  EXPECT_EQ(music.GetInfo(BgmId(2), true).bgm_name, "");
  EXPECT_EQ(music.GetInfo(BgmId(2), false).bgm_name, "hidden");
}

TEST_F(CardTablesTest, TheHomeReplyDropsUnknownIllustrationsButARewardAddsThem) {
  // Illustration 9 has an empty second cell, so the table doesn't know it. Number 5 is known
  // although it starts in 2030.
  Fill(store.special_illust_table, {{"5", "1", "", "", "2030/1/1", "", "", "", "", "", "", "0"}, {"9", ""}});
  SpecialIllustInfo owned(Parse(R"({"special_illust_ids":[9,5]})"));
  EXPECT_THAT(Numbers(owned.GetList()), ElementsAre(5));
  // Rewards add 9 unchecked, but an id that is already owned isn't added again.
  for (const int id : {9, 5, 9}) owned.AddSpecialIllust(SpecialIllustId(id));
  EXPECT_THAT(Numbers(owned.GetList()), ElementsAre(5, 9));
  EXPECT_THAT(ShougouInfo(Parse(R"({"titles":null})")).GetList(), IsEmpty());
}

TEST_F(CardTablesTest, ThePlayersBirthdayWinsOverACharacters) {
  // Cells 4 and 5 are the background and its replacement, and the last cell tells a row for the
  // player's birthday, 2, from the others, 1. Rows 1 and 2 cover the same days, and the first of
  // them wins.
  const auto swaps = TableOf<SpecialBackgroundTable>({{"", "1", "2025/2/28", "2025/3/1 23:59:59", "3", "11", "1"},
                                                      {"", "1", "2025/2/28", "2025/3/1 23:59:59", "3", "12", "1"},
                                                      {"", "1", "", "", "3", "20", "2"},
                                                      {"", "1", "", "", "4", "30", "1"}});
  store.main_info->birth_month = 2;
  store.main_info->birth_day = 29;
  // A birthday on 29 February falls on 1 March in a year without that day: in 2025 it gives 20
  // although the dated row still runs, while 1 March 2024 keeps background 3.
  const std::pair<DateTime, int> cases[] = {
      {{2024, 2, 29}, 20}, {{2024, 3, 1}, 3}, {{2025, 2, 28}, 11}, {{2025, 3, 1}, 20}, {{2025, 3, 2}, 3}};
  for (const auto& [day, shown] : cases) {
    store.SetServerTime(day);
    EXPECT_EQ(int(swaps.GetSpecialBackgroundId(BackgroundId(3))), shown) << day.ToText("yyyy/M/d");
  }

  Fill(store.background_table, {{"30", "1", "", "party"}});
  store.SetServerTime(DateTime(2025, 2, 28, 17));
  EXPECT_EQ(swaps.GetBackgroundSwitchName(BackgroundId(4), "own_2"), "own_2") << "not in the forced tutorial";
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  // The name comes from the replacement's row and the ending _2 from the name passed in.
  EXPECT_EQ(swaps.GetBackgroundSwitchName(BackgroundId(4), "own_2"), "party_2");
  EXPECT_EQ(swaps.GetBackgroundSwitchName(BackgroundId(3), "own_2"), "own_2") << "its replacement has no row";
}

}  // namespace
