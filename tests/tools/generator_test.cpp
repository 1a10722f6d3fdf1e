// content/generate/run, on a copy of the content.
#include <gmock/gmock.h>
#include <unistd.h>

#include <regex>

#include "core/files.h"
#include "core/text.h"
#include "tests/tools/free_speakers.h"
#include "tools/content/csv_table.h"

namespace {

namespace fs = std::filesystem;

class GeneratorTest : public testing::Test {
 protected:
  GeneratorTest() {
    fs::create_directories(folder_ / "content");
    fs::copy("content/kept_ids.csv", folder_ / "content");
    for (const char* part : {"cast", "films", "generate", "lines", "lists", "plans", "sheets", "stories", "wording"})
      fs::copy(fs::path("content") / part, folder_ / "content" / part, fs::copy_options::recursive);
    // The targets have to be absolute: a relative link would be looked up from the temporary
    // folder.
    for (const char* code : {"game", "rules"}) fs::create_directory_symlink(fs::absolute(code), folder_ / code);
  }
  ~GeneratorTest() override { fs::remove_all(folder_); }

  std::string Read(const std::string& file) { return Files::Read(folder_ / "content" / file).value_or(""); }

  // A text that isn't in the file fails the test, which would otherwise go on with an unchanged
  // file. The tests quote the real content, so whoever rewords a quoted line there has to change
  // the quote here.
  void Change(const std::string& file, std::string_view text, std::string_view by) {
    const std::string before = Read(file);
    EXPECT_TRUE(before.contains(text)) << file << text;
    EXPECT_TRUE(Files::Write(folder_ / "content" / file, Strings::Replace(before, text, by)));
  }

  // What a command in the folder writes to its errors.
  std::string Run(std::string_view command = "content/generate/run") {
    // The exit status is dropped: an empty result means that nothing was told. In a command joined
    // with && the redirection holds for the last part, so what earlier parts tell isn't returned.
    // Relative paths in it start from the folder, since cd comes first.
    const std::string told = folder_ / "told.txt";
    (void)std::system(fmt::format("cd '{}' && {} 2>'{}'", folder_.string(), command, told).c_str());
    return Files::Read(told).value();
  }

  // What is told when a file has one text instead of another.
  std::string ToldOf(const std::string& file, std::string_view text, std::string_view by) {
    // Puts back just the changed file. What the run itself has written, such as new lines in
    // kept_ids.csv, stays for the next call.
    const std::string before = Read(file);
    Change(file, text, by);
    const std::string told = Run();
    EXPECT_TRUE(Files::Write(folder_ / "content" / file, before));
    return told;
  }

