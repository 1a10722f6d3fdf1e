// The game's own file forms: master data, asset list, package.
#include <gmock/gmock.h>

#include "core/formats/asset_list.h"
#include "core/formats/master_data.h"
#include "core/formats/package.h"

namespace {

using namespace std::string_literals;

TEST(MasterData, HoldsSheetsOfUnevenRows) {
  // The first sheet has rows of two, three and no cells; the second has no rows.
  const Z8MasterData::Sheet sheets[] = {{{"id", "name"}, {"1", "灯り", ""}, {}}, {}};
  const Bytes file = Z8MasterData::Build(sheets);
  const auto data = Z8MasterData::GetRootAsMasterData(file);
  ASSERT_TRUE(data);
  EXPECT_EQ(data->MasterLength(), 2u);
  EXPECT_EQ(data->Master(1)->DataLength(), 0u);
  // An index past the end gives an empty result, not a failure.
  EXPECT_FALSE(data->Master(2));
  const Z8MasterData::CSV sheet = *data->Master(0);
  ASSERT_EQ(sheet.DataLength(), 3u);
  EXPECT_EQ(sheet.Data(1)->RowsLength(), 3u);
  EXPECT_EQ(sheet.Data(1)->Rows(1), "灯り");
  EXPECT_EQ(sheet.Data(1)->Rows(2), "");
  // A cell that is empty gives an empty text, while one past the end of its row gives no value.
  EXPECT_EQ(sheet.Data(1)->Rows(3), std::nullopt);
  EXPECT_EQ(sheet.Data(2)->RowsLength(), 0u);

  // The texts alone would take 100,000 bytes. The bound leaves 40 bytes for each of the 1,000
  // rows, too little for a copy of the 100 letters.
  const Z8MasterData::Sheet repeated[] = {Z8MasterData::Sheet(1000, {Bytes(100, 'a')})};
  EXPECT_LT(Z8MasterData::Build(repeated).size(), 40'000u) << "equal cells are stored once";
}

TEST(MasterData, RefusesEveryCutFile) {
  const Z8MasterData::Sheet sheets[] = {{{"id", "name"}, {"1", "灯り"}}};
  const Bytes file = Z8MasterData::Build(sheets);
  // Each beginning of the file is tried, from nothing up to five bytes short of the whole.
  for (size_t length = 0; length < file.size() - 4; ++length)
    EXPECT_FALSE(Z8MasterData::GetRootAsMasterData(file.substr(0, length))) << length;
}

TEST(AssetList, KeepsWhatEachEntrySays) {
  // The two entries differ in each field, so a value read from the wrong entry is noticed. Both
  // sizes are exact as floats and can be compared directly.
  const std::vector<AssetInfo> files = {
      {"card_icon_1", 3, AssetType::AssetBundle, ActionType::Normal, 0.5f, {}},
      {"Z8MasterData", 300, AssetType::Table, ActionType::Replace, 2, DateTime(2024, 3, 1, 4)}};
  const auto read = ReadAssetList(WriteAssetList(files));
  ASSERT_TRUE(read) << read.error();
  ASSERT_EQ(read->size(), 2u);
  EXPECT_EQ((*read)[1].filename, "Z8MasterData");
  EXPECT_EQ((*read)[1].ver, 300);
  EXPECT_EQ((*read)[1].actionType, ActionType::Replace);
  EXPECT_EQ((*read)[1].reservationDate, files[1].reservationDate);
  EXPECT_EQ((*read)[0].size, 0.5f);
}

TEST(AssetList, AnEmptyListIsNotAMissingOne) {
  // The outer array holds one element, the list, which here has no entries.
  EXPECT_TRUE(ReadAssetList("\x91\x90")->empty());
  // Nil in place of the list, of the whole value or of an entry is an error.
  EXPECT_FALSE(ReadAssetList("\x91\xc0"));
  EXPECT_FALSE(ReadAssetList("\xc0"));
  EXPECT_FALSE(ReadAssetList("\x91\x91\xc0"));
}

TEST(Package, KeepsOrderAndRefusesPicturesThatDoNotFit) {
  // Two pixels of four bytes each, with a sprite over the left one.
  Picture picture{2, 1, 2, false, {"RGBARGBA"}, {{"left", 0, 0, 1, 1}}};
  const Bytes whole = WritePicture(picture);
  // The picture is packed twice: its own form becomes the data of a package entry, so both readers
  // are needed to get it back.
  const auto package = Package::Open(WritePackage({{"text", "hello", {"こんにちは"}}, {"sprite", "left", {whole}}}));
  ASSERT_TRUE(package) << package.error();
  ASSERT_EQ(package->Entries().size(), 2u);
  EXPECT_EQ(package->Entries()[0].data.data, "こんにちは");
  const auto read = ReadPicture(package->Entries()[1].data.data);
  ASSERT_TRUE(read) << read.error();
  EXPECT_EQ(read->sprites[0].name, "left");

  // The picture is two pixels wide, so a sprite that starts at 2 lies past its edge.
  picture.sprites[0].x = 2;
  EXPECT_FALSE(ReadPicture(WritePicture(picture)));
  picture.sprites = {{"wide", 0, 0, 2, 1, 2, 0, 1, 0}};
  EXPECT_FALSE(ReadPicture(WritePicture(picture)));
  // Four bytes are a single RGBA pixel, too few for two by two.
  picture = {2, 2, 1, false, {"RGBA"}, {}};
  EXPECT_FALSE(ReadPicture(WritePicture(picture)));
  picture = {70'000, 1, 1, false, {"RGBA"}, {}, true};
  EXPECT_FALSE(ReadPicture(WritePicture(picture)));
}

}  // namespace
