/*
 * Runs the checker of sheet references on small tables and compares its messages word for word.
 * The number before the underscore is the sheet, so `007_cards.csv` and `007_more.csv` are one
 * sheet in two files. `FaultsOf` writes the rules, collects what is logged while `CheckReferences`
 * runs, and returns it without the folder's path. A test therefore replaces the tables with `Put`
 * before it asks for faults.
 */
#include "tools/content/references.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"
#include "tools/content/catalogue.h"

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

class ReferencesTest : public testing::Test {
 protected:
  ReferencesTest() {
    Put("002_cast.csv", "id,enabled\n1,1\n2,0\n");
    Put("002_guests.csv", "id,enabled\n22,1\n");
    // Row 6 is disabled and would otherwise fail with its friend 99 and its place `nowhere`. Cast
    // 2 is disabled too, so card 8 fails by naming it, while the `0#-1` of card 7 asks for nobody.
    Put("007_cards.csv", "id,enabled,friends,type,place\n5,1,1#22,1,sea\n6,0,99,1,nowhere\n");
    Put("007_more.csv", "id,enabled,friends,type,place\n7,1,0#-1,1,\n8,1,1#2,2,hill\n");
  }
  ~ReferencesTest() override { fs::remove_all(content_); }

  void Put(const fs::path& file, std::string_view text) { ASSERT_TRUE(Files::Write(folder_ / file, text)); }

  std::vector<std::string> FaultsOf(std::string_view refs, DateTime now = {2027, 1, 6, 12}) {
    Put("007_cards.refs", refs);
    std::vector<std::string> faults;
    const Log::Listener listener(
        [&](Log::Level, std::string_view text) {
          // The inner folder goes first. If `content_` were cut first, `sheets/` would be left in
          // front of each sheet's name.
          const std::string fault = Strings::Replace(text, folder_.string() + "/", "");
          faults.push_back(Strings::Replace(fault, content_.string() + "/", ""));
        },
        true);
    // Sounds are a known kind without names, so a rule for them fails for want of the sound, while
    // an unlisted kind such as `movie` fails as a rule.
    Content::CheckReferences(folder_,
                             {{"picture", {"sea_1", "sea_2", "hill_1"}},
                              {"sky.atlas", {"sea"}},
                              {"port.atlas", {"hill"}},
                              {"script", {"card_5", "card_6", "card_7", "card_8", "card_9", "prologue"}},
                              {"sound", {}}},
                             now);
    return faults;
  }

  const fs::path content_ = fs::path(testing::TempDir()) / ("references" + std::to_string(getpid()));
  const fs::path folder_ = content_ / "sheets";
};

TEST_F(ReferencesTest, RowsMustExistAndBeEnabled) {
  EXPECT_THAT(FaultsOf("# whom a card shows\n\n2.id {friends}  # a list, such as 1#22\n"),
              ElementsAre("007_more.csv: line 3, column 3: sheet 2 has no id 2 (a list, such as 1#22)"));
}

TEST_F(ReferencesTest, AGeneratedRowIsMendedWhereItIsWritten) {
  Put("007_more.csv", "id,enabled,friends,type,place\n1,1,3,1,\n2,1,3,1,\n");
  Put("007_shop.gen.csv", "id,enabled,friends,type,place\n3,1,3,1,\n4,1,3,1,\n5,1,4,1,\n6,1,4,1,\n");
  Put("../generate/run", R"(#!/bin/sh
echo x >>"${0%/*}/runs"
for line in 2 2 3; do echo "sheets/007_shop.gen.csv,a,b,${0%/*/*}/shop.csv: line $line"; done
)");
  fs::permissions(content_ / "generate/run", fs::perms::owner_all);
  EXPECT_THAT(
      FaultsOf("2.id {friends}"),
      ElementsAre("007_more.csv: line 2, column 3: sheet 2 has no id 3",
                  "007_more.csv: line 3, column 3: sheet 2 has no id 3", "shop.csv: line 2: sheet 2 has no id 3",
                  "shop.csv: line 3: sheet 2 has no id 4", "007_shop.gen.csv: line 5, column 3: sheet 2 has no id 4"));
  EXPECT_EQ(Files::Read(content_ / "generate/runs"), "x\n") << "it takes a second";
}