  const fs::path folder_ = fs::path(testing::TempDir()) / ("generator" + std::to_string(getpid()));
};

// Each case makes one slip in content that is otherwise in order. MatchesRegex has to fit the
// whole text from the path to the line end, and leaves line numbers open because they shift as the
// content grows.
TEST_F(GeneratorTest, AMistakeIsToldInOneSentence) {
  EXPECT_THAT(ToldOf("lines/cards.csv", "\n70,draw,", "\n9999,draw,"),
              testing::MatchesRegex("content/lines/cards.csv: line .*: 9999 is none of plans/cards.csv, or .*\n"));
  EXPECT_THAT(ToldOf("lines/home.csv", "\nmiori,ssr2,", "\nmiori,ssr1,"),
              testing::MatchesRegex("content/lines/home.csv: line .*: miori has two lines for ssr1\n"));
  // The same edit as before with another name: as ssr3 isn't taken, the message joins the missing
  // line and the surplus one.
  EXPECT_THAT(ToldOf("lines/home.csv", "\nmiori,ssr2,", "\nmiori,ssr3,"),
              testing::MatchesRegex("content/lines/home.csv: line .*: miori has no line for ssr2, but one for ssr3\n"));
  EXPECT_THAT(ToldOf("lines/home.csv", "\nmiori,ssr2,", "\nmiori,ssr2,あの……,"),
              testing::EndsWith(": a comma too many. One in a text is written 、\n"));
  EXPECT_THAT(ToldOf("plans/cards.csv", "\n70,teo,SSR,", "\n70,teo,SSR"),
              testing::EndsWith(": a comma is missing: there are 8 columns, but 7 cells\n"));
  EXPECT_THAT(ToldOf("plans/cards.csv", "\n70,", "\n<<<<<<< HEAD\n70,"),
              testing::MatchesRegex("content/plans/cards.csv: line .*: a merge left its marks here. .*\n"));
  EXPECT_THAT(ToldOf("lines/heard.csv", "\nmiori,magic,", "\nmioru,magic,"),
              testing::MatchesRegex("content/lines/heard.csv: line .*: mioru is none of the main cast\n"));
  EXPECT_THAT(ToldOf("plans/draws.txt", "\n\n== draw 1 ",
                     "\n\n== draw 901 雨の/市場\nkind: limited\npick_ups: 50 69\ntext: 雨の日\n\n== draw 1 "),
              testing::HasSubstr(": pick_ups: card 69 is a guest's, "));
  EXPECT_THAT(
      ToldOf("plans/events.txt", "== event 106 ", "== event 901 雨の/市場\nkind: box\nfeatured: card\n\n== event 106 "),
      testing::HasSubstr(": featured: this needs 3, not 1\n"));
  EXPECT_THAT(ToldOf("plans/products.csv", ",card=22,", ",card=220,"),
              testing::MatchesRegex("content/plans/products.csv: line .*: gives: there is no 220. .*\n"));
  EXPECT_THAT(ToldOf("plans/products.csv", ",結晶パウダー*5,", ",結晶パウダー*5 background=ひみつの花園,"),
              testing::MatchesRegex("content/plans/products.csv: line .*: gives: a set holds only items, or .*\n"));
  EXPECT_THAT(ToldOf("plans/products.csv", ",voice=miori,", ",青い汽船の招待状,"),
              testing::HasSubstr(": gives: 限定ボイス sells only voices, "));
  EXPECT_THAT(ToldOf("plans/calendar.csv", "\nevent\n", "\nevent\n101\n"),
              testing::MatchesRegex("content/plans/calendar.csv: line .*: event: 101 comes no more, .*\n"));
  EXPECT_THAT(ToldOf("stories/events/calendar.story", "== scenario_event_106-2 ", "== scenario_event_106-7 "),
              testing::MatchesRegex("content/stories/events/calendar.story: line .*: .* are numbered from 1 on, .*\n"));
  // The slip is made in one file and told in another: occasion 12 is in order in phonograph.csv
  // until the changed row of home.csv takes the same number.
  EXPECT_THAT(ToldOf("plans/home.csv", "new_year,21,", "new_year,12,"),
              testing::MatchesRegex(
                  "content/plans/phonograph.csv: line .*: occasion: 12 is also that of new_year at Home. .*\n"));
  EXPECT_THAT(
      ToldOf("stories/events/calendar.story", "== scenario_event_106-2 ", "== scenario_event_106-2"),
      testing::MatchesRegex("content/stories/events/calendar.story: line .*: a story's title needs a space .*\n"));
  EXPECT_THAT(ToldOf("plans/home.csv", "new_year,21,", "new_yaer,21,"),
              testing::MatchesRegex("content/plans/home.csv: line .*: nobody has a line for new_yaer in .*\n"));
  EXPECT_THAT(ToldOf("plans/contest_stages.csv", "\n1 3,星灯りの決勝戦,1 2,", "\n1 3,星灯りの決勝戦,1 3,"),
              testing::MatchesRegex("content/plans/contest_stages.csv: line .*: after: only earlier stages .*\n"));
  EXPECT_THAT(ToldOf("sheets/090_login_stories.csv", ",桜色の封筒,", ",,"),
              testing::MatchesRegex("content/sheets/090_login_stories.csv: line .*: title is missing\n"));
  EXPECT_THAT(ToldOf("stories/characters/cards_ssr.story", "== scenario_card_43-1 ", "== scenario_card_430-1 "),
              testing::MatchesRegex("content/stories/characters/cards_ssr.story: line .*: scenario_card_430-1 .*\n"));
  EXPECT_THAT(ToldOf("lines/fanclub_lives.txt", "\nlin (center", "\nlim (center"),
              testing::MatchesRegex("content/lines/fanclub_lives.txt: line .*: there is no 'lim'\n"));
  EXPECT_THAT(ToldOf("plans/dishes.csv", "\n14,", "\n89,"),
              testing::MatchesRegex("content/plans/dishes.csv: line .*: id: cast/pictures/ has no part food_89\n"));
  EXPECT_THAT(ToldOf("plans/modes/dance.txt", "spot_id: 42", "spot_id: 16"),
              testing::MatchesRegex("content/plans/modes/dance.txt: line .*: spot_id: 16 is that of 北の天文台\n"));
  EXPECT_THAT(ToldOf("plans/modes/dance.txt", "places: market ", "places: "),
              testing::MatchesRegex("content/plans/modes/dance.txt: line .*: places: this needs 4, not 3\n"));
  EXPECT_THAT(ToldOf("plans/modes/dance.txt", "== mode 2 ", "== mode 200 "),
              testing::MatchesRegex("content/plans/modes/dance.txt: line .*: command: no .* has the number 200\n"));
  EXPECT_THAT(ToldOf("plans/modes/dance.txt", "consumeTurnKeepBack=0 ", ""),
              testing::MatchesRegex(".*/dance.txt: line .*: constants: consumeTurnKeepBack is missing, .* number 5\n"));
  // Constants are told by name and number. Without givenParam5 the names after it move up, so
  // addConsumeStamina arrives at 14 where 15 is expected.
  EXPECT_THAT(ToldOf("plans/modes/dreaming.txt", "givenParam5=40", ""),
              testing::MatchesRegex(".*/dreaming.txt: line .*: constants: addConsumeStamina is number 14, .* 15\n"));
  // The place is in the generator's own code, because the table LOVE_LEVELS stands there and has
  // no 9.
  EXPECT_THAT(ToldOf("stories/characters/love.story", "== scenario_love_1-1 ", "== scenario_love_1-9 "),
              testing::MatchesRegex("content/generate/stories.py: line .*: LOVE_LEVELS.no.: there is no 9\n"));
}

TEST_F(GeneratorTest, APlansSlipsAreToldWithTheirLines) {
  const auto put = [this](const std::string& file, std::string_view text) {
    EXPECT_TRUE(Files::Write(folder_ / "content" / file, text));
  };
  // A small module that reads entries of its own kind through plans, with PLANS and KINDS set to a
  // folder and a kind of its own. mistakes yields a field and a sentence, to which plans adds the
  // place. The rows go to stderr because Run returns nothing else.
  put("generate/teas.py", R"(
import sys, enum, plans
plans.PLANS, plans.KINDS = plans.CONTENT / "teas", ["tea"]
def mistakes(tea):
    if tea.hour.name == "night" and tea.strong:
        yield "strong", "nobody could sleep"
try:
    teas = plans.read("tea", mistakes, id=int, name=plans.lines(2), who=plans.character, hour=enum.Enum("Hour", "day night"),
                      strong=(bool, False), cups=([int], []), pay=([dict(item=plans.item, count=(int, 1)), ...], []))
    for row, tea in plans.in_order("order.csv", teas, tea=int, first=plans.day):
        print(row.first, tea.name, tea.name[1].written_at, tea.who, tea.cups, [(pay.item, pay.count) for pay in tea.pay], file=sys.stderr)
except plans.Mistake as mistake:
    sys.exit(str(mistake))
)");
  const std::string right = R"(# Teas
== tea 1 朝の/お茶
who: lin
hour： day
cups: 2 ３
pay: item=エン count=3
pay: item=stones
)";
  struct Example {
    std::string teas, order, told;
  };
  // In turn: a plan without slips, whose order ends with a row of empty cells; a day that doesn't
  // exist; an order that names an unknown tea and leaves out a known one; lines that are neither
  // entry nor field; and slips within fields. In the fourth, tea 1 also lacks who and hour, but
  // that isn't told while the file's form is wrong. In the last, the entry with the misspelt whom
  // is told for that alone, not for what it lacks.
  for (const Example& example : std::initializer_list<Example>{
           {right, "1,2027/4/1\n,",
            "2027-04-01 04:00:00 ['朝の', 'お茶'] teas.txt: line 2 12 [2, 3] [(1, 3), (2, 1)]\n"},
           {right, "1,2027/4/31",
            "order.csv: line 2: first: there is no day 2027/4/31. One is written like 2027/4/1\n"},
           {right, "2,2027/4/1",
            "order.csv: line 2: tea: there is no 2, only 1\nteas.txt: line 2: 1 needs a row in plans/order.csv\n"},
           {"who: lin\n== tee 1 朝の/お茶\n== tea 1 朝の/お茶\nwho lin\n", "",
            R"(teas.txt: line 1: an entry begins with == and its kind: tea
teas.txt: line 2: an entry begins with == and its kind: tea
teas.txt: line 4: a field is written like place: orchard, in one line
)"},
           {R"(== tea 1 朝のお茶
who: lim
hour: noon
strong: yes
strong: no
cups: 2 x
pay: item=エン
pay: item=マナ石
== tea 2 昼の/お茶
name: 夜の/お茶
who:
hour: day
cups: 2, 3
pay: エン
== tea 3 夜の/お茶
whom: lin
== tea 4 夜の/お茶
who: lin
hour: night
strong: yes
== tea 4 夜の/お茶
who: lin
hour: night
)",
            "", R"(teas.txt: line 1: name: needs 2 lines with / between them, not 朝のお茶
teas.txt: line 2: who: there is no lim. Did you mean lin?
teas.txt: line 3: hour: there is no noon, only day, night
teas.txt: line 4: strong: this is also in teas.txt: line 5
teas.txt: line 6: cups: this is a number, not x
teas.txt: line 7: pay: item: several are called マナ石: write stones or paid_stones
teas.txt: line 9: name: this is also in teas.txt: line 10
teas.txt: line 9: who: this is missing
teas.txt: line 13: cups: several have only spaces between them, not 2, 3
teas.txt: line 14: pay: each part is written like item=…, not エン
teas.txt: line 16: whom: there is no such field, only id, name, who, hour, strong, cups, pay
teas.txt: line 20: strong: nobody could sleep
teas.txt: line 21: id: 4 is taken in teas.txt: line 17. The next free number is 5
)"},
       }) {
    // The plan lies in a subfolder and must be found there. Both folder names are cut from the
    // messages below to keep the examples short.
    put("teas/april/teas.txt", example.teas);
    put("teas/order.csv", "tea,first\n" + example.order + "\n");
    const std::string told = Run("python3 -X utf8 content/generate/teas.py");
    EXPECT_EQ(Strings::Replace(Strings::Replace(told, "content/teas/", ""), "april/", ""), example.told);
  }
}

