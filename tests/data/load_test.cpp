/*
 * Runs the loading of master data from start to finish against a scripted server and a local file
 * store. A test alters a small sound set of sheets, puts it on the server or among the kept files,
 * starts a load and waits with Reach until a callback or a dialog shows the outcome. The cases
 * cover who is told, what happens to a bad file and which tables are there afterwards.
 */
#include "data/items/item_tables.h"
#include "data/master/global_info.h"
#include "data/player/rank_table.h"
#include "data/player/tutorial_util.h"
#include "tests/core/scripted_transport.h"
#include "tests/data/sheets.h"
#include "tests/resources/resources_test.h"
#include "util/storage/settings.h"

using namespace Manager;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LoadTest : public ResourcesTest {
 protected:
  using Sheets = std::vector<Z8MasterData::Sheet>;

  // The least that the game needs, and some items.
  static Sheets Sound() {
    // Fourteen sheets reach up to index 13, which the loader insists on. The round brackets matter
    // for sheet 0: they make 61 copies of one row.
    Sheets sheets(14);
    sheets[0] = Z8MasterData::Sheet(61, {"", "", "7"});
    sheets[1] = {{"", "1", "10", "0"}};
    sheets[4] = {{"101", "1", "貝がら", "", "", "0", "1", ""}};
    return sheets;
  }
  static Bytes Packed(const Sheets& sheets) { return Deflate::Pack(Z8MasterData::Build(sheets)); }
  // The loader asks for the file under this name, so tests have to keep or serve their data under
  // it too.
  std::string File() const { return store.title_info->master_name; }

  // Appends the name when the load reports back, so events records who was told, in what order and
  // how often.
  void Load(const char* name = "done ") {
    store.LoadMasterData(Unowned{[this, name] { events += name; }});
  }
  std::string ItemName() const { return store.item_table->GetInfo(ItemID(101)).name; }

  DataManager& store = Store();
  ScriptedTransport server;
  std::string events;
};

TEST_F(LoadTest, BothOfTwoCallersAreToldOnce) {
  // The delay keeps the first load under way while the second caller joins it.
  server.On(File(), {.body = Packed(Sound()), .delay = 0.3});
  Load("first ");
  Load("second ");
  // "first " has 6 characters and "second " has 7, so more than 8 means that both have been told.
  ASSERT_TRUE(Reach([this] { return events.size() > 8; }));
  EXPECT_THAT(events, testing::AnyOf("first second ", "second first "));
  EXPECT_TRUE(store.end_loadMasterData);
  EXPECT_EQ(ItemName(), "貝がら");
  Load("third ");
  ASSERT_TRUE(Reach([this] { return events.ends_with("third "); }));
  EXPECT_EQ(Dialog(), "");
}

TEST_F(LoadTest, ABadCellStopsTheGameAndTellsDevelopersWhere) {
  AllowError("is no integer");
  Sheets sheets = Sound();
  // The word stands in column 5, where the first item has "0". Rows and columns are counted from 0
  // in the log, which makes this row 1.
  sheets[4].push_back({"102", "1", "灯り", "", "", "lamp"});
  sheets[1][0][2] = "30";
  Keep(File(), Packed(sheets));
  Load();
  ASSERT_TRUE(Reach([this] { return !Dialog().empty(); }));
  EXPECT_EQ(Dialog(), "00199");
  EXPECT_EQ(events, "");
  EXPECT_FALSE(store.end_loadMasterData);
  EXPECT_EQ(store.rank_table->GetInfoByRank(1).next_rank_exp, 30) << "the other tables are there";
  EXPECT_THAT(log, Contains("sheet 4 Manager::ItemTable, row 1, column 5: \"lamp\" is no integer"));
  EXPECT_FALSE(resources.CheckFile(File())) << "it may be mended by the next start";
}

TEST_F(LoadTest, ADamagedFileIsFetchedAnew) {
  AllowError("not a Deflate stream");
  // Cuts the packed stream short. The test depends on the sound data being longer than 300 bytes,
  // as substr would otherwise return all of it.
  Keep(File(), Packed(Sound()).substr(0, 300));
  server.On(File(), {.body = Packed(Sound())});
  Load();
  ASSERT_TRUE(Reach([this] { return !events.empty(); }));
  EXPECT_EQ(ItemName(), "貝がら");
}