TEST_F(ReferencesTest, AssetsAreNamedByPatternsAndConditions) {
  // Card 8 asks for `hill_1` and `hill_2`, and card 7 has no place and asks for no picture. Its
  // type 1 and empty place meet both conditions of the last line, which card 5 fails with `sea`.
  EXPECT_THAT(
      FaultsOf("picture {place}_{1..2}\nsound voice_{id} if type=2..3\nsound voice_{id} if type=1 if place!=sea"),
      ElementsAre("007_more.csv: line 3, column 5: there is no picture hill_2",
                  "007_more.csv: line 3, column 1: there is no sound voice_8",
                  "007_more.csv: line 2, column 1: there is no sound voice_7"));
}

TEST_F(ReferencesTest, APictureLiesWhereItsScreenLooksForIt) {
  EXPECT_THAT(
      FaultsOf("sky.atlas,port.atlas {place}\nsky.atlas {place}  # the map has only this"),
      ElementsAre("007_more.csv: line 3, column 5: no picture in sky.atlas/ is called hill (the map has only this)"));
}

TEST_F(ReferencesTest, WhatStandsOnceHasNoSecondRow) {
  Put("007_more.csv", "id,enabled,friends,type,place\n6,1,1,1,\n5,1,1,2,\"two\nlines\"\n5,1,1,1,\n");
  for (const char* rule : {"once {id}-{type}", "once {id}-{type}:{place}", "owned {id}-{type}:{place}"})
    EXPECT_THAT(FaultsOf(rule), ElementsAre("007_more.csv: line 5, column 1: there is another 5-1")) << rule;
}

TEST_F(ReferencesTest, SeveralColumnsOfARowAreAskedForTogether) {
  // Card 8 has type 2, so it asks for 1-2, 2-2, 3-2 and 4-2. Its own list `1#2` gives the first
  // two; 3-2 is named and 4-2 is the one more.
  EXPECT_THAT(FaultsOf("7.{friends}-{type} {1..4}-{type} if id=8"),
              ElementsAre("007_more.csv: line 3, column 4: sheet 7 has no {friends}-{type} 3-2 and 1 more"));
}

TEST_F(ReferencesTest, OneOfSeveralTargetsHasIt) {
  EXPECT_THAT(FaultsOf("2.id,7.type {type} if place!=sea\npicture,2.id {id}_1 if place="),
              ElementsAre("007_more.csv: line 2, column 1: there is no picture, and sheet 2 has no id 7_1"));
}

TEST_F(ReferencesTest, NumbersFollowEachOther) {
  // An empty price counts as 0 and breaks `0<{price}` just like a written 0. Limits are exclusive:
  // 61 passes `<62` and 62 doesn't.
  Put("007_more.csv", "id,enabled,price,type\n1,1,0,1\n2,1,,2\n3,1,5,62\n4,1,1,61\n5,1,2027/2/10,1\n");
  Put("007_cards.csv", "id,enabled,price,type\n");
  EXPECT_THAT(FaultsOf("numbers 0<{price}\nnumbers {type}<62"),
              ElementsAre("007_more.csv: line 2, column 3: price can't be 0: 0<price",
                          "007_more.csv: line 3, column 3: price can't be 0: 0<price",
                          "007_more.csv: line 6, column 3: 2027/2/10 is no number",
                          "007_more.csv: line 4, column 4: type can't be 62: type<62"));
}

TEST_F(ReferencesTest, AListHasSoManyParts) {
  EXPECT_THAT(FaultsOf("parts 0<{friends}<2\nparts 0<{place}"),
              ElementsAre("007_cards.csv: line 2, column 3: friends can't have 2 parts: 0<friends<2",
                          "007_more.csv: line 2, column 3: friends can't have 2 parts: 0<friends<2",
                          "007_more.csv: line 3, column 3: friends can't have 2 parts: 0<friends<2",
                          "007_more.csv: line 2, column 5: place can't have 0 parts: 0<place"));
  // `0#-1` has two parts when they are counted, yet is empty here: card 7 passes the first line,
  // and only card 8 with `1#2` fails.
  EXPECT_THAT(FaultsOf("empty {friends} if place=  # it is alone\nempty {friends} if type=2"),
              ElementsAre("007_more.csv: line 3, column 3: friends has to be empty"));
}

TEST_F(ReferencesTest, AScriptNamedLikeASheetsHasARowThere) {
  Put("../stories/cards.story", "== card_91\n== card_9 The sea\n");
  EXPECT_THAT(FaultsOf("scripts card_{id}"),
              ElementsAre("007_cards.csv: there is no row for card_9, which stories/cards.story: line 2 tells"));
}

