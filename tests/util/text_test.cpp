#include "util/text.h"
#include "data/player/story_texts.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "engine/text/text.h"
#include "tests/engine/world_test.h"
#include "util/collections.h"
#include "util/colours.h"
#include "util/conversions.h"
#include "util/count_up.h"
#include "util/skill_icons.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GameTextTest : public WorldTest {
 protected:
  GameTextTest() {
    data.main_info = {.FirstName = "Mina", .LastName = "灯台", .NickName = "ミナ<b>"};
    data.main_info->gender_id = Manager::GenderId::man;
  }

  Manager::DataManager& data = Object::Create("Data").Add<Manager::DataManager>();
};

TEST_F(GameTextTest, PutsThePlayerIntoStories) {
  EXPECT_EQ(Util::SelfNameTransForm("#LN# #FN#、<SelfFirstName>"), "灯台 Mina、Mina");
  const std::string nickname = Util::SelfNameTransForm("#NN#");
  EXPECT_NE(nickname, "ミナ<b>") << "a name can't bring tags";
  EXPECT_EQ(ReadMarkup(nickname, 24).letters, U"ミナ<b>");

  EXPECT_EQ(Util::SelfNameTransForm("<gender>私</gender>は"), "俺は");
  EXPECT_EQ(Util::ConvertGenderWord("<gender>姉</gender>と<gender>私</gender>"), "<gender>姉</gender>と俺");
  data.main_info->gender_id = Manager::GenderId::women;
  EXPECT_EQ(Util::ConvertGenderWord("<gender>姉</gender>と"), "姉と");
  DestroyNow(data);
  EXPECT_EQ(Util::SelfNameTransForm("#NN#<gender>私</gender>"), "#NN#<gender>私</gender>");
}

TEST_F(GameTextTest, TakesTextsApartByLetter) {
  EXPECT_THAT(Util::GetStringArray("a<color=#ff1568>b魔</color>𠮷"),
              ElementsAre("a", "<color=#ff1568>b</color>", "<color=#ff1568>魔</color>", "𠮷"));
  EXPECT_THAT(Util::GetStringArray("<color=red>ab"), ElementsAre("<color=red>a</color>", "<color=red>b</color>"));
  EXPECT_THAT(Util::GetStringArray("<color="), testing::SizeIs(7));
  EXPECT_THAT(Util::GetStringArray(""), IsEmpty());
  EXPECT_THAT(Util::SelfNameTransForm(std::vector<std::string>{"#", "F", "N", "#"}), ElementsAre("M", "i", "n", "a"));
}

TEST_F(GameTextTest, KnowsTheTimeOfDay) {
  for (const auto& [hour, minute, ending] : {std::tuple(5, 59, "_3"),
                                             {6, 0, "_1"},
                                             {15, 59, "_1"},
                                             {16, 0, "_2"},
                                             {19, 59, "_2"},
                                             {20, 0, "_3"},
                                             {0, 0, "_3"}}) {
    data.SetServerTime(DateTime(2024, 4, 1, hour, minute));
    EXPECT_EQ(Util::GetBGTimeString(), ending) << hour;
  }
}

