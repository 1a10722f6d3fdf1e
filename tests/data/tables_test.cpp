/*
 * Checks the path from the text cells of a master sheet to typed values, and how the tables built
 * from them answer. Small rows written in place go through TableOf, which gives a table by itself,
 * or through Fill and Edit, which change the one in the shared store. What depends on dates is
 * judged by the store's clock, so a test sets the clock first or relies on the fixture's.
 */
#include "data/master/catalogue.h"
#include "data/master/global_info.h"
#include "data/master/override_table.h"
#include "data/master/server_now.h"
#include "data/master/surroundings.h"
#include "data/master/time_manage_table.h"
#include "data/player/rank_table.h"
#include "data/training/resin_tables.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using TablesTest = DataTest;

template <class T>
struct Holder {
  T value;
  explicit Holder(const Sheet& sheet) : value(sheet.At(0, 0)) {}
};
// The type that takes the cell picks the conversion, so the same kind of cell can be read as an
// int, a date or a list.
template <class T>
T Read(const char* text) {
  return TableOf<Holder<T>>({{text}}).value;
}

TEST_F(TablesTest, CellsTurnIntoWhatTakesThem) {
  EXPECT_EQ(Read<int>(" -12 "), -12);
  EXPECT_EQ(Read<float>("1.5"), 1.5f);
  EXPECT_EQ(Read<Rarity>("3"), Rarity::sr);
  EXPECT_EQ(Read<DateTime>("2024/4/1 4:00:00"), DateTime(2024, 4, 1, 4));
  EXPECT_EQ(Read<std::string>(""), "");
  EXPECT_TRUE(Read<bool>("1"));
  EXPECT_FALSE(Read<bool>("2"));
  EXPECT_THAT(Read<std::vector<int>>("3#5#8"), ElementsAre(3, 5, 8));
  EXPECT_THAT(Read<std::vector<Rarity>>("4"), ElementsAre(Rarity::ssr));
  EXPECT_THAT(Read<std::vector<std::string>>("a##b"), ElementsAre("a", "", "b"));
  EXPECT_THAT(Read<std::vector<int>>(""), IsEmpty());
  // An empty cell is an empty list but no int, and 99999999999 exceeds a 32-bit int. In the same
  // way the gap in 1##2 fails below, while a##b passes as strings.
  for (const char* text : {"", "1.5", "x", "1#2", "99999999999"}) EXPECT_THROW(Read<int>(text), BadCell) << text;
  EXPECT_THROW(Read<std::vector<int>>("1##2"), BadCell);
}

struct Forgiving {
  int optional, other, lenient;
  DateTime missing;
  std::vector<int> list;
  explicit Forgiving(const Sheet& sheet)
      : optional(sheet.At(0, 0).Optional()),
        other(sheet.At(0, 3).Or(7)),
        lenient(sheet.At(0, 1).Lenient()),
        missing(sheet.At(0, 9).Optional()),
        list(sheet.At(0, 2).Lenient()) {}
};

TEST_F(TablesTest, CellsForgiveOnlyWhatTheyAreToldTo) {
  AllowError("CSVのデータがint型に変換できませんでした");
  // This row has three cells, so columns 3 and 9 lie past its end and take their fallbacks: 7 for
  // Or(7), DateTime::Min for Optional.
  const auto table = TableOf<Forgiving>({{"", "many", "3##x"}});
  EXPECT_EQ(table.optional, 0);
  EXPECT_EQ(table.other, 7);
  EXPECT_EQ(table.lenient, 0);
  EXPECT_EQ(table.missing, DateTime::Min);
  EXPECT_THAT(table.list, ElementsAre(3, 0, 0));
  EXPECT_THAT(log, ElementsAre("CSVのデータがint型に変換できませんでした。many"));
  EXPECT_THROW(TableOf<Forgiving>({{"x", "1", ""}}), BadCell) << "optional, but no number";
}

TEST_F(TablesTest, ABadCellTellsItsPlace) {
  try {
    TableOf<RankTable>({{"", "1", "10", "0"}, {"", "2", "x", "10"}});
    FAIL();
  } catch (const BadCell& error) {
    EXPECT_STREQ(error.what(), "sheet 0 test, row 1, column 2: \"x\" is no integer");
  }
}

// ---- the catalogue

using Dates = TimeManageTable;
static std::unique_ptr<Table<Dates>> holder;
static Table<Dates>* InHolder(MasterTables&) { return holder.get(); }

TEST_F(TablesTest, ATableOfWhatIsNotThereIsNotRead) {
  const auto container =
      Z8MasterData::GetRootAsMasterData(Z8MasterData::Build(std::array{Z8MasterData::Sheet{{"no number"}}}));
  const Sheet bad(*container->Master(0), 0, "test");
  using Binding = SheetOf<InHolder>;
  const SheetBinding binding{0, "test", Binding::IsThere, Binding::Read, Binding::Replace};
  // While the holder is empty Load skips the sheet, so its bad cell goes unnoticed; with a table
  // in place the same sheet throws.
  EXPECT_NO_THROW(Load(binding, bad, store));
  holder = std::make_unique<Table<Dates>>();
  EXPECT_THROW(Load(binding, bad, store), BadCell);
  holder = nullptr;
}