TEST_F(ReferencesTest, TextsFitAsTheGameSetsThem) {
  // Beside `#NN#` stand just five letters, which would fill one line; the three lines reported
  // show that the mark is given more room than its own four signs take.
  Put("007_more.csv", "id,enabled,text\n1,1,海まで歩く\n2,1,海まで#NN#とね\n3,1,\"星\n星\n星\"\n4,1,Sea 12.5\n");
  Put("007_cards.csv", "id,enabled,text\n");
  EXPECT_THAT(FaultsOf("fits 2x5:{text}"),
              ElementsAre("007_more.csv: line 3, column 3: 3 lines of 5 letters, where 2 fit: 海まで#NN#とね",
                          "007_more.csv: line 4, column 3: 3 lines of 5 letters, where 2 fit: 星/星/星"));
}

TEST_F(ReferencesTest, ALineBeforeADrawIsShownWhole) {
  const auto letters = [](int count) { return Strings::Replace(std::string(size_t(count), 'x'), "x", "星"); };
  const std::string cut = letters(11) + "#" + letters(11);
  // The total doesn't decide: 14 and 13 letters around the mark pass, while 11 and 11 are too
  // many.
  Put("007_more.csv", fmt::format("id,enabled,text\n1,1,{}#{}\n2,1,{}\n", letters(14), letters(13), cut));
  Put("007_cards.csv", "id,enabled,text\n");
  EXPECT_THAT(FaultsOf("voiceline {text}"),
              ElementsAre("007_more.csv: line 3, column 3: the screen has no room for so many letters: " + cut));
}

TEST_F(ReferencesTest, DatesFollowEachOther) {
  // The end has to be later than the start, and a date without a time means 0:00, so row 2 fails
  // with both at one moment. An open start or end passes the first rule. Dates in 2001 are held
  // against each other, as in row 6, but not against 2026.
  Put("007_more.csv",
      "id,enabled,start,end\n"
      "1,1,2027/4/1 4:00:00,2027/4/8 3:59:59\n2,1,2027/4/1,2027/4/1 0:00\n3,0,2027/4/2,2027/4/1\n"
      "4,1,,2025/4/1 3:59\n5,1,2027/4/1,\n6,1,2001/1/5,2001/1/1 3:59\n7,1,2001/1/1,2001/1/5 3:59\n"
      "8,1,2027/4/1,2027/4/1 25:00\n9,1,2027/4/1,2027/4/30\n");
  Put("007_cards.csv", "id,enabled,start,end\n");
  EXPECT_THAT(FaultsOf("dates {start}<{end}\ndates 2026/1/1<{end} if end!=2027/4/30  # over too soon"),
              ElementsAre("007_more.csv: line 3, column 4: 2027/4/1 0:00 isn't after 2027/4/1",
                          "007_more.csv: line 7, column 4: 2001/1/1 3:59 isn't after 2001/1/5",
                          "007_more.csv: line 9, column 4: 2027/4/1 25:00 is no date",
                          "007_more.csv: line 10, column 4: 2027/4/30 ends as that day begins. If it is the last day, "
                          "write 2027/5/1 3:59:59",
                          "007_more.csv: line 5, column 4: 2025/4/1 3:59 isn't after 2026/1/1 (over too soon)",
                          "007_more.csv: line 9, column 4: 2027/4/1 25:00 is no date (over too soon)"));
}