TEST_F(GeneratorTest, ADrawsPromisesAreKeptOrRefused) {
  const auto toldOf = [this](std::string_view draws) {
    EXPECT_TRUE(Files::Write(folder_ / "content/plans/2099-01.txt", draws));
    const std::regex growing("(draws.txt): line [0-9]+|(of its|[NR],) [0-9]+");  // with new draws and cards
    return Strings::Replace(std::regex_replace(Run(), growing, "$1$2"), "content/plans/2099-01.txt: ", "");
  };
  EXPECT_EQ(toldOf(R"(== draw 902 雨の/市場
kind: limited
gifts: yes
shows: 43
text: おまけは1枚と10枚だけ
button: cards=5 price=20
== draw 903 雨の/市場
kind: choice
pick_ups: 43
choices: 1
text: 選ぶのはプレイヤー
== draw 904 雨の/市場
kind: keep_one
shows: 43
text: 候補は5枚まで
button: cards=10 price=1 pays=選べる招待状
== draw 905 雨の/市場
kind: limited
shows: 43
text: 石と招待状
button: cards=10 price=50
button: cards=10 price=1 pays=金の汽船の招待状
button: cards=1 price=5
button: cards=20 price=100
== draw 906 雨の/市場
kind: points
pick_ups: 43 64 65 66 67 68
text: Nの5枚が出やすい！
rates: 70 29 0 1
button: cards=1 price=0 pays=月あかりの貝殻
== draw 907 雨の/市場
kind: choice
choices: 99
shows: 43
text: 99枚が出やすい！
== draw 908 雨の/市場
kind: players_birthday
shows: 43
text: おめでとう！
button: cards=1 price=0
button: cards=10 price=25
)"),
            R"(line 3: gifts: only buttons for 1 and 10 cards bring them
line 9: pick_ups: players choose them. The cards in its pictures are written as shows:
line 16: button: this draw can show 1 to 5 cards at once
line 21: button: the lobby has room for 3
line 21: button: one takes stones and another shells or tickets: these need a draw of their own
line 21: button: this draw can show 1 to 11 cards at once
line 21: button: two have the same name: the newer one needs a name= of its own, or a no= that none has had, such as no=4
line 30: button: one costs nothing, and so could be used without end: it needs daily=yes or a limit=
line 27: pick_ups: of its cards of the rarity N, at most can come more often than the others
line 33: choices: of its cards of the rarity SSR, at most can come more often than the others
line 40: button: a draw of the kind players_birthday is over once one is used, so it has only one
)");
  // One field can have several faults: of the three draws that 901 opens, 101 is of the wrong
  // kind, 902 ends on a day of its own and 999 doesn't exist. 111 clashes with a draw of the real
  // plans. 904 has neither days nor a draw that opens it, and as the field is absent, the entry's
  // first line is named.
  EXPECT_EQ(toldOf(R"(== draw 901 過去の/市場
kind: past
opens: 101 902 999
price: 1
shows: 43
text: 今のガチャと終わるガチャ
== draw 902 雨の/市場
kind: reprint
last: 2099/1/31
shows: 43
text: 先に終わる
== draw 903 過去の/夜
kind: past_free
opens: 111
shows: 43
text: もう開催されている
== draw 904 雨の/夜
kind: reprint
shows: 43
text: だれでも引ける
)"),
            R"(line 3: opens: 101 is no reprint. Plan one of it: only who opens it gets in
line 3: opens: 902 isn't open on all days of this draw. It needs no days of its own
line 3: opens: 999 is no draw
line 14: opens: 111 is also opened by content/plans/draws.txt, which would use up the free one here: plan another reprint
line 17: first: without days, everybody gets in for good, unless a draw opens it, which may be over
)");
}

