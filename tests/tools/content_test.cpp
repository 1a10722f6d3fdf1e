/*
 * Builds small content trees in a temporary folder and compares the published files, the asset
 * list and the logged errors with what is expected. The fixture writes a minimal tree; a test
 * changes it with Put, runs Build and reads the outcome with Built, List or Versions. Build is
 * BuildContent followed by Publish, and tests of refused builds stop between the two. Errors pile
 * up in errors_ over the builds of a test. Later tests call Patterns, Composer and the sound
 * functions directly. The sheets are copied by a relative path, so the working directory must be
 * the one that holds content/.
 */
#include <gmock/gmock.h>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/counted_files.h"
#include "core/formats/package.h"
#include "core/log.h"
#include "engine/draw/sprite_package.h"
#include "engine/sound/sound_file.h"
#include "tools/content/art/composer.h"
#include "tools/content/builder.h"
#include "tools/content/patterns.h"
#include "tools/content/sounds/recipe.h"
#include "tools/tables/tables.h"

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
    Put("cast/parts.svg",
        R"(<svg><symbol id="tile"><rect width="$width" height="$height" fill="$tint" if="emblem"/></symbol></svg>)");
    Put("lists/shop.pictures.csv", "name,width,height,look\nicon-{2..3},16,16\n");
    // fs::copy creates just the last folder of its target, so this has to come after the writes
    // that make content/. Without the recursive option it takes the files directly in
    // content/sheets and no subfolders.
    fs::copy("content/sheets", folder_ / "content/sheets");
  }
  ~ContentTest() { fs::remove_all(folder_); }

  // ASSERT_TRUE returns from the function it stands in, so it can't be used in the constructor
  // itself. After a failed write the test counts as failed but goes on.
  void Put(const fs::path& file, std::string_view data) { ASSERT_TRUE(Files::Write(folder_ / "content" / file, data)); }
  // Leaves the output as it is before Publish. Outputs share one cache folder, so a second output
  // can be filled from what the first has packed.
  void BuildUnpublished(const char* output = "built") {
    Content::BuildContent({folder_, folder_ / "content", folder_ / output, folder_ / "cache"});
  }
  void Build(const char* output = "built") {
    BuildUnpublished(output);
    Content::Publish(folder_ / output);
  }
  Bytes Built(const std::string& name, const char* output = "built") {
    return Files::Read(folder_ / output / "network/Files/Android" / name).value();
  }

  std::vector<AssetInfo> List() {
    const Bytes file = Files::Read(folder_ / "built/network/Tables/Z8FileAssetList.z8dedo").value();
    return ReadAssetList(Deflate::Unpack(file).value()).value();
  }
  // With the place of each version among all that lists have had.
  std::vector<std::string> Versions() {
    std::vector<std::string> versions;
    for (const AssetInfo& info : List()) {
      // emplace keeps the number of a version seen before and gives a new one the next number:
      // with 1 and 2 known, a third version becomes 3. Numbers go by the order in which Versions
      // first meets them, not by their value, so tests don't depend on how versions are made.
      const auto place = versions_.emplace(info.ver, versions_.size() + 1).first;
      versions.push_back(
          fmt::format("{} {}{}", info.filename, place->second, info.actionType == ActionType::Delete ? " gone" : ""));
    }
    return versions;
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("content" + std::to_string(getpid()));
  std::map<int, size_t> versions_;
  std::vector<std::string> errors_;
  // Declared after errors_, so it is destroyed first and can't write into a list that is already
  // gone.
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
  // The first build turns the missing file into a list entry that is gone, with a version of its
  // own. The second finds nothing more to delete, yet must keep that entry.
  Build();
  Build();
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "Z8MasterData 1", "tap_se 3 gone"));
  EXPECT_THAT(errors_, testing::IsEmpty());
}

