/*
 * Plays short talks on a MiniConversationPresenter and checks which messages appear, how it closes
 * and what it reports to the server. Open puts the screen on a canvas of its own, Shown reads its
 * message list, and finished counts its calls back. A script must be in place before Open, either
 * written by the test or taken from the sample content. The tests of closing wait until screen is
 * empty, and only then look at finished and the requests.
 */
#include "engine/widgets/canvas.h"
#include "framework/controls/z8_button.h"
#include "story/talk/message_list.h"
#include "story/talk/mini_conversation_presenter.h"
#include "tests/engine/picture.h"
#include "tests/story/story_test.h"
#include "tools/walk/review.h"

using namespace story;
using testing::ElementsAre;

namespace {

class TalkTest : public StoryTest {
 protected:
  void Open(bool isTutorial, const std::string& script = "talk") {
    // Set before the screen exists, since Open doesn't hand it the script's name.
    Store().story_to_read = {
        .story_type = Manager::StoryType::MiniConversation, .story_id = 7, .script_name = script, .is_voice = true};
    Object& canvas = Object::Create("Host");
    canvas.Add<Canvas>();
    screen = Instantiate<MiniConversationPresenter>(&canvas);
    // The callback and the flag have to be there before Initialize starts the talk. In the tests
    // below a tutorial talk sends no report at its end, another talk sends one.
    screen->InjectDataPack({Unowned{[this] { ++finished; }}, isTutorial});
    screen->Initialize();
  }

  std::vector<std::string> Shown() const {
    std::vector<std::string> lines;
    for (const MessagePointer& message : screen->object.GetInChildren<MiniConversationMessageContentLoop>()->InfoList())
      lines.push_back(message->IsDisplayed() ? message->Serif : "…");
    return lines;
  }

  // Becomes empty once the presenter is destroyed, which is how the tests notice the end.
  Ref<MiniConversationPresenter> screen;
  int finished = 0;
};

TEST_F(TalkTest, ASkipInMidMessageShowsEachLineOnceUpToTheNextTouch) {
  // The short wait lets two messages come, and the wait of 20 then holds the talk, so the skip
  // falls into the middle of it.
  Write("talk", R"([Chat.Show ミオリ 1 chat=一] [wait 0.1] [Chat.Show テオ テオ chat=二] [wait 20]
[Chat.Show テオ 2 chat=三] [sound story_horn_se] [touch] [wait 20] [Chat.Show テオ 2 chat=四])",
        "talk");
  Open(true);
  Await("two messages", [&] { return Shown().size() == 2; });
  // Raised on the button itself, with no frame in between, so the next line sees what the skip did
  // at once.
  screen->object.Find("Frame/Skip")->Get<Z8Button>()->OnClick.Raise();
  // The skip runs over the wait and the sound and halts at the touch, so the fourth message must
  // still be missing. The second skip brings it.
  EXPECT_THAT(Shown(), ElementsAre("一", "二", "三"));
  Tap("Frame/Skip");
  EXPECT_THAT(Shown(), ElementsAre("一", "二", "三", "四"));
  Tap("Frame/Close");
  Await("the end", [&] { return !screen; });
  EXPECT_EQ(finished, 1);
  EXPECT_EQ(Requests("game/scenarioRead"), 0);
}

TEST_F(TalkTest, MessagesThatComeTogetherAllAppear) {
  AllowError("talk_");  // nobody has spoken these lines
  std::string lines;
  // No wait stands between these twelve, so they arrive together. With the four speeches below
  // they make the 16 expected messages.
  for (int i = 0; i < 12; ++i) lines += "[Chat.Show テオ 2 chat=あ]\n";
  Write("talk", lines + R"([touch]
miori: {name}さん、今日の目標を/いっしょに確かめましょう。
me: うん。
teo: まずは朝ごはんだな！/それから二回目の朝ごはん！/目標は、そのあとでいいだろ？
ketra: よくありませんわ。)",
        "talk");
  Open(true);
  player.See({"Frame/Close"});
  EXPECT_THAT(Shown(), testing::AllOf(testing::SizeIs(16), testing::Not(testing::Contains("…"))));
  Render(world, 720, 1280, "story_talk");
}

TEST_F(TalkTest, ASampleTalkFitsATallScreen) {
  Render(world, 720, 1559);
  Open(true, "minitalk_tutorial_goal_1");
  See("三つは届きます");
  // Lets the last balloon come to rest before the picture is drawn and reviewed.
  player.Wait(0.6);
  Render(world, 720, 1559);
  // Only findings that name a balloon fail the test; others on the screen are left aside.
  EXPECT_THAT(Walks::ReviewScreen({}), testing::Not(testing::Contains(testing::HasSubstr("Balloon"))));
}

TEST_F(TalkTest, ARefusedReportStillClosesOnce) {
  Write("talk", "miori: あ\n[wait 20]", "talk");
  servers.Game().AnswerBadly({.path = "game/scenarioRead", .status = 10001});
  AllowError("");
  Open(false);
  See("あ");
  const Z8Button& back = *screen->object.Find("Frame/Back")->Get<Z8Button>();
  // Raised twice in a row, with the first report still unanswered. The second must neither send
  // another report nor call back again, and the refusal must not keep the screen open.
  back.OnClick.Raise();
  back.OnClick.Raise();
  Await("the end", [&] { return !screen; });
  EXPECT_EQ(finished, 1);
  EXPECT_EQ(Requests("game/scenarioRead"), 1);
}

}  // namespace