TEST_F(GameTextTest, WritesDatesAndNumbers) {
  const DateTime date(2024, 4, 1, 9, 5);
  EXPECT_EQ(Util::ConvertZ8DateTimeShort(date), "2024/4/1");
  EXPECT_EQ(Util::ConvertZ8DateTimeLong(date), "2024/4/1 09:05");
  EXPECT_EQ(Util::Get3DigitSring(12345.4), "12,345");
  for (const auto& [number, text] : {std::pair(0, "0"), {999, "999"}, {1000, "1,000"}, {-1'000'000, "-1,000,000"}})
    EXPECT_EQ(IntExtension::ToSeparate(number), text);

  EXPECT_EQ(StringExtension::FromSeparate("1,000"), 1000);
  for (const char* wrong : {"-1", " 1", "", "2147483648"})
    EXPECT_THROW(StringExtension::FromSeparate(wrong), std::invalid_argument) << wrong;
  EXPECT_EQ(Util::GetRemove3DigitInt("1,234"), 1234);
  EXPECT_EQ(Util::GetRemove3DigitInt("many"), 0);
  EXPECT_THAT(log, ElementsAre("Can not Parse to Int (string : many)"));

  EXPECT_EQ(Util::ConvertMsToMinutes(83'456), (Util::MinutesAndSeconds{1, 23, 45}));
  EXPECT_EQ(Util::ConvertMinutesToMs(1, 23, 45), 83'450);
  EXPECT_EQ(StringExtension::ToRed(""), "<color=#ff1568></color>");
}

TEST_F(GameTextTest, ConvertsWhatServersAndScriptsSay) {
  EXPECT_EQ(Util::GetPosbyString("0.5#1.2"), Vec3(0, 780, 0));
  EXPECT_EQ(Util::GetPosbyString("0#0.25"), Vec3(-360, -390, 0));
  EXPECT_THAT(log, IsEmpty());
  for (const char* wrong : {"abc", "0.5", "0.5#", "#1"}) EXPECT_EQ(Util::GetPosbyString(wrong), Vec3()) << wrong;
  EXPECT_THAT(log, testing::SizeIs(4));

  EXPECT_EQ(Util::PartyNoToClient(1), party::IkuseiPartyNo::Party1);
  EXPECT_EQ(Util::PartyNoToClient(100), party::IkuseiPartyNo::TutorialSpot);
  EXPECT_EQ(Util::ConvertHexColorToColor(0xff8000), (Colour{1, 128 / 255.f, 0, 1}));
  EXPECT_EQ(Util::GetCharacterColor(Manager::CharaId(21)), Util::ConvertHexColorToColor(0xc3d68e));
  EXPECT_EQ(Util::GetCharacterColor(Manager::CharaId(24)), Colour());
}

TEST_F(GameTextTest, FindsSkillIcons) {
  AllowError("no skill icon for type 2 with target 4");
  EXPECT_EQ(Util::GetDisasterSkillIconFileName(2, 3), "mission_skill_icon_status_down");
  EXPECT_EQ(Util::GetDisasterSkillIconFileName(2, 8), "mission_skill_icon_status_up");
  EXPECT_EQ(Util::GetMemberSkillIconFileName(1), "mission_skill_icon_attack");
  EXPECT_EQ(Util::GetMemberSkillIconFileName(3, 2), "mission_skill_icon_prob_down");
  EXPECT_THAT(log, IsEmpty());
  EXPECT_EQ(Util::GetMemberSkillIconFileName(2, 4), "");
  EXPECT_THAT(log, ElementsAre("no skill icon for type 2 with target 4"));
}

// ---- counting up

class CountUpTest : public WorldTest {
 protected:
  void Count(int from, int by, float seconds) { StartGlobalTask(CountUp(from, by, seconds)); }
  Task<> CountUp(int from, int by, float seconds) {
    auto count = RichTextLabelExtension::CountUpRoll(label, from, by, seconds, true, "+");
    wasCancelled = co_await std::move(count).With(cancel.Token());
  }

  Text& label = Object::Create("Label").Add<Text>();
  CancelSource cancel;
  std::optional<bool> wasCancelled;
};

TEST_F(CountUpTest, ShowsEachStepAndTheLastNumber) {
  Step(0.25);
  Count(1000, 10, 1);
  std::vector<std::string> shown{label.GetText()};
  for (; !wasCancelled; Step(0.25)) shown.push_back(label.GetText());
  EXPECT_THAT(shown, ElementsAre("+1,002", "+1,002", "+1,005", "+1,008", "+1,010"));
  EXPECT_FALSE(*wasCancelled);
}

TEST_F(CountUpTest, EndsAtOnceWhenCancelled) {
  Step(0.25);
  Count(10, -8, 1);
  EXPECT_EQ(label.GetText(), "+8");
  cancel.Cancel();
  EXPECT_EQ(label.GetText(), "+2");
  EXPECT_EQ(wasCancelled, true);
}

TEST_F(CountUpTest, WithoutTimeNothingIsShown) {
  Count(1, 2, 0);
  EXPECT_EQ(label.GetText(), "");
  EXPECT_EQ(wasCancelled, false);
}

// ---- sequences

TEST(CollectionsTest, GoByTheKeyOfTheirElements) {
  using namespace EnumerableExtension;
  const auto letter = [](const std::string& element) { return element[0]; };
  const std::vector<std::string> all{"A1", "B1", "A2", "C1"}, none;
  EXPECT_THAT(Distinct(all, letter), ElementsAre("A1", "B1", "C1"));
  EXPECT_THAT(Except(all, {"B2"}, letter), ElementsAre("A1", "C1"));
  EXPECT_THROW(Distinct(none, letter), std::invalid_argument);

  std::string indexed;
  for (const auto& [element, index] : WithIndex(all)) indexed += element + std::to_string(index);
  EXPECT_EQ(indexed, "A10B11A22C13");
}

TEST(CollectionsTest, DictionariesAsTwoLists) {
  IntIntDictionary two{{1, 2, 1}, {10, 5, 20}};
  const OrderedMap<int, int> one{{1, 20}, {2, 5}};
  EXPECT_EQ(two.ToDictionary(), one);
  two.FromDictionary(one);
  EXPECT_THAT(two.keys, ElementsAre(1, 2));
  EXPECT_THAT(two.values, ElementsAre(20, 5));
  two.values.pop_back();
  EXPECT_THROW(two.ToDictionary(), std::out_of_range);
}

}  // namespace
