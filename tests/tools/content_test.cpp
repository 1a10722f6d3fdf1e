#include <gmock/gmock.h>

#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/package.h"
#include "core/log.h"
#include "tools/content/builder.h"
#include "tools/content/packing/sound.h"

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr const char* square = R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8" data-border="1 2 3 4">
  <rect width="8" height="4" fill="red"/></svg>)";

class ContentTest : public testing::Test {
 protected:
  ContentTest() {
    Put("art/ui/frame.svg", square);
    Put("files/icon-1.svg", square);
    Put("files/icon-2.svg", square);
    Put("files/tap_se.sound", "bell 0 0.1 0.5 C5 E5");
    Put("html/style.css", "");
    Put("pictures.csv", "name,width,height\nicon-{2..3},16,16\n");
    fs::copy("content/sheets", folder_ / "content/sheets");
  }
  ~ContentTest() { fs::remove_all(folder_); }

  void Put(const fs::path& file, std::string_view data) { ASSERT_TRUE(Files::Write(folder_ / "content" / file, data)); }
  void Build() { Content::BuildContent({folder_, folder_ / "content", folder_ / "built"}); }

  std::vector<AssetInfo> List() {
    const Bytes file = Files::Read(folder_ / "built/network/Tables/Z8FileAssetList.z8dedo").value();
    return ReadAssetList(Deflate::Unpack(file).value()).value();
  }
  std::vector<std::string> Versions() {
    std::vector<std::string> versions;
    for (const AssetInfo& info : List())
      versions.push_back(info.filename + ' ' + std::to_string(info.ver) +
                         (info.actionType == ActionType::Delete ? " gone" : ""));
    return versions;
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("content" + std::to_string(getpid()));
  std::vector<std::string> errors_;
  Log::Listener listener_{[this](Log::Level level, std::string_view text) {
                            if (level == Log::Level::Error) errors_.emplace_back(text);
                          },
                          true};
};

TEST_F(ContentTest, VersionsRiseOnlyForWhatChanged) {
  Build();
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 1", "Z8MasterData 1"));
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5 G5");
  Build();
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 2", "Z8MasterData 1"));
  fs::remove(folder_ / "content/files/tap_se.sound");
  Build();
  Build();
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 3 gone", "Z8MasterData 1"));
  EXPECT_THAT(errors_, testing::IsEmpty());
}

TEST_F(ContentTest, SpritesOfOneSheetShareATexture) {
  Build();
  const Bytes packed = Files::Read(folder_ / "built/network/Files/Android/icon_spr").value();
  const Package package = Package::Open(Lzma::Unpack(packed).value()).value();
  ASSERT_EQ(package.Entries().size(), 1u);
  const Picture picture = ReadPicture(package.Entries()[0].data.data).value();
  std::vector<std::string_view> names;
  for (const PictureSprite& sprite : picture.sprites) names.push_back(sprite.name);
  EXPECT_THAT(names, ElementsAre("icon-1", "icon-2", "icon-3"));

  const PictureSprite& drawn = picture.sprites[0];
  const auto scale = uint32_t(picture.pixelsPerUnit);
  EXPECT_EQ(drawn.width, 8 * scale);
  EXPECT_EQ(drawn.top, 2 * scale);
  EXPECT_EQ(drawn.bottom, 4 * scale);
  const auto pixel = [&](uint32_t x, uint32_t y) {
    return picture.pixels.data.substr((size_t(drawn.y + y) * picture.width + drawn.x + x) * 4, 4);
  };
  EXPECT_EQ(pixel(3, drawn.height - 1), std::string_view("\xff\0\0\xff", 4)) << "the upper half is red";
  EXPECT_EQ(pixel(3, 0), std::string_view("\0\0\0\0", 4));
}

TEST_F(ContentTest, EachFaultIsNamedWithItsPlace) {
  Put("sheets/900_ranks.csv", "id,name\n1,a\n2\n3,c,d\n");
  Put("sheets/ranks.csv", "id\n");
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5\nbell 0 0.1 0.5 H5");
  Put("files/notes.doc", "");
  Put("files/broken.svg", "<svg");
  Put("pictures.csv", "name,width,height\nicon-9,0,16\n");
  Build();
  EXPECT_THAT(errors_,
              testing::UnorderedElementsAre(HasSubstr("900_ranks.csv: row 3"), HasSubstr("900_ranks.csv: row 4"),
                                            HasSubstr("/ranks.csv"), HasSubstr("3 faults"), HasSubstr("Z8MasterData"),
                                            HasSubstr("tap_se.sound: line 2: no note H5"), HasSubstr("notes.doc"),
                                            HasSubstr("broken.svg"), HasSubstr("pictures.csv: row 2")));
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1"));
}

TEST_F(ContentTest, TheGamesOwnTablesReadTheSheets) {
  Put("sheets/001_top_ranks.csv", "id,rank,next_rank_exp,sum_exp,start_date\n98,98,10,0,\n99,99,many,10,\n");
  Build();
  EXPECT_THAT(errors_, ElementsAre(HasSubstr("001_top_ranks.csv: row 3, column 3: \"many\" is no integer")));
}

TEST(Sound, ALoopedRecipeIsExactlyAsLongAsItSays) {
  constexpr size_t header = 44;
  EXPECT_EQ(Content::PlayRecipe("length 0.5\nlow 0 0.1 0.5 C3").value().size(), header + 44100);
}

}  // namespace
