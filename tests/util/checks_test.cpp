// What players type, and what developers are told.
#include "data/master/get_struct.h"
#include "framework/windows/error_window.h"
#include "resources/debug_error_util.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/word_checker.h"
#include "tests/util/player_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Both managers are created before any test body runs, because the checks report through a dialog
// as well as the log.
class ChecksTest : public PlayerTest {
 protected:
  ChecksTest() {
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ErrorManager>();
    managers.Add<Manager::ResourceManager>();
  }
  // Null when no dialog is open. PlayersDoNot counts on that, while PressOk dereferences the
  // result and so needs an open dialog.
  static ErrorWindow* Dialog() { return World::Current().Overlay().GetInChildren<ErrorWindow>(); }
  // The answer is looked at only after the steps that follow the press, so a callback that comes
  // some frames later still counts.
  void PressOk() {
    Step();
    Dialog()->Button1();
    Step(0.1, 10);
  }
};

// "運営?" holds both a forbidden letter and a forbidden word, yet the letter's objection is
// expected: with both faults, the letter is what the player is told last.
TEST_F(ChecksTest, RefusesWhatPlayersMayNotWrite) {
  using enum WordChecker::TextType;
  constexpr const char *letter = "入力できない文字", *word = "適切でない言葉", *fine = "";
  // Only the first row spells out std::tuple; the bare braces below take their type from it.
  for (const auto& [text, type, objection] : {std::tuple("ミナ", NickName, fine),
                                              {"灯台の娘", LastName, fine},
                                              {"a'b*+<>=^|~", Hitokoto, fine},
                                              {"灯台，娘　！？", Hitokoto, fine},
                                              {"a b", NickName, letter},
                                              {"a,b", NickName, letter},
                                              {"a\\b", Password, letter},
                                              {"運営?", NickName, letter},
                                              {"私は運営です", NickName, word},
                                              {"GameMaster1", NickName, word},
                                              {"", FirstName, "姓名を"},
                                              {"", Password, "パスワードを"},
                                              {"", WordChecker::TextType(9), "空欄が"}}) {
    // Without this a row that logs nothing would be judged by the message of the row before.
    log.clear();
    // The third column serves twice: a text counts as refused exactly when its objection has a
    // first character, and that objection must then appear in the last log entry.
    EXPECT_EQ(WordChecker::CheckAlertWords(text, type), *objection != 0) << text;
    EXPECT_THAT(log.empty() ? "" : log.back(), HasSubstr(objection)) << text;
  }
}

TEST_F(ChecksTest, TheAnswerToARefusalIsTold) {
  bool isAnswered = false;
  // The callback writes to a local of this test, so it has to run before the test returns; PressOk
  // sees to that.
  WordChecker::CheckAlertWords("", WordChecker::TextType::PartyName, Unowned{[&] { isAnswered = true; }});
  PressOk();
  EXPECT_TRUE(isAnswered);
}

// ---- faults of the data

enum class Kind { none, blue };
// Found through the type of its argument, whose value is ignored. The array is static, so the span
// stays valid after the return. It supplies the "blue" that GetStruct's message shows.
std::span<const EnumName<Kind>> NamesOf(Kind) {
  static constexpr EnumName<Kind> names[] = {{"blue", Kind::blue}};
  return names;
}
struct Steamer {
  int funnels = 0;
};

TEST_F(ChecksTest, DevelopersSeeFaultsOfTheData) {
  AllowError("Error:00199 no steamer");
  AllowError("Error:01981");
  bool isAnswered = false;
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::MasterData, "no steamer",
                                  Unowned{[&] { isAnswered = true; }});
  // The entry holds the number, the caller's message and the name of the error number, each with
  // its own line break.
  EXPECT_EQ(log.front(), "Error:00199 no steamer\nMasterData\n\n");
  PressOk();
  EXPECT_TRUE(isAnswered);

  // Emptied so that log.front() below is the message of GetStruct and not that of the window.
  log.clear();
  const OrderedMap<Kind, Steamer> steamers;
  // The map is empty, so both calls miss and hand back a default Steamer with 0 funnels. The third
  // argument only decides whether the miss is logged.
  EXPECT_EQ(DebugErrorUtil::GetStruct(steamers, Kind::blue, true).funnels, 0);
  EXPECT_THAT(log, IsEmpty());
  EXPECT_EQ(DebugErrorUtil::GetStruct(steamers, Kind::blue).funnels, 0);
  EXPECT_THAT(log.front(), HasSubstr("Kind : blue, in : "));
}

TEST_F(ChecksTest, PlayersDoNot) {
  AllowError("Error:00000");
  Util::InitializeUtilFlag(Util::ServerEnvironment::Product);
  // Switched on after the server is chosen, so that this choice cannot leave the log off when the
  // entry is checked.
  Log::SetOn(true);
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber{0}, "no steamer");
  // On the product server the number remains, but "no steamer" is left out and its place before
  // the line break is empty. No dialog opens either.
  EXPECT_THAT(log, ElementsAre("Error:00000 \n\n\n"));
  EXPECT_EQ(Dialog(), nullptr);
}

}  // namespace