TEST_F(GeneratorTest, AModeMayNameItsConstantsInOneLine) {
  // A name without a number follows on from the one before: after consumeStamina = 4 comes
  // necessaryPoint with 5.
  EXPECT_TRUE(Files::Write(folder_ / "a.h", "enum Constant { consumeTurn, consumeStamina = 4, necessaryPoint };\n"));
  EXPECT_EQ(Run("PYTHONPATH=content/generate python3 -X utf8 -B -c 'import modes, pathlib, sys; "
                "print(modes.enumeration(pathlib.Path(\"a.h\"), \"Constant\"), file=sys.stderr)'"),
            "{0: 'consumeTurn', 4: 'consumeStamina', 5: 'necessaryPoint'}\n");
}

// The builder tells faults in generated files by these places.
TEST_F(GeneratorTest, RowsKnowWhereTheyAreWritten) {
  // The places go to the standard output and so into a file in the folder; an empty result means
  // that nothing was told besides.
  EXPECT_EQ(Run("content/generate/run --places >places.csv"), "");
  const std::string places = Files::Read(folder_ / "places.csv").value_or("");
  // A made file, the file its first place must name, and a text that begins the line meant there.
  // Plans, stories, line files and even a module of the generator can be such a place.
  for (const auto& [made, file, text] : std::initializer_list<std::array<std::string, 3>>{
           {"sheets/061_dishes.gen.csv", "plans/dishes.csv", "\n14,"},
           {"sheets/021_card_stories.gen.csv", "stories/characters/cards_ssr.story", "\n== scenario_card_43-1 "},
           {"sheets/260_rally_scenarios.gen.csv", "stories/story_rally.txt", "\n== 0 epilogue "},
           {"sheets/252_rally_groups.gen.csv", "generate/story_rally.py", "\n    out.sheet(\"252_"},
           {"lists/gachas.gen.voices.csv", "lines/draws.csv", "\nteo,sr,"},
           {"lists/events.gen.pictures.csv", "plans/events.txt", "\n== event 109 "},
           {"stories/events/story_rally.gen.story", "stories/story_rally.txt", "\n== 0 epilogue "}}) {
    const std::string before = Read(file).substr(0, Read(file).find(text) + 1);
    const auto line = std::ranges::count(before, '\n') + 1;
    const std::string expected = fmt::format("\n{},content/{}: line {}", made, file, line);
    EXPECT_TRUE(places.contains(expected)) << expected;  // a matcher would print them all
  }
}