// Now it is noon on January 6th. Each row of sheet 7 names one of sheet 9, which gives something of sheet 4.
TEST_F(ReferencesTest, WhatARowNamesIsThereAsLongAsTheRow) {
  Put("004_items.csv",
      "id,enabled,name,start,end\n1,1,bread,,\n2,1,ticket,,2027/1/11 3:59:59\n3,1,card,2027/2/1,\n4,1,badge,2001/1/5,2001/1/9\n"
      "5,1,lamp,2020/1/1,2099/1/1\n6,1,map,,2026/12/31 3:59:59\n");
  Put("004_items.refs", "owned {id}:{name}\nperiod {start}-{end}\n");
  Put("009_gifts.csv", "group_id,enabled,item\n10,1,1\n20,1,1\n20,1,2\n30,1,3\n40,1,4\n50,1,5\n60,1,6\n");
  // Group 20 gives bread and a ticket, and with `period all` it fails once the ticket ends, though
  // the bread stays.
  Put("009_gifts.refs", "period all\n4.id {item}\n");
  Put("007_cards.csv", "id,enabled,gift,start,end\n");
  // Keeps only the first fault and cuts it after `column 3: `, so the cases below hold just the
  // advice.
  const auto faultOf = [&](std::string_view period, std::string_view row) {
    Put("007_more.csv", fmt::format("id,enabled,gift,start,end\n1,1,{}\n", row));
    const std::vector<std::string> faults = FaultsOf(fmt::format("{}\n9.group_id {{gift}}\n", period));
    return faults.empty() ? "" : faults[0].substr(faults[0].find("3: ") + 3);
  };
  const std::string dated = "period {start}-{end}", early = "card comes on 2027/2/1 0:00: let this begin then",
                    late = "ticket is there only until 2027/1/11 3:59: let this end by then";
  // What a row is held to depends on its `period` line. With both dates the item has to span them:
  // for the ticket, an end on the 11th at 3:59:59 passes and one on the 12th fails. With neither,
  // only the present counts, so the ticket passes and the ended map doesn't. The lamp ends on
  // 2099/1/1, yet a row until 2099/6/1 passes.
  const struct {
    std::string period, row, fault;
  } cases[] = {
      {dated, "10,,", ""},
      {dated, "20,2027/1/8,2027/1/11 3:59:59", ""},
      {dated, "20,2027/1/8,2027/1/12 3:59:59", late},
      {dated, "20,,", late},
      {dated, "20,2026/1/8,2027/1/2", ""},  // it is over
      {dated, "30,2027/2/1,", ""},
      {dated, "30,2027/1/31,", early},
      {dated, "30,,", early},
      {dated, "50,,2099/6/1", ""},
      {dated, "40,2001/1/5,2001/1/9", ""},
      {dated, "40,2001/1/1,2001/1/9", "badge comes on 2001/1/5 0:00: let this begin then"},
      {dated, "40,2027/1/1,2027/1/31", ""},  // nobody knows when the calendar has it
      {dated, "30,2001/1/1,2001/1/9", ""},
      {"period -{end}", "30,,", "card comes on 2027/2/1 0:00: add this then"},
      {"period -{end}", "20,,2027/1/10", ""},
      {"period {start}-", "20,,", "ticket is there only until 2027/1/11 3:59: this has no end, so name what lasts"},
      {"", "20,,", ""},  // a code, which is taken out when the ticket ends
      {"", "60,,", "map was there only until 2026/12/31 3:59: take this out"},
      {"", "30,,", "card comes on 2027/2/1 0:00: add this then"},
      {"period -", "20,,", ""},  // a greeting, which is taken out then, too
      {"period -", "60,,", "map was there only until 2026/12/31 3:59: take this out"},
      {"period -", "30,,", "card comes on 2027/2/1 0:00: add this then"},
  };
  for (const auto& [period, row, fault] : cases) EXPECT_EQ(faultOf(period, row), fault) << period << " " << row;

  Put("004_more.csv", "id,enabled,name,start,end\n7,1,bread,2027/2/1,\n");
  Put("007_more.csv", "id,enabled,gift,start,end\n1,1,bread,,\n");
  EXPECT_THAT(FaultsOf(dated + "\n4.name {gift}"), testing::IsEmpty()) << "there is an older one";

  Put("007_cards.csv", "id,enabled,gift,change,later,end\n");
  // The gift has to last until the change, and the later one has to be there from then on. In row
  // 3 January 31st is too late for the ticket and a day too early for the card.
  Put("007_more.csv",
      "id,enabled,gift,change,later,end\n1,1,20,2027/1/11,10,\n2,1,10,2027/2/1,30,\n3,1,20,2027/1/31,30,\n");
  EXPECT_THAT(FaultsOf("period -{end}\n9.group_id {gift} during -{change}\n9.group_id {later} during {change}-"),
              ElementsAre("007_more.csv: line 4, column 3: " + late,
                          "007_more.csv: line 4, column 5: card comes on 2027/2/1 0:00: add this then"));
  Put("007_cards.csv", "id,enabled,gift,start,end\n");

  Put("008_buttons.csv", "id,enabled,card,pays\n1,1,1,2\n");
  // `period {card}` borrows the dates of the row that the button names in sheet 7. That one ends
  // on 2027/1/12, after the ticket which the button pays.
  Put("008_buttons.refs", "period {card}\n7.id {card}\n4.id {pays}");
  Put("007_more.csv", "id,enabled,gift,start,end\n1,1,10,,2027/1/12\n");
  EXPECT_THAT(FaultsOf(dated), ElementsAre("008_buttons.csv: line 2, column 4: " + late));
}

