/*
 * Checks that letters appear by the time that has passed and not by the number of frames.
 */
#include "framework/typing.h"

#include "engine/text/text.h"
#include "tests/engine/world_test.h"

namespace {

class TypingTest : public WorldTest {
 protected:
  Work Type(std::string text) {
    label.SetText(std::move(text));
    return StartGlobalTask(TypeLetters(label, [this] { return speed; }));
  }

  Text& label = Object::Create("Label").Add<Text>();
  // Seconds for each letter, asked for again while a line is being typed; 0 shows the whole line.
  float speed = 0.01f;
};

TEST_F(TypingTest, ALineTakesItsTimeHoweverLongFramesAre) {
  for (const int framesASecond : {240, 60, 30, 10}) {
    const Work typing = Type(std::string(100, 'a'));
    EXPECT_EQ(label.VisibleLetters(), 1);
    // Half a second at 0.01 s a letter adds 50 to the first one, hence 51, even at 10 frames a
    // second, where each frame has to add ten. Once the line is complete the count is -1.
    Step(1. / framesASecond, framesASecond / 2);
    EXPECT_NEAR(label.VisibleLetters(), 51, 1) << framesASecond;
    Step(1. / framesASecond, framesASecond / 2 + 1);
    EXPECT_FALSE(typing.IsRunning()) << framesASecond;
    EXPECT_EQ(label.VisibleLetters(), -1);
  }
}

TEST_F(TypingTest, TheSpeedMayChangeAndNoneShowsTheRestAtOnce) {
  speed = 10;
  const Work typing = Type("<color=red>abc</color>def");
  Step(0.1, 3);
  EXPECT_EQ(label.VisibleLetters(), 1);
  speed = 0.1f;
  // The 0.3 s spent at 10 s a letter bring next to nothing. Only the time from here on counts at
  // the new speed, about three letters.
  Step(0.1, 3);
  EXPECT_NEAR(label.VisibleLetters(), 3, 1);
  speed = 0;
  Step();
  EXPECT_EQ(label.VisibleLetters(), -1);
  EXPECT_FALSE(typing.IsRunning());
  EXPECT_FALSE(Type("abc").IsRunning()) << "not even a frame";
}

}  // namespace