TEST_F(GeneratorTest, WhatPlayersHaveGoesOnMeaningTheSame) {
  // One changed name affects the voices of 21 speakers, but is told once, with a count of the
  // others.
  EXPECT_THAT(ToldOf("plans/phonograph.csv", "夏のあいさつ", "ホワイトデー"),
              testing::MatchesRegex(
                  "content/plans/phonograph.csv: line .*: 097.102 .with 20 more. is 夏のあいさつ and would be "
                  "ホワイトデー. Players may have it: .* content/kept_ids.csv: line .*, too\n"));
  // The number 13 belongs to a dish made in cooking.py, so two places are named, one in a table
  // and one in code.
  EXPECT_THAT(ToldOf("plans/dishes.csv", "\n14,", "\n13,"),
              testing::MatchesRegex("content/plans/dishes.csv: line .* and content/generate/cooking.py: line .*: "
                                    "061.13 would be both お月さまのプリン and 星のりんごあめ: .*\n"));
  EXPECT_THAT(ToldOf("sheets/048_titles.csv", "\n9,1,", "\n9,0,"),
              testing::HasSubstr(": 048.9, 港の顔なじみ, is gone. "));
  // A contest that lies ahead. The run after this records it, and still its day may be moved,
  // while contest 3 has begun and must keep its first day.
  Change("plans/contests.csv", "\n3,", "\n901,花見リーグ,901,2097/4/1,2097/4/30,花の下で。\n3,");
  EXPECT_EQ(Run(), "");
  EXPECT_EQ(ToldOf("plans/contests.csv", ",2097/4/1,", ",2097/4/8,"), "") << "it hasn't begun yet";
  EXPECT_THAT(ToldOf("plans/contests.csv", "\n3,雪灯りリーグ,2,,", "\n3,雪灯りリーグ,2,2027/1/5,"),
              testing::HasSubstr("232.3-first is 2026/1/1 4:00:00 and would be 2027/1/5 4:00:00"));
  // Without its middle step the draw has steps 1 and 2 instead of 1, 2 and 3. Who has paid for
  // some would find others behind the same numbers.
  EXPECT_THAT(
      ToldOf("plans/draws.txt", "\nstep: price=40 text=SR以上1枚確定！ sure=one_SR\nstep: price=50 text=SSR",
             "\nstep: price=50 text=SSR"),
      testing::EndsWith("300.102-steps is 1#2#3 and would be 1#2. Players may have it, and who has paid for some keeps "
                        "those that follow: give new rows new ids\n"));
  EXPECT_EQ(ToldOf("sheets/100_stamps.csv", "\n302,1,2,20,", "\n302,1,2,20#21,"), "") << "a list may grow";
  EXPECT_THAT(ToldOf("sheets/009_rewards_of_days.csv", ",5001,1,2,", ",4801,1,2,"),
              testing::EndsWith(" both have the reward group 4801: give one of them another\n"));
}