TEST_F(ReferencesTest, WhatIsNewIsNotOverAlready) {
  const std::string columns = "id,enabled,name,end\n", old = "1,1,rain,2026/4/8\n6,1,wind,2098/4/8\n7,1,hail,\n";
  Put("007_cards.csv", columns);
  Put("007_more.csv", columns + old);
  const std::string git = fmt::format("git -C '{}' -c user.name=a -c user.email=a ", folder_.string());
  EXPECT_THAT(FaultsOf("ahead {id}:{end}"), testing::IsEmpty()) << "without git";
  ASSERT_EQ(std::system((git + "init -q && " + git + "add . && " + git + "commit -qm a").c_str()), 0);
  Put("007_cards.csv", columns + "6,1,wind,2026/4/9\n");  // moved here, and ended at once
  // Rows whose key was committed may end: wind and hail are known by id. Sale 2 is new and over.
  // Snow took over id 1, so it is new only when the name belongs to the key. An end in 2001 or
  // none at all passes.
  Put("007_more.csv", columns +
                          "1,1,snow,2026/4/8\n2,1,sale,2026/4/8\n3,1,sale,2098/4/8\n4,1,fair,2001/1/5\n5,1,shop,\n"
                          "7,1,hail,2026/4/9\n");
  const std::string sale = "007_more.csv: line 3, column 4: 2026/4/8 is over already",
                    snow = "007_more.csv: line 2, column 4: 2026/4/8 is over already";
  EXPECT_THAT(FaultsOf("ahead {id}:{end}"), ElementsAre(sale));
  EXPECT_THAT(FaultsOf("ahead {id}:{end}", {2099, 1, 1}), ElementsAre(sale)) << "what is planned today ends some day";
  EXPECT_THAT(FaultsOf("ahead {id}-{name}:{end}"), ElementsAre(snow, sale)) << "a new task may join old ones";
}

TEST(References, KnowAssetsByTheNamesThatTheGameAsksFor) {
  Content::Catalogue catalogue("content");
  catalogue.Add({"faces.atlas/face_1", "sprite", "", ""});
  catalogue.Add({"tap_se", "sound", "", ""});
  catalogue.AddFile("network/Scripts/scenario_main_1-1.z8script", "", {});
  catalogue.AddFile("network/HTML/gacha/rates.html", "", {});
  catalogue.AddFile("network/Scripts/end.mp4", "", {});
  // The one sprite counts three times: as a picture, within its atlas, and through the atlas as a
  // package. A page keeps its subfolder, and a film keeps its ending even among the scripts.
  EXPECT_EQ(Content::AssetNamesOf(catalogue), (Content::AssetNames{{"faces.atlas", {"face_1"}},
                                                                   {"film", {"end.mp4"}},
                                                                   {"package", {"faces", "tap_se"}},
                                                                   {"page", {"gacha/rates"}},
                                                                   {"picture", {"face_1"}},
                                                                   {"script", {"scenario_main_1-1"}},
                                                                   {"sound", {"tap_se"}}}));
}

TEST_F(ReferencesTest, ALineThatChecksNothingIsAFault) {
  EXPECT_THAT(
      FaultsOf(
          "picture\nmovie {id}\n3.id {id}\n2.name {id}\n2.id {chara}\n2.id {id} if kind=1\npicture {1..x}\nfits {id}\nperiod {place}"),
      ElementsAre(
          "007_cards.refs: line 1: a line reads: TARGET NAME [during PERIOD] [if COLUMN=VALUE,VALUE]",
          "007_cards.refs: line 2: movie is no kind of asset and no SHEET.COLUMN",
          "007_cards.refs: line 3: there is no sheet 3", "007_cards.refs: line 4: 002_cast.csv has no column name",
          "007_cards.refs: line 5: 007_cards.csv has no column chara",
          "007_cards.refs: line 6: 007_cards.csv has no column kind", "007_cards.refs: line 7: {1..x} is no range",
          "007_cards.refs: line 8: a text fits LINESxLETTERS:{COLUMN}",
          "007_cards.refs: line 9: no line tells the sheet of {place}"));
}

}  // namespace