TEST_F(ContentTest, WhatAStoppedOrAnotherBuilderHasWrittenIsNotTakenForItsOwn) {
  Build();
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 1", "Z8MasterData 1"));
  fs::copy(folder_ / "built", folder_ / "before", fs::copy_options::recursive);
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5 G5");
  Build();
  const Bytes sound = Built("tap_se"), picture = Built("icon_spr");
  for (const char* last :
       {"versions", "network/Tables/Z8FileAssetList.z8dedo"})  // it was stopped before it wrote these
    fs::copy(folder_ / "before" / last, folder_ / "built" / last, fs::copy_options::overwrite_existing);
  // The records still call this file unchanged, so the builder has to look at the file itself. It
  // must be made anew without a new version, and the unknown file beside it must go.
  ASSERT_TRUE(Files::Write(folder_ / "built/network/Files/Android/icon_spr", "an older commit's"));
  ASSERT_TRUE(Files::Write(folder_ / "built/network/Files/Android/old", "of which we know nothing"));
  Build();
  EXPECT_EQ(Built("tap_se"), sound);
  EXPECT_EQ(Built("icon_spr"), picture);
  EXPECT_FALSE(fs::exists(folder_ / "built/network/Files/Android/old"));
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 2", "Z8MasterData 1"));
}

// A running game would fetch it, and keep it once the change is taken back.
TEST_F(ContentTest, ARefusedBuildReachesNoClient) {
  Build();
  const Bytes sound = Built("tap_se");
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5 G5");
  Put("files/new_se.sound", "bell 0 0.1 0.5 C5 G5");
  Put("sheets/001_top_ranks.csv", "id,rank,next_rank_exp,sum_exp,start_date\n99,99,many,10,\n");
  // The second round shows that a repeated refused build doesn't take what the first one left for
  // published files.
  for (int i = 0; i < 2; ++i) {
    BuildUnpublished();
    Content::CheckTables(folder_ / "built", folder_ / "content/sheets");
    EXPECT_THAT(std::exchange(errors_, {}), ElementsAre(HasSubstr("001_top_ranks.csv: line 2, column 3")));
    EXPECT_EQ(Built("tap_se"), sound);
  }
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5 E5");
  fs::remove(folder_ / "content/files/new_se.sound");
  fs::remove(folder_ / "content/sheets/001_top_ranks.csv");
  Build();
  EXPECT_EQ(Built("tap_se"), sound);
  EXPECT_FALSE(fs::exists(folder_ / "built/network/Files/Android/new_se"));
  // Versions is first called here, so three times 1 means that the three files share one version:
  // the refused change of tap_se has left no trace in the list.
  EXPECT_THAT(Versions(), ElementsAre("icon_spr 1", "tap_se 1", "Z8MasterData 1"));
  EXPECT_THAT(errors_, testing::IsEmpty());
}

TEST_F(ContentTest, AFolderMayGetTheNameOfAFormerFile) {
  const fs::path page = folder_ / "content/html/news", published = folder_ / "built/network/HTML/news";
  // The first round publishes after each step. The second leaves its first two builds unpublished,
  // so the file becomes a folder and a file again in what waits to be published.
  for (const bool isRefused : {false, true}) {
    const auto build = [&] { return isRefused ? BuildUnpublished() : Build(); };
    fs::remove_all(page);
    Put("html/news", "");
    build();
    fs::remove(page);
    Put("html/news/today", "");
    build();
    fs::remove_all(page);
    Put("html/news", "");
    Build();
    EXPECT_TRUE(fs::is_regular_file(published));
  }
  EXPECT_THAT(errors_, testing::IsEmpty());
}

TEST_F(ContentTest, SpritesOfOneSheetShareATexture) {
  Build();
  const Bytes packed = Built("icon_spr");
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
  const Bitmap bitmap = BitmapOf(picture);
  // Pixels lie row by row over the whole texture, so the sprite's own place is added. Rows count
  // from the bottom: the sprite's last row is the upper edge of the drawing. Alpha is in the
  // highest byte, red in the lowest.
  const auto pixel = [&](uint32_t x, uint32_t y) {
    return bitmap.Pixels()[(drawn.y + y) * picture.width + drawn.x + x];
  };
  EXPECT_EQ(pixel(3, drawn.height - 1), 0xff0000ffu) << "the upper half is red";
  EXPECT_EQ(pixel(3, 0), 0u);
}

// The drawing is 8 units wide and the painting 8 pixels, yet both sprites must come out 16 pixels
// wide.
TEST_F(ContentTest, AnAtlasTakesDrawingsOfAnyScale) {
  Put("files/signs.atlas/drawn.svg", square);
  Put("files/signs.atlas/painted.png", WritePng(Bitmap(8, 8, {1, 0, 0})));
  Build();
  EXPECT_THAT(errors_, testing::IsEmpty());
  const Bytes packed = Built("signs");
  const Package package = Package::Open(Lzma::Unpack(packed).value()).value();
  ASSERT_EQ(package.Entries().size(), 1u);
  for (const PictureSprite& sprite : ReadPicture(package.Entries()[0].data.data).value().sprites)
    EXPECT_EQ(sprite.width, 16u) << sprite.name;
}