TEST_F(GeneratorTest, ADrawMayLoseStepsUntilItBegins) {
  // Each call replaces the whole plan, while kept_ids.csv carries over from one call to the next,
  // so the order of the calls below matters. The test goes by the clock: of the days used, the
  // later ones lie ahead and the earlier ones are past.
  const auto plan = [this](std::string_view first, std::string_view steps) {
    EXPECT_TRUE(Files::Write(
        folder_ / "content/plans/2099-01.txt",
        fmt::format("== draw 901 雨の/市場\nkind: steps\npick_ups: 43\ntext: 雨の日\nfirst: {}\n{}", first, steps)));
    return Run();
  };
  const std::string one = "step: price=25 text=半額！\n", two = one + one;
  // Three steps may become two while the draw lies ahead. Once it has begun with two, a plan with
  // one is refused, and it stays refused when the draw is moved ahead again, because the record
  // keeps the day on which it first began.
  EXPECT_EQ(plan("2098/1/1", two + one), "");
  EXPECT_EQ(plan("2098/1/1", two), "");
  EXPECT_EQ(plan("2026/1/1", two), "");
  EXPECT_THAT(plan("2026/1/1", one), testing::HasSubstr("300.901-steps is 2026/1/1 4:00:00;1#2 and would be "));
  EXPECT_EQ(plan("2098/1/1", two), "") << "it comes again";
  EXPECT_THAT(plan("2098/1/1", one), testing::HasSubstr("300.901-steps is 2026/1/1 4:00:00;1#2 and would be "));
  // A record without a day must still be read. The next run accepts another day and a third step,
  // and writes the record in the newer form.
  Change("kept_ids.csv", ",2026/1/1 4:00:00;1#2\n", ",1#2\n");  // as it was recorded before it knew days
  EXPECT_EQ(plan("2026/1/2", two + one), "") << "the day itself may change";
  EXPECT_THAT(Read("kept_ids.csv"), testing::HasSubstr("\n300,901-steps,2026/1/2 4:00:00;1#2#3\n"));
}

