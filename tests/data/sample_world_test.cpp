// What the sample sheets must keep beyond their references, because screens or rules rely on it.
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/items/item_tables.h"
#include "data/master/global_info.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/player/rank_table.h"
#include "data/training/commu_tables.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "tools/content/sheets.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

class SampleWorldTest : public DataTest {
 protected:
  template <class T>
  T Read(size_t sheet) const {
    // The number is the sheet's place in the list that ReadSheets returns; at() throws on a place
    // past its end, so a sheet list that is too short fails the test instead of being read out of
    // bounds.
    return TableOf<T>(sheets.at(sheet));
  }

  // GoogleTest builds a new fixture for each test, so the sheets are read again every time. The
  // path is relative, so the tests depend on the directory they are started from.
  const std::vector<Z8MasterData::Sheet> sheets = Content::ReadSheets("content/sheets").value();
};

TEST_F(SampleWorldTest, TheIdsThatCodeFixesHaveTheirMeaning) {
  const auto cast = Read<CharacterInfoTable>(2);
  // ElementsAre compares the order as well as the ids, so moving a character within its country
  // fails here too.
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::central)), ElementsAre(1, 2, 3, 4));
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::north)), ElementsAre(5, 6, 7, 8, 9));
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::east)), ElementsAre(10, 11, 12, 13));
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::west)), ElementsAre(14, 15, 16, 17));
  EXPECT_THAT(Numbers(cast.GetCharaIdByKuni(KuniType::south)), ElementsAre(18, 19, 20, 21));
  EXPECT_EQ(Read<CharacteristicTable>(3).GetInfo(CharacteristicId(1)).name, "真面目");

  const auto effects = Read<ItemEffectTable>(5);
  // Collects the first effect of each item of this type, in table order; at(0) throws if such an
  // item has no effect. The five items must raise the caps 1 to 5 in that order.
  std::vector<int> raisedCaps;
  for (const auto& item : Read<ItemTable>(4).GetItemsbyType(ItemType::growth_limit_release_item))
    raisedCaps.push_back(effects.GetInfo(item.id).at(0).effect_code);
  EXPECT_THAT(raisedCaps, ElementsAre(1, 2, 3, 4, 5));
  EXPECT_EQ(Read<RankTable>(1).GetMaxUserRank(), Read<GlobalInfo>(0).Max_UserRank);
}

TEST_F(SampleWorldTest, EveryCardHasATitleAndALevelCurveToItsTop) {
  const auto cards = Read<CharacterCardTable>(7);
  const auto levels = Read<CardLevelTable>(11);
  for (const auto& [id, card] : cards.AllRows()) {
    EXPECT_THAT(card.name, testing::MatchesRegex("【.+】.+"));
    // A level without an entry for the card's rarity makes GetExpOfLevel throw, so this reaches
    // the highest level that the card's own release allows.
    EXPECT_NO_THROW(levels.GetExpOfLevel(card.LevelCap(card.release), int(card.rarity))) << card.name;
  }
}

TEST_F(SampleWorldTest, NoCardUnlocksACharacteristicThatItHas) {
  const auto given = Read<IkuseiData::CardGiveCharacteristicTable>(37);
  const auto growth = Read<CardGrownListTable>(6);
  for (const auto& [id, card] : Read<CharacterCardTable>(7).AllRows()) {
    std::set<CharacteristicId> owned;
    // insert() reports false for an id that is already in the set, so a characteristic given twice
    // fails here, and one that is given and then unlocked fails below.
    for (const auto& row : given.GetInfo(id)) EXPECT_TRUE(owned.insert(row.tokusei_id).second) << card.name;
    for (const auto& row : growth.GetInfo(id, card.LevelCap(card.release)))
      if (row.type == CardGrownType::commu_characteristic)
        EXPECT_TRUE(owned.insert(CharacteristicId(row.type_id)).second) << card.name;
  }
}

TEST_F(SampleWorldTest, EveryStepOfAFormsGrowthHasAPriceAndEveryTradePays) {
  const auto forms = Read<MissionCharacterTable>(10);
  const auto barter = Read<MissionCharacterBarterTable>(14);
  const auto prices = Read<MissionCharacterNeedPointTable>(15);
  const auto skills = Read<StorySelectData::MissionSkillTable>(43);
  for (const auto& [id, form] : forms.AllRows()) {
    // These two prices also keep the list from being empty, which std::ranges::max requires.
    std::vector steps{prices.GetPositionNeedPoint(form.rarity, 2), prices.GetPositionNeedPoint(form.rarity, 3)};
    for (int parameter = 1; parameter <= 5; ++parameter)
      steps.push_back(prices.GetParamNeedPoint(form.rarity, parameter));
    // The top level of the form's disaster leader skill bounds the prices of all four skills, and
    // level 1 is not asked for.
    for (int level = 2; level <= skills.GetMaxLevel(form.disaster_leader_skill_id); ++level)
      steps.insert(steps.end(), {prices.GetDisasterMemberSkillNeedPoint(form.rarity, level),
                                 prices.GetDisasterLeaderSkillNeedPoint(form.rarity, level),
                                 prices.GetForgingMemberSkillNeedPoint(form.rarity, level),
                                 prices.GetForgingLeaderSkillNeedPoint(form.rarity, level)});
    ASSERT_LT(std::ranges::max(steps), 1000) << form.name;
    ASSERT_NE(barter.GetRarityReward(form.rarity), RewardGroupId::none);
  }
  // Tries both ends of each hundred, such as 0 and 99, then 100 and 199, up to five parameters at
  // their maximum. The sum is passed as a single parameter.
  for (int sum = 0; sum <= 5 * Read<GlobalInfo>(0).MAX_miss_chara_ALL_val; sum += 100)
    for (const int near : {sum, sum + 99})
      ASSERT_NE(barter.GetParameterReward(std::array{near}), RewardGroupId::none) << near;
}

}  // namespace