TEST_F(TablesTest, NoSheetFillsTwoTables) {
  ASSERT_FALSE(SheetCatalogue().empty());
  EXPECT_THROW(AddToCatalogue(SheetCatalogue()[0]), std::logic_error);
}

// ---- single tables

TEST_F(TablesTest, RanksNotYetReleasedCannotBeReached) {
  AllowError("NO RANK INFO 9");
  store.SetServerTime(DateTime(2024, 4, 1));
  // The third cell is the experience a rank takes and the fourth the total at which it begins: 10
  // + 20 = 30, 30 + 40 = 70. Rank 3 isn't open yet and bars rank 4 behind it, which has no date of
  // its own.
  const auto ranks = TableOf<RankTable>({{"", "1", "10", "0"},
                                         {"", "2", "20", "10", "2024/4/1 0:00:00"},
                                         {"", "3", "40", "30", "2024/4/2 4:00:00"},
                                         {"", "4", "80", "70"}});
  EXPECT_EQ(ranks.GetMaxUserRank(), 2);
  EXPECT_EQ(ranks.GetInfoByExp(500).rank, 2);
  // The highest rank within reach shows no progress, however much experience there is. In rank 1,
  // 5 of the 10 it takes make 0.5.
  EXPECT_EQ(ranks.GetExpPercentual(500, ranks.GetInfoByExp(500)), 0);
  EXPECT_EQ(ranks.GetExpPercentual(5, ranks.GetInfoByExp(5)), 0.5f);
  EXPECT_EQ(ranks.GetInfoByRank(9).rank, 0);
  EXPECT_THAT(log, ElementsAre("NO RANK INFO 9"));
}

TEST_F(TablesTest, ConstantsComeFromTheirRowsAndLaterOnesHaveDefaults) {
  Z8MasterData::Sheet rows;
  for (int row = 0; row <= 60; ++row) rows.push_back({"", "", std::to_string(row)});  // each holds its own number
  const auto info = TableOf<GlobalInfo>(rows);
  EXPECT_THAT((std::array{info.Default_TP, info.MAX_MP, info.recovery_time_tp, info.recovery_time_mp,
                          info.default_miss_chara_val, info.MAX_HasCard, info.Max_UserRank, info.MAX_follower,
                          info.NeedMana_Recovery_TP, info.AddGachaPoint_NonFollowee, info.Item_Synthesis_Time}),
              ElementsAre(0, 3, 4, 5, 10, 13, 16, 35, 43, 46, 60));
  for (int step = 0; step < 4; ++step) {
    const auto rarity = Rarity(int(Rarity::n) + step);
    EXPECT_EQ(info.GetBaseExp(rarity), 17 + step);
    EXPECT_EQ(info.GetBaseMoney(rarity), 22 + step);
    EXPECT_EQ(info.GetReleaseRate(rarity, Rarity::n), 28 + step);
  }
  for (int rank = 1; rank <= 8; ++rank) EXPECT_EQ(info.GetMissionTeamRank(49 + rank), MissionTeamRank(rank));
  // The cells hold 0 to 60, so 999 here and the border of 500 below can't come from the sheet.
  EXPECT_EQ(info.Training_MAX_Parameter, 999);
  EXPECT_EQ(info.GetMissionKyaraRankByParam(2101), MissionCharaRank::X);
  EXPECT_EQ(info.GetMissionChaaracterParamBorder(2), 500);
  EXPECT_EQ(info.GetMissionTeamRank(INT32_MAX), MissionTeamRank::platinum);
  // With the flag set, the same table takes its borders from rows 36 to 42, and a higher team rank
  // comes within reach.
  store.third_anniv_gacha_release_flag = true;
  for (int rank = 1; rank <= 7; ++rank) EXPECT_EQ(info.GetMissionChaaracterParamBorder(rank), 35 + rank);
  EXPECT_EQ(info.GetMissionChaaracterParamBorder(8), 0);
  EXPECT_EQ(info.GetMissionTeamRank(INT32_MAX), MissionTeamRank::platinum_plus_plus);
  EXPECT_EQ(info.GetReleaseRate(Rarity::n, Rarity::ssr), 27);
  EXPECT_EQ(info.GetReleaseRate(Rarity::ssr, Rarity::none), 0);
  // Without row 60 the sheet is too short for Item_Synthesis_Time, which has no fallback.
  rows.pop_back();
  EXPECT_THROW(TableOf<GlobalInfo>(rows), BadCell);
}

TEST_F(TablesTest, TheServerMaySetHoldingLimits) {
  store.global_info.Edit().MAX_HasCard = 300;
  store.global_info.Edit().SetHasChara(Parse(R"({"max_has_card":null,"def_has_card":120})"));
  EXPECT_EQ(store.global_info->MAX_HasCard, 300);
  EXPECT_EQ(store.global_info->default_card_chara_val, 120);
}