TEST_F(GeneratorTest, ANewRowMayStandAnywhereInItsList) {
  // Puts a row in front of an existing one, not at the end, so a generator that numbers things by
  // their place would give the rows after it other ids and tell of changes.
  const auto addBefore = [this](const std::string& file, std::string_view row, const std::string& added) {
    Change(file, row, added + std::string(row));
  };
  addBefore("plans/cards.csv", "64,miori,", "971,nenne,N,市場の朝,,,,30\n");
  addBefore("plans/events.txt", "== event 106 ",
            "== event 199 風船便の/行き先\nkind: replay\nreplays: 106\n\n"
            "== event 198 雨の日の/行き先\nkind: point\nheroes: lin hald\nplace: river\nhour: day\ncolour: #3aa58c\n"
            "earns: 雨の日の人\nsummary: 雨の日。/川の上。/舟の中。\nretired: yes\n\n");
  Change("plans/calendar.csv", "\nevent\n", "\nevent\n199\n");
  addBefore("plans/reprints.csv", "1,101,", "97,198,\n");
  addBefore("plans/phonograph.csv", "2,夏のあいさつ,", "98,三年目の春,spring,12,season,3,0\n");
  // The speaker is looked up, since a fixed name would clash as soon as the real plan gives that
  // person a voice.
  addBefore("plans/campaign_voices.csv", "2,1,hald,",
            fmt::format("98,1,{},お祝いの広間,evening,やあ。\n", NextCampaignSpeaker()));
  addBefore("plans/products.csv", "62,イベント",
            "999,エンショップ,春,春,エン*5 マナのかけら,1,,春,,2027/4/1-2027/4/30\n");
  addBefore("generate/story_rally.py", "(3, \"だれかと\")", "(943, \"波の音と\"), ");
  addBefore("stories/duo_battles.txt", "== 112 1 1 ",
            "== 112 1 3 出発の前\nhald: よし。\n--\nhald: よし。\n--\nhald: よし。\n\n");
  Change("plans/draws.txt", "\n\n== draw 1 ",
         "\n\n== draw 199 雨の/市場\nkind: limited\npick_ups: 43\ntext: 雨の日\nfirst: 2098/1/1\n\n== draw 1 ");
  EXPECT_EQ(Run(), "");
  EXPECT_THAT(Read("sheets/025_gachas.gen.csv"), testing::HasSubstr("gacha_logo_text_color\n199,"))
      << "the newest first";
  EXPECT_THAT(Read("sheets/351_event_steps.gen.csv"), testing::HasSubstr("\n199,1,900,0,1062,\n"))
      << "a replay opens the stories of its original";
  // The last day of the plan, the 30th, counts in full: days begin at 4:00, so the sale ends at
  // 3:59:59 on the day after.
  EXPECT_THAT(Read("sheets/046_item_shop_sets.gen.csv"), testing::HasSubstr(",2027/4/1 4:00:00,2027/5/1 3:59:59,,1\n"));

  // Two new rows that come to the same number are refused, and the message offers the next free
  // one.
  EXPECT_THAT(ToldOf("plans/home.csv", "\nnew_year,", "\nmarch_3,11,,3/3\nmarch_21,11,,3/21\nnew_year,"),
              testing::MatchesRegex("content/plans/home.csv: line .*: number: 1 is taken .* The next free one is 2\n"));
}

TEST_F(GeneratorTest, DraftsFollowTheSheetsUntilTheyAreCommitted) {
  // Name, address and signing are given in the command, so committing doesn't depend on how git is
  // set up on the machine.
  const std::string git = "git -c user.name=a -c user.email=a -c commit.gpgsign=false ", commit = git + "commit -qam 1",
                    record = "kept_ids.csv";
  // Only the record is added, so commit -a later commits that file alone. What is committed there
  // counts as given to players; what is merely in the working copy is a draft.
  EXPECT_EQ(Run("git init -q && git add content/" + record + " && " + commit), "");
  Change("sheets/163_bgm.csv", "\n2,1,", "\n99,1,下書き,,,,,,,\n2,1,");
  EXPECT_EQ(Run(), "");
  // The name was recorded by the run before but isn't committed, so it may change and the record
  // follows. After the commit below the same kind of change is refused.
  Change("sheets/163_bgm.csv", "下書き", "夜の曲");
  EXPECT_EQ(Run(), "");
  EXPECT_THAT(Read(record), testing::HasSubstr("\n163,99,夜の曲\n"));
  EXPECT_EQ(Run(commit), "");
  EXPECT_THAT(ToldOf("sheets/163_bgm.csv", "夜の曲", "朝の曲"),
              testing::HasSubstr("163.99 is 夜の曲 and would be 朝の曲"));

  // A change that is meant is made in the record as well. That one line is taken as consent for
  // the whole group.
  Change("plans/phonograph.csv", "夏のあいさつ", "夏のご挨拶");
  Change(record, "097,102,夏のあいさつ", "097,102,夏のご挨拶");
  EXPECT_EQ(Run(), "") << "one line of the record is enough for the voices of all 21";
  EXPECT_THAT(Read(record), testing::Not(testing::HasSubstr("夏のあいさつ")));

  // Two names for one id can't be settled by the generator, so it tells both instead of taking the
  // later one.
  Change(record, "夜の曲", "朝の曲\n163,99,夜の曲");  // as a merge of two branches leaves it
  EXPECT_THAT(Run(), testing::HasSubstr("branches differ whether 163.99 is 朝の曲 or 夜の曲"));
}