// The sentence has three phrases and so gets two break marks, but only in the paragraph's text. In
// the title, the attribute and the script they would change a name or a string.
TEST_F(ContentTest, PagesMayBreakBetweenPhrasesOnly) {
  Put("html/page.html",
      "<title>星の話を読む</title><p class='星の話を読む'>星の話を読む</p><script>a = '星の話を読む'</script>");
  Build();
  EXPECT_EQ(
      Files::Read(folder_ / "built/network/HTML/page.html").value(),
      "<title>星の話を読む</title><p class='星の話を読む'>星の<wbr>話を<wbr>読む</p><script>a = '星の話を読む'</script>");
}

TEST_F(ContentTest, AHeadingInAPageEnds) {
  Put("html/page.html",
      "<p>a<BR>b<script>a = '<b>'</script><!-- <b> -->\n<h1>c</H1><select><option>a</select>\n<div>\n<h2>d<h2>\n"
      "</div>");
  Put("html/rain.html", "<p>a < b\n<h1雨</h1>");
  Put("html/sea.html", "<div>\n<h2>a</h2>\n</h2>\n</div>");
  // Unusual but accepted: upper-case tags, a tab and line ends inside tags, an unquoted address
  // that ends with a slash and a bare less-than sign in a script. The page must come out byte for
  // byte.
  const std::string right =
      "<!doctype html>\n<base><TITLE>海へ行く日</TITLE>\n<div\tclass=a>\r\n<a href=https://x.example/>x</a><svg><path "
      "d=\"\"/></svg></div\r\n><SCRIPT>'海へ行く日' < 1</SCRIPT>";
  Put("html/right.html", right);
  Build();
  EXPECT_EQ(Files::Read(folder_ / "built/network/HTML/right.html").value_or(""), right);
  EXPECT_THAT(errors_, testing::UnorderedElementsAre(testing::EndsWith("html/page.html: line 4: <h2> lacks its </h2>"),
                                                     testing::EndsWith("html/rain.html: line 2: a tag lacks its >"),
                                                     testing::EndsWith("html/sea.html: line 3: </h2> ends nothing")));
}