TEST_F(TablesTest, NamedDatesEndAtTheFirstDraft) {
  // A 0 in the second cell ends the reading: "soon" is no date, yet nothing throws, and the
  // finished row 3 behind it isn't found either.
  const auto dates = TableOf<TimeManageTable>({{"1", "1", "2024/4/1"}, {"2", "0", "soon"}, {"3", "1", "2024/5/1"}});
  EXPECT_EQ(dates.GetTime(1), DateTime(2024, 4, 1));
  EXPECT_EQ(dates.GetTime(3), DateTime::Min);
}

TEST_F(TablesTest, ACellIsReplacedWhileItsTimeLasts) {
  // The first two rows have the same key; the one whose time has passed is skipped and the other
  // serves.
  Fill(store.override_table, {{"spot", "3#5", "1", "prob", "", "2024/3/31", "over"},
                              {"spot", "3#5", "1", "prob", "2024/4/1", "", "now"},
                              {"spot", "4", "0", "prob", "", "", "off"},
                              {"past", "1", "1", "prob", "", "2024/3/31", "over"}});
  const auto get = [&](const char* table, const std::vector<int>& ids, const char* column) {
    std::string value;
    return store.override_table->TryOverrideValue(table, ids, column, value) ? value : "sheet's";
  };
  EXPECT_EQ(get("spot", {3, 5}, "prob"), "now");
  EXPECT_EQ(get("spot", {3}, "prob"), "now") << "the first ids are enough";
  // Ids may be fewer than the row's but not more: {3} fits 3#5, {3, 5, 1} doesn't.
  EXPECT_EQ(get("spot", {3, 5, 1}, "prob"), "sheet's");
  EXPECT_EQ(get("spot", {3, 5}, "name"), "sheet's");
  EXPECT_EQ(get("spot", {4}, "prob"), "sheet's");
  EXPECT_EQ(get("past", {1}, "prob"), "sheet's");
  EXPECT_TRUE(store.override_table->HasOverrideValue("past"));
  EXPECT_FALSE(store.override_table->HasOverrideValue("other"));
}

TEST_F(TablesTest, ClientAndServerReplaceTheSameCells) {
  Fill(store.override_table, {{"resin", "3", "1", "prob_N", "", "", "40"}});
  const OverrideTable servers = TableOf<OverrideTable>({{"resin", "3", "1", "prob_N", "", "", "60"}});
  const ResinTable::Info spot{.id = ResinId(3), ._prob_N = 20};
  // The spot's own 20 stays in _prob_N, while prob_N() asks the override table of the current
  // surroundings.
  EXPECT_EQ(spot.prob_N(), 40);
  Surroundings others = CurrentSurroundings();
  // The written return type hands out the table itself, where a deduced one would return a copy.
  // The table must outlive the object below, which puts these surroundings in force.
  others.overrides = [&]() -> const OverrideTable& { return servers; };
  const OwnSurroundings server(others);
  EXPECT_EQ(spot.prob_N(), 60);
}

TEST_F(TablesTest, TheServersClockRunsOn) {
  AllowError("error set server time");
  store.SetServerTime("2030-01-01 12:00:00");
  // Three steps of 30 seconds make 90, so the clock reads 12:01:30 and 12:00 lies at -90 seconds.
  Step(30, 3);
  EXPECT_EQ(store.GetAcutalServerTime(), DateTime(2030, 1, 1, 12, 1, 30));
  EXPECT_EQ(store.GetTimeDifference(DateTime(2030, 1, 1, 12)).TotalSeconds(), -90);
  store.SetServerTime("noon");
  EXPECT_THAT(log, testing::Contains(testing::HasSubstr("x-time is \"noon\"")));
  EXPECT_EQ(store.GetAcutalServerTime(), DateTime(2030, 1, 1, 12, 1, 30)) << "what can't be read changes nothing";
}

TEST_F(TablesTest, TheServersClockIsJapansWhereverTheDeviceIs) {
  setenv("TZ", "PST8PDT,M3.2.0,M11.1.0", 1);  // one of these days lies in another season than today
  tzset();
  // January and July fall on either side of that zone's clock change. The three texts name one
  // moment: 12:00 at +09:00 is 03:00 UTC, and so is 22:00 the evening before at -05:00.
  for (const int month : {1, 7})
    for (const std::string& noon :
         {fmt::format("2030-{:02}-02T12:00:00+09:00", month), fmt::format("2030-{:02}-02 03:00:00Z", month),
          fmt::format("2030-{:02}-01 22:00:00 -05:00", month)}) {
      store.SetServerTime(noon);
      EXPECT_NEAR(store.GetTimeDifference(DateTime(2030, month, 2, 12)).TotalSeconds(), 0, 0.1) << noon;
    }
  unsetenv("TZ");
  tzset();
}

}  // namespace