TEST_F(GeneratorTest, AModuleThatReadsASheetTooEarlyIsTold) {
  // The new module is picked up just by lying in the folder. It runs before cards.py and asks for
  // sheet 7 while rows are still to be added, so it would see an incomplete sheet.
  EXPECT_TRUE(Files::Write(folder_ / "content/generate/a.py", "def make(out):\n    out.rows(7)\n"));
  EXPECT_THAT(Run(), testing::StartsWith("a.py has read the sheet to which cards.py adds 007_cards. "));
}

// Both drop zeros, fill up rows and quote only what needs it; Excel also takes 1-2 for a day, leaves out commas where
// 16 rows in turn end with empty cells, and begins with a byte order mark.
TEST_F(GeneratorTest, SpreadsheetProgramsMaySaveTables) {
  // Saves tables as such a program would. Zeros before another digit go and short rows are filled
  // up to the longest. With excel, each block of 16 rows is also cut to its longest used row, and
  // a cell like 1-2 becomes a day written with 月 and 日. Generated files are left as they are,
  // since nobody edits them by hand.
  EXPECT_TRUE(Files::Write(folder_ / "save.py", R"save(
import csv, io, pathlib, re, sys
for path in pathlib.Path("content").rglob("*.csv"):
    rows, text = [*csv.reader(io.StringIO(path.read_text("utf-8-sig")))], io.StringIO()
    rows = [[re.sub("^0+(?=[1-9])", "", cell) for cell in row] + [""] * (max(map(len, rows)) - len(row)) for row in rows]
    for first in range(0, len(rows), 16) if sys.argv[1] == "excel" else ():
        used = max(len(",".join(row).rstrip(",").split(",")) for row in rows[first:first + 16])
        rows[first:first + 16] = [[re.sub(r"^(\d+)[-/](\d+)$", r"\1月\2日", cell) for cell in row[:used]] for row in rows[first:first + 16]]
    csv.writer(text).writerows(rows)
    if ".gen" not in path.suffixes:
        path.write_text(text.getvalue(), "utf-8-sig" if sys.argv[1] == "excel" else "utf-8", newline="")
)save"));
  // The second program saves what the first has already saved, so the changes of both add up.
  for (const std::string program : {"calc", "excel"}) {
    EXPECT_EQ(Run("python3 -X utf8 save.py " + program), "");
    EXPECT_EQ(Run(), "");
    for (const auto& entry : fs::recursive_directory_iterator(folder_ / "content")) {
      const fs::path name = entry.path().lexically_relative(folder_);
      if (name.extension() != ".csv" || name.filename() == "kept_ids.csv") continue;
      // name is relative and so reads the original in the working directory, while entry.path() is
      // the saved copy. Equal lines matter as much as equal cells, because faults are told by
      // line.
      const Content::CsvTable before = Content::CsvTable::Read(name), saved = Content::CsvTable::Read(entry.path());
      EXPECT_EQ(saved.columns, before.columns) << name;
      EXPECT_EQ(saved.rows, before.rows) << name;
      EXPECT_EQ(saved.lines, before.lines) << name;
    }
    // Left out of the loop because the run writes it anew: it was saved by the program too, and
    // must be back to the original bytes.
    EXPECT_TRUE(Read("kept_ids.csv") == Files::Read("content/kept_ids.csv"));
  }
}

TEST_F(GeneratorTest, ATableMayBeOpenInAnEditor) {
  // The link points to nothing, as an editor's lock does, so the generator has to pass it over
  // instead of opening it.
  fs::create_symlink("haru@studio.812:1", folder_ / "content/plans/.#cards.csv");
  EXPECT_EQ(Run(), "");
}

TEST_F(GeneratorTest, AFileThatNoModuleMakesAnyMoreIsDeleted) {
  // The module now writes its sheet under another name, and the one from earlier runs is left
  // over. With --check this is only told, so the check has to come before the plain run, which
  // deletes the file.
  Change("generate/shops.py", "\"009_rewards_of_shops\"", "\"009_rewards_of_goods\"");
  const std::string left = folder_ / "content/sheets/009_rewards_of_shops.gen.csv";
  EXPECT_THAT(Run("content/generate/run --check"), testing::HasSubstr(left + " is out of date"));
  EXPECT_EQ(Run(), "");
  EXPECT_FALSE(fs::exists(left));
}

}  // namespace