TEST_F(ContentTest, EachFaultIsNamedWithItsPlace) {
  Put("sheets/900_ranks.csv", "id,name\n1,a\n\n3,c,d\n");
  Put("sheets/902_goods.gen.csv", "id,price\n-1,-30\n");
  Put("sheets/901_constants.csv", "row,value\n0,5\n2,6\n");
  // The matcher below has a slash before the name, since ranks.csv alone would also fit
  // 900_ranks.csv.
  Put("sheets/ranks.csv", "id\n");
  Put("files/tap_se.sound", "bell 0 0.1 0.5 C5\nbell 0 0.1 0.5 H5");
  Put("files/notes.doc", "");
  Put("files/broken.svg", "<svg");
  Put("files/linked.svg", "<svg width='8' height='8'>\n<image href=\"data:\"/><image href=\"photo.png\"/></svg>");
  Put("files/song_bgm.ogg", "a page that says: not found");
  Put("files/bg_small.png", WritePng(Bitmap(8, 8)));
  // tnit is a misspelt setting that no part reads. hat=cap turns the reference hat_$hat into
  // hat_cap, which no part is called. Three rows of pictures wear blue, yet this is told once.
  Put("cast/coats.csv", "coat,with\nred,tnit=#ff0000\nblue,hat=cap\n");
  Put("cast/parts.svg", R"(<svg><symbol id="sign"><use href="#hat_$hat"/><text room="2">$word</text></symbol></svg>)");
  // Replaces the constructor's list, so icon-3 isn't declared here. The word of sign_{4..5} has 4
  // letters for a room of 2; the pattern stands for two pictures with the same fault, so the
  // message names it once and adds 1 more.
  Put("lists/shop.pictures.csv",
      "name,width,height,look\nicon-9,0,16\nface,8,8,nose\nicon_{7.nothing},8,8\n"
      "signs.atlas/sign_{1..3},8,8,sign coat=blue word=海 a pixels=1\n"
      "signs.atlas/sign_{4..5},8,8,sign coat=blue word=海のそば pixels=1\n");
  Put("lists/seasons.gen.pictures.csv", "name,width,height,look\nsummer,8,8,sign coat=blue word=夏 の浜辺 pixels=1\n");
  // Prints a made file's name and then the places its content comes from. 902_goods has two
  // columns and two places; for the pictures the fourth place is filled, and look is the fourth
  // column.
  Put("generate/run", R"(#!/bin/sh
echo sheets/902_goods.gen.csv,shops.csv: line 5,shops.csv: line 5
echo lists/seasons.gen.pictures.csv,,,,seasons.csv: line 2
)");
  fs::permissions(folder_ / "content/generate/run", fs::perms::owner_all);
  // buy_se has different recipes in the two lists, which is a fault, while lid_se has the same one
  // in both, which isn't. tap_se is a fault because files/ has a sound of that name too.
  Put("lists/a.sounds.csv",
      "name,recipe\nbuy_se,bell 0 0.1 0.5 C5\ntap_se,bell 0 0.1 0.5 C5\nlid_se,bell 0 0.1 0.5 C5\n");
  Put("lists/b.sounds.csv", "name,recipe\nbuy_se,bell 0 0.1 0.5 G5\nlid_se,bell 0 0.1 0.5 C5\n");
  Build();
  EXPECT_THAT(errors_,
              testing::UnorderedElementsAre(
                  HasSubstr("900_ranks.csv: line 4"), HasSubstr("901_constants.csv: line 3: is number 1, not 2"),
                  HasSubstr("/ranks.csv"), HasSubstr("shops.csv: line 5: price is -30"), HasSubstr("4 faults"),
                  HasSubstr("b.sounds.csv: line 2: buy_se: "), HasSubstr("a.sounds.csv: line 3: tap_se: "),
                  HasSubstr("tap_se.sound: line 2: no note H5"), HasSubstr("notes.doc"), HasSubstr("broken.svg"),
                  HasSubstr("linked.svg: line 2: photo.png"), HasSubstr("song_bgm.ogg: neither"),
                  HasSubstr("bg_small.png: a background has"), HasSubstr("coats.csv: red: nothing reads \"tnit\""),
                  HasSubstr("pictures.csv: line 2: icon-9"), HasSubstr("coats.csv: blue: there is no part \"hat_cap\""),
                  HasSubstr("sign_{4..5}: \"海のそば\" is 4 letters wide, where 2 fit (and in 1 more)"),
                  HasSubstr("seasons.csv: line 2: \"夏 の浜辺\" is"), HasSubstr("face: there is no part \"nose\""),
                  HasSubstr("{7.nothing}: the sheet has no such column")));
  // Some things are made in spite of their message: face, linked, signs and summer are listed.
  // tap_se and the tables are absent.
  EXPECT_THAT(Versions(),
              ElementsAre("buy_se 1", "face 1", "icon_spr 1", "lid_se 1", "linked 1", "signs 1", "summer 1"));
}

TEST_F(ContentTest, TheGamesOwnTablesReadTheSheets) {
  Put("sheets/001_top_ranks.csv", "id,rank,next_rank_exp,sum_exp,start_date\n98,98,10,0,\n99,99,many,10,\n");
  Put("sheets/299_orphans.csv", "id\n1\n");
  Build();
  Content::CheckTables(folder_ / "built", folder_ / "content/sheets");
  EXPECT_THAT(errors_, ElementsAre(HasSubstr("299_orphans.csv: fills no table"),
                                   HasSubstr("001_top_ranks.csv: line 3, column 3: \"many\" is no integer")));
}

TEST_F(ContentTest, ANewTreeTakesFromTheCacheUntilThePackingCodeChanges) {
  Build();
  for (const auto& kept : fs::directory_iterator(folder_ / "cache"))
    if (kept.is_regular_file()) ASSERT_TRUE(Files::Write(kept.path(), "kept"));
  // lists.cpp doesn't count as code that packs, so the cached sound stays valid. The change of
  // recipe.cpp below makes it stale, even though the output already has the file.
  ASSERT_TRUE(Files::Write(folder_ / "tools/content/lists.cpp", "changed"));
  Build("second");
  EXPECT_EQ(Built("tap_se", "second"), "kept");
  ASSERT_TRUE(Files::Write(folder_ / "tools/content/sounds/recipe.cpp", "changed"));
  Build("second");
  EXPECT_NE(Built("tap_se", "second"), "kept");
}

TEST_F(ContentTest, WhatListsDeclareIsFetchedWhenNeededAndGivesWayToDrawings) {
  // The line that begins with # is skipped, quotes and all. banner has no look here but gets one
  // in the next list, so it isn't among the standIns.
  Put("lists/a.pictures.csv",
      "name,width,height,look\n# The banner, \"wide\" or not\nbanner,16,16\nfaces.atlas/face_1,16,16\n");
  Put("lists/b.pictures.csv",
      "name,width,height,look\nbanner,16,16,tile tint=#ff0000\n"
      "wide.atlas/one_of_many_{1..14},448,140,tile tint=#ff0000\n");
  Put("cast/voices.csv", "speaker,man,height,throat,pace,liveliness,breath\n3,0,220,1,1,1,0\n");
  Put("lists/b.voices.csv", "name,speaker,text\nhello,3,こんにちは\n");
  Build();
  std::vector<std::string> later;
  // Entries of the kind Replace are here those that lists declare. icon_spr isn't one of them,
  // though a list declares icon-3: its sheet also has drawings.
  for (const AssetInfo& info : List())
    if (info.actionType == ActionType::Replace) later.push_back(info.filename);
  EXPECT_THAT(later, ElementsAre("banner", "faces", "hello", "wide"));
  EXPECT_EQ(Package::Open(Lzma::Unpack(Built("faces")).value())->Entries()[0].kind, "atlas");
  EXPECT_THAT(Content::ReadCatalogue(folder_ / "content").standIns, ElementsAre("faces.atlas/face_1", "icon-3"));
}

TEST_F(ContentTest, FilesMayBeOpenInEditors) {
  for (const char* folder : {"cast", "lists", "sheets"})
    fs::create_symlink("haru@studio.812:1", folder_ / "content" / folder / ".#a.csv");
  for (const char* folder : {"files", "html", "lists"}) Put(fs::path(folder) / ".~lock.a.svg#", "haru");
  Build();
  EXPECT_THAT(errors_, testing::IsEmpty());
  EXPECT_FALSE(fs::exists(folder_ / "built/network/HTML/.~lock.a.svg#"));
}

TEST_F(ContentTest, AnAtlasTakesAsManyTexturesAsItNeeds) {
  // Two pictures of 700 by 700 don't fit in one texture. The atlas then has an entry for each
  // texture, and both carry the name of its first picture.
  Put("lists/a.pictures.csv", "name,width,height,look\nbanners.atlas/banner_{1..2},700,700,tile tint=#ff0000\n");
  Build();
  std::vector<std::pair<std::string_view, std::string_view>> atlas;
  const auto package = Package::Open(Lzma::Unpack(Built("banners")).value());
  for (const PackageEntry& entry : package->Entries()) atlas.emplace_back(entry.kind, entry.name);
  EXPECT_THAT(atlas, ElementsAre(std::pair("atlas", "banner_1"), std::pair("atlas", "banner_1")));
}

TEST_F(ContentTest, PatternsStandForRangesChoicesAndTheRowsOfSheets) {
  Put("sheets/900_a.csv", "id,file\n1,door\n2,\n");
  Put("sheets/900_b.csv", "id,file\n3,gate\n");
  Content::Patterns patterns(folder_ / "content/sheets");
  using Rows = std::vector<Content::Cells>;
  // 09 keeps its leading zero, and the last group changes fastest. {#2} and {#} repeat what the
  // second and the first group stand for, so a09x comes with x09.
  EXPECT_EQ(patterns.Expand({"a{09..10}{x|y}", "{#2}{#}"}),
            (Rows{{"a09x", "x09"}, {"a09y", "y09"}, {"a10x", "x10"}, {"a10y", "y10"}}));
  // 900_a and 900_b are read as one sheet. Both cells take their values from the same row, {900.0}
  // by the column's number, and the row without a file is left out. A sheet that doesn't exist
  // gives no rows, which isn't a failure.
  EXPECT_EQ(patterns.Expand({"{900.file}", "{900.0}"}), (Rows{{"door", "1"}, {"gate", "3"}}));
  EXPECT_EQ(patterns.Expand({"{901.file}"}), Rows());
  EXPECT_EQ(patterns.Expand({"{1..2}{1..2}"}), (Rows{{"11"}, {"12"}, {"21"}, {"22"}}));
  EXPECT_FALSE(patterns.Expand({"{3..1}"}));
}

TEST_F(ContentTest, PartsTakeSettingsFromTablesAndHandThemOnlyInwards) {
  Put("cast/who.csv", "who,coat,with\nann,#808080,hat=none\n");
  Put("cast/parts.svg", R"(<svg>
    <symbol id="dot"><circle fill="$coat"/></symbol>
    <symbol id="two"><use href="#dot" with="coat=$coat.dark"/><use href="#dot"/><use href="#hat_$hat"/>
      <path half="M0 0Q4-1 5 5L0 9" if="coat"/><text unless="coat">bare</text></symbol>
    <symbol id="endless"><use href="#endless"/></symbol></svg>)");
  const Content::Composer composer(folder_ / "content/cast");
  const std::string svg = composer.Picture("two who=ann", 8, 8).value();
  // The darker coat of the first dot comes first and the plain one of the second dot after it: a
  // setting given in with doesn't reach the parts beside it.
  EXPECT_THAT(svg, testing::ContainsRegex("#6.....\".*#808080"));
  EXPECT_THAT(svg, HasSubstr("M0 0Q4-1 5 5L0 9L-0 9 L-5 5 Q-4 -1 -0 0 Z"));
  EXPECT_THAT(svg, testing::Not(HasSubstr("bare")));
  // In turn: a coat that nothing sets, a who without a row, a word without =, a misspelt setting
  // and a part that uses itself, which would have no end.
  for (const char* bad :
       {"dot", "dot who=bob coat=#808080", "dot hat coat=#808080", "dot who=ann caot=#808080", "endless"})
    EXPECT_FALSE(composer.Picture(bad, 8, 8)) << bad;
}

TEST_F(ContentTest, ColoursOfDrawingProgramsLieInTheLightOfTheHour) {
  Put("cast/parts.svg", R"(<svg><symbol id="wall"><path style="fill:#fff; stroke:none"/><path fill="#fff"/></symbol>
    <symbol id="fence"><path style="fill:white"/></symbol></svg>)");
  const Content::Composer composer(folder_ / "content/cast");
  const std::string svg = composer.Picture("wall light=#808080", 8, 8).value();
  EXPECT_THAT(svg, HasSubstr("fill:#808080;stroke:none;"));
  EXPECT_THAT(svg, HasSubstr("fill=\"#808080\""));
  EXPECT_FALSE(composer.Picture("fence", 8, 8));
}

// Otherwise every client would fetch it again.
TEST(Sound, ARecipeHasTheSameBytesWheneverItIsPlayed) {
  const auto play = [](std::string_view recipe) {
    return Content::PlayRecipe(recipe, Content::SoundRole::Gain).value();
  };
  constexpr std::string_view recipe = "echo 0.5\nflute 0 0.1 0.5 C5 E5\nharp 0 0.1 0.3 C4";
  const Bytes first = play(recipe);
  // Played in between with another echo, so anything one recipe leaves behind would change the
  // bytes of the next.
  play("echo 0.9\nfall 0 0.137 0.5 C3");
  EXPECT_TRUE(play(recipe) == first);
}

TEST(Sound, ASoftRecordingBecomesAsLoudAsItsRole) {
  Content::Samples tone{44100, 1, std::vector<float>(44100)};
  for (size_t i = 0; i < tone.values.size(); ++i) tone.values[i] = 0.01f * std::sin(float(i) / 7);
  const Bytes file = Content::PlayRecording(Content::ToVorbis(tone), Content::SoundRole::Music).value();
  EXPECT_GT(std::ranges::max(SoundFile(file).Read(44100)), 0.15f);
}

TEST(Sound, ALoopedRecipeIsExactlyAsLongAsItSays) {
  const Bytes file = Content::PlayRecipe("length 0.5\nlow 0 0.1 0.5 C3", Content::SoundRole::Gain).value();
  // 0.5 seconds at 44100 frames per second are 22050 frames. The check is exact because a loop
  // repeats a surplus frame in each round.
  EXPECT_EQ(SoundFile(file).frames, 22050);
}

}  // namespace