TEST_F(LoadTest, NothingSoundIsAskedForOnlyTwice) {
  AllowError("not a Deflate stream");
  AllowError("there is no sound master data");
  server.On(File(), {.body = "no such file"});
  Load();
  ASSERT_TRUE(Reach([this] { return !Dialog().empty(); }));
  EXPECT_EQ(Dialog(), "00199");
  // One failed fetch is tried once more, then the dialog comes up, and the useless answer is not
  // kept as a file.
  EXPECT_EQ(server.calls.size(), 2u);
  EXPECT_FALSE(resources.CheckFile(File()));
}

TEST_F(LoadTest, PlayersKeepAFileWithABadSheet) {
  Util::InitializeUtilFlag(Util::ServerEnvironment::Product);
  Util::SaveInt(Util::PPKeys::TUTORIAL, 11);
  Sheets sheets = Sound();
  // Drops sheet 13. In the Product environment the file stays even so, unlike in the test with the
  // bad cell above, where it is removed.
  sheets.resize(13);
  Keep(File(), Packed(sheets));
  Load();
  ASSERT_TRUE(Reach([this] { return !Dialog().empty(); }));
  EXPECT_TRUE(resources.CheckFile(File()));
  // The switch is global and would carry over into later tests.
  Log::SetOn(true);
}

TEST_F(LoadTest, WhoeverAwaitsTheDataCarriesOnWithWhatThereIs) {
  AllowError("is no integer");
  AllowError("there is no sheet 13");
  Sheets sheets = Sound();
  sheets.resize(900);
  sheets[105] = {{"", "10"}};  // the only other sheet that may not be empty
  sheets.back() = {{"of a later feature"}};
  sheets[4][0][5] = "shell";
  const auto await = [&] {
    Keep(File(), Packed(sheets));
    bool isDone = false;
    // The references are parameters and not captures, because the lambda object is gone after this
    // statement while the coroutine keeps its parameters.
    StartGlobalTask([](DataManager& data, bool& done) -> Task<> {
      co_await data.LoadMasterDataAsync();
      done = true;
    }(store, isDone));
    EXPECT_TRUE(Reach([&] { return isDone; }));
    EXPECT_EQ(Dialog(), "");
    // Returns whether the load succeeded and clears the flag, so that the next call cannot see an
    // old success.
    return std::exchange(store.end_loadMasterData, false);
  };
  EXPECT_TRUE(await());
  EXPECT_THAT(log, Contains("no table reads 1 of 900 sheets"));
  // Sheet 13 goes as well. The waiting task still finishes, but end_loadMasterData stays false.
  sheets.resize(13);
  EXPECT_FALSE(await()) << "the shop's sheet is needed";
}

TEST_F(LoadTest, RowsInUseOutliveTheNextLoad) {
  Keep(File(), Packed(Sound()));
  Load();
  ASSERT_TRUE(Reach([this] { return !events.empty(); }));
  // Refers to a row of the first load. It has to stay readable after the second load has replaced
  // the table and after the release that follows.
  const ItemTable::Info& shown = store.item_table->GetInfo(ItemID(101));
  Sheets later = Sound();
  later[4][0][2] = "まき貝";
  Keep(File(), Packed(later));
  Load();
  ASSERT_TRUE(Reach([this] { return ItemName() == "まき貝"; }));
  store.ReleaseFormerTables();  // as the scene begins to change
  EXPECT_EQ(shown.name, "貝がら");
}

TEST_F(LoadTest, DamagedMarksOfWhatWasReadAreSkipped) {
  AllowError("login_stories_read is damaged");
  // Between the marks stand one word and one empty piece. Both are skipped, and saving writes the
  // list back as "3#12".
  Util::SaveString(Util::PPKeys::HOMENEWSREAD, "3#x##12");
  Util::SaveString(Util::PPKeys::LOGIN_STORIES_READ, "no list");
  Keep(File(), Packed(Sound()));
  Load();
  ASSERT_TRUE(Reach([this] { return !events.empty(); }));
  EXPECT_THAT(store.readNewsList, ElementsAre(3, 12));
  EXPECT_TRUE(store.readLoginStoryIds.empty());
  store.SaveReadNewsList();
  EXPECT_EQ(Util::LoadString(Util::PPKeys::HOMENEWSREAD), "3#12");
}

}  // namespace
