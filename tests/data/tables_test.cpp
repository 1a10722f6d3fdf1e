#include "core/json.h"
#include "data/data_manager.h"
#include "data/global_info.h"
#include "data/rank_table.h"
#include "tests/data/sheets.h"
#include "tests/engine/world_test.h"

using namespace Manager;

namespace {

class TablesTest : public WorldTest {
 protected:
  DataManager& store = Object::Create("Store").Add<DataManager>();
};

TEST_F(TablesTest, ABadCellTellsItsPlace) {
  try {
    TableOf<RankTable>({{"", "1", "10", "0"}, {"", "2", "x", "10"}});
    FAIL();
  } catch (const BadCell& error) {
    EXPECT_STREQ(error.what(), "sheet 0 test, row 1, column 2: \"x\" is no integer");
  }
}

TEST_F(TablesTest, RanksNotYetReleasedCannotBeReached) {
  store.SetServerTime(DateTime(2024, 4, 1));
  const auto ranks = TableOf<RankTable>({{"", "1", "10", "0"},
                                         {"", "2", "20", "10", "2024/4/1 0:00:00"},
                                         {"", "3", "40", "30", "2024/4/2 4:00:00"},
                                         {"", "4", "80", "70"}});
  EXPECT_EQ(ranks.GetMaxUserRank(), 2);
  EXPECT_EQ(ranks.GetInfoByExp(500).rank, 2);
  EXPECT_EQ(ranks.GetExpPercentual(500, ranks.GetInfoByExp(500)), 0);
  EXPECT_EQ(ranks.GetExpPercentual(5, ranks.GetInfoByExp(5)), 0.5f);
  EXPECT_EQ(ranks.GetInfoByRank(9).rank, 0);
  EXPECT_THAT(log, testing::ElementsAre("NO RANK INFO 9"));
}

TEST_F(TablesTest, ConstantsOfLaterRowsHaveDefaults) {
  Z8MasterData::Sheet rows(61, {"", "", "7"});
  rows[37][2] = "300";
  const auto info = TableOf<GlobalInfo>(rows);
  EXPECT_EQ(info.Training_MAX_Parameter, 999);
  EXPECT_EQ(info.GetMissionKyaraRankByParam(2101), MissionCharaRank::X);
  EXPECT_EQ(info.GetMissionChaaracterParamBorder(2), 500);
  store.third_anniv_gacha_release_flag = true;
  EXPECT_EQ(info.GetMissionChaaracterParamBorder(2), 300);
  EXPECT_EQ(info.GetMissionChaaracterParamBorder(8), 0);
  EXPECT_EQ(info.GetReleaseRate(Rarity::ssr, Rarity::n), 7);
  EXPECT_EQ(info.GetReleaseRate(Rarity::ssr, Rarity::none), 0);
  rows.pop_back();
  EXPECT_THROW(TableOf<GlobalInfo>(rows), BadCell);
}

TEST_F(TablesTest, TheServerMaySetHoldingLimits) {
  GlobalInfo info;
  info.MAX_HasCard = 300;
  info.SetHasChara(Json::Object({{"max_has_card", nullptr}, {"def_has_card", 120}}));
  EXPECT_EQ(info.MAX_HasCard, 300);
  EXPECT_EQ(info.default_card_chara_val, 120);
}

}  // namespace
