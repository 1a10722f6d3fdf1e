/*
 * Checks which files of an asset list a device has to fetch, given the version it has, the files
 * it holds and the time. The tests go through Check(), which puts in the cache folder and a fixed
 * noon, so that dates of reserved versions lie a known number of days before or after it.
 */
#include "resources/assets/file_asset_list.h"
#include "tests/resources/resources_test.h"

namespace {

using Dedo::Z8::FileAssetList;
using enum ActionType;

constexpr auto package = AssetType::AssetBundle;
const DateTime noon(2025, 3, 1, 12);

OrError<FileAssetList> Check(const std::vector<AssetInfo>& files, int actualVer) {
  std::atomic<size_t> count = 0;
  return FileAssetList::Check(files, actualVer, noon, Util::CACHE_PATH(), count);
}

class AssetListTest : public ResourcesTest {};

TEST_F(AssetListTest, FetchesWhatIsNewerThanTheDevice) {
  // The only file on the device: Replace applies to it, but not to "unknown", which isn't there.
  Keep("held", "");
  struct {
    AssetInfo file;
    int actualVer;
    bool isWanted;
  } cases[] = {
      {{"same", 5}, 5, false},
      {{"newer", 6}, 5, true},
      {{"held", 6, package, Replace}, 5, true},
      {{"unknown", 6, package, Replace}, 5, false},
      {{"held", 6, package, Replace}, 0, false},
      {{"held", 6, package, Replace}, -1, false},
      {{"gone", 6, package, Delete, 20}, 5, true},
      {{"reserved", 9, package, Normal, 20, noon.AddDays(-1)}, 5, false},
  };
  for (const auto& [file, actualVer, isWanted] : cases) {
    const auto list = Check({file}, actualVer);
    ASSERT_TRUE(list);
    EXPECT_EQ(list->downloadFiles.contains(file.filename), isWanted) << file.filename;
    EXPECT_EQ(list->downloadSize(), 0) << "a file that goes has no size to fetch";
    // The highest version counts even if its file isn't fetched: "reserved" gives 9 on a device at
    // 5, and "same" stays at 5.
    EXPECT_EQ(list->maxVer, std::max(file.ver, actualVer));
  }
  EXPECT_EQ(Check({}, 7)->maxVer, 7);
}

TEST_F(AssetListTest, IsRefusedForAnEntryThatCannotBeRight) {
  // The valid entry beside each name shows that a single bad one refuses the whole list.
  for (const char* name : {"", ".", "..", "../evil", "/etc/passwd", "a/b", "a#b", "a\nb", "a\\b"})
    EXPECT_FALSE(Check({{"good", 1}, {name, 1}}, 0)) << name;
  // At device version 0 both entries are newer and clash; at 1 only version 2 is, so the list is
  // accepted.
  EXPECT_FALSE(Check({{"twice", 1}, {"twice", 2}}, 0));
  EXPECT_TRUE(Check({{"twice", 1}, {"twice", 2}}, 1));
}

TEST_F(AssetListTest, FindsTheVersionThatIsDue) {
  const auto reserved = [](int ver, double days) {
    return AssetInfo{"face", ver, package, Normal, 1, noon.AddDays(days)};
  };
  // At noon 12 and 14 are due, and 14 wins as the higher. 15 and 16 lie ahead, and the nearer of
  // them gives the next reservation date.
  auto list = Check({{"face", 11}, reserved(12, -2), reserved(14, -1), reserved(15, 1), reserved(16, 3)}, 11);
  ASSERT_TRUE(list);
  EXPECT_EQ(list->FindDue("face", 0, noon)->ver, 14);
  EXPECT_EQ(list->FindDue("face", 14, noon), nullptr);
  EXPECT_EQ(list->FindDue("other", 0, noon), nullptr);
  EXPECT_EQ(list->NextReservationDate(), noon.AddDays(1));
  EXPECT_EQ(Check({{"face", 14}, reserved(14, -1)}, 20)->FindDue("face", 0, noon), nullptr)
      << "the plain file is as new";

  list->AddDueFiles({}, noon, Util::CACHE_PATH());
  EXPECT_EQ(list->downloadFiles.at("face").ver, 14);
  list->downloadFiles.clear();
  // The same version 14, now passed in as already there, isn't added again.
  list->AddDueFiles({reserved(14, -1)}, noon, Util::CACHE_PATH());
  EXPECT_TRUE(list->downloadFiles.empty());
}

TEST_F(AssetListTest, NamesReservedVersionsByTheirDate) {
  const DateTime date(2025, 3, 1, 9, 5);
  EXPECT_EQ(FileAssetList::MakeReservationName("face.bundle", date), "face_velkreservation202503010905.bundle");
  EXPECT_EQ(FileAssetList::MakeReservationName("readme", date), "readme_velkreservation202503010905");
  EXPECT_EQ(FileAssetList::MakeReservationName("face.bundle", {}), "face.bundle");
}

}  // namespace
