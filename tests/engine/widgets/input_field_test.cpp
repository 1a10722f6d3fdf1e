/*
 * Feeds letters, keys, compositions and taps to an input field and checks its text, its label and
 * what it tells. Input waits in Keyboard and Pointer until the world steps or pauses, so the
 * helpers step once after it. `told` holds changed texts and, marked with "end ", the ends of
 * editing, so one list shows their order.
 */
#include "engine/widgets/input_field.h"

#include "engine/text/text.h"
#include "tests/engine/input/touch_test.h"

namespace {

using testing::ElementsAre;

class InputFieldTest : public TouchTest {
 protected:
  InputFieldTest() {
    // The label has no width and starts at the field's left edge, half of 300 from the middle;
    // -150 is where it rests unscrolled.
    field.label = AddPlate("label", &field.object, {-150, 0}, {0, 40}).Add<Text>();
    field.label->SetAlign(Align::Left);
    field.placeholder = Object::Create("placeholder", &field.object);
    field.changed.Add(Unowned{[this](const std::string& text) { told.push_back(text); }});
    field.editingEnded.Add(Unowned{[this](const std::string& text) { told.push_back("end " + text); }});
    Step();
  }
  void TearDown() override { field.editingEnded.Clear(); }  // the world's end ends editing, too: after `told` is gone
  void Type(std::string text) {
    Keyboard::Type(std::move(text));
    Step();
  }
  void Hit(std::initializer_list<Key> keys) {
    for (Key key : keys) Keyboard::Press(key);
    Step();
  }

  InputField& field = AddPlate("field", nullptr, {}, {300, 60}).Add<InputField>();
  std::vector<std::string> told;
};

TEST_F(InputFieldTest, TakesTextWhileItIsSelected) {
  Type("x");
  EXPECT_EQ(field.GetText(), "");
  Tap(field.object);
  Type("船長𠮟る");
  // Left steps before る, Backspace erases 𠮟 whole although it takes two 16-bit units, Home goes to
  // the start and Delete takes 船.
  Hit({Key::Left, Key::Backspace, Key::Home, Key::Delete});
  EXPECT_EQ(field.label->GetText(), "長る");
  EXPECT_FALSE(field.placeholder->IsActive());
  Hit({Key::Backspace, Key::End, Key::Right, Key::Delete, Key::Enter});
  EXPECT_THAT(told, ElementsAre("船長𠮟る", "船長る", "長る", "end 長る"));
  field.SetText("");
  EXPECT_TRUE(field.placeholder->IsActive());
  EXPECT_EQ(told.back(), "");
}

TEST_F(InputFieldTest, WhatIsMarkedIsReplacedOrErased) {
  struct Case {
    std::function<void()> act;
    const char* left;
  };
  // The first letter replaces all that is marked, the next is added behind it; Left and Right drop
  // the mark and put the caret at its start or end.
  const Case cases[] = {{[&] { Type("x"); }, "x"},
                        {[&] { Type("1"), Type("2"); }, "12"},
                        {[&] { Hit({Key::Backspace}); }, ""},
                        {[&] { Hit({Key::Delete}); }, ""},
                        {[&] { Hit({Key::Left}), Type("x"); }, "x港の灯"},
                        {[&] { Hit({Key::Right}), Type("x"); }, "港の灯x"},
                        {[&] { Keyboard::Compose("そ"), Type("空"); }, "空"}};
  field.limit = 4;
  field.Select();
  for (const Case& one : cases) {
    field.SetText("港の灯");
    Hit({Key::SelectAll});
    one.act();
    EXPECT_EQ(field.GetText(), one.left);
  }
}

TEST_F(InputFieldTest, WhatIsComposedCountsOnceItIsLeft) {
  Tap(field.object);
  Type("あ");
  Keyboard::Compose("けん");
  Step();
  EXPECT_EQ(field.label->GetText(), "あけん");
  EXPECT_EQ(field.GetText(), "あ");
  Tap(AddPlate("elsewhere", nullptr, {0, 300}, {50, 50}));
  // Leaving the field turns the composition into text first, so the change is told before the end.
  EXPECT_THAT(told, ElementsAre("あ", "あけん", "end あけん"));
  Type("late");
  EXPECT_EQ(field.GetText(), "あけん");

  Tap(field.object);
  Keyboard::Type("を");
  Keyboard::PressBack();
  Step();
  EXPECT_TRUE(Keyboard::BackWentDown());
  EXPECT_EQ(told.back(), "end あけんを") << "what the key closes may save it now";

  Tap(field.object);
  Keyboard::Type("も");
  // No Step comes between: the pause itself takes in the waiting letter and ends editing.
  world.Pause(true);
  EXPECT_EQ(told.back(), "end あけんをも") << "the app may not come back";
}

TEST_F(InputFieldTest, ALetterGoesWhereThePlayerWasWhenItWasTypedHoweverLongAFrameIs) {
  auto& second = AddPlate("second", nullptr, {0, 200}, {300, 60}).Add<InputField>();
  const auto tap = [](const Object& object) {
    Pointer::Press(Pointer::ScreenPoint(object));
    Pointer::Release();
  };
  Keyboard::Type("1");
  tap(field.object);
  Keyboard::Type("2");
  tap(second.object);
  Keyboard::Type("3");
  tap(AddPlate("elsewhere", nullptr, {0, 400}, {50, 50}));
  Keyboard::Type("4");
  // Letters and taps were all waiting before the first frame, so their order decides: 1 came
  // before a field was selected, 4 after the last was left.
  for (int frame = 0; frame < 6; ++frame) Step();
  EXPECT_EQ(field.GetText(), "2");
  EXPECT_EQ(second.GetText(), "3");
}

TEST_F(InputFieldTest, KeepsToItsLimitAndContent) {
  struct Case {
    InputContent content;
    const char *typed, *kept, *shown;
  };
  // Against the limit of 4, a and the first 𠮟 make 3 units; the second would make 5 and is
  // dropped, while b still fits. A minus counts only in front, a second point is dropped, and
  // full-width letters become plain ones for Alphanumeric but not for Any.
  const Case cases[] = {
      {InputContent::Any, "a𠮟𠮟b", "a𠮟b", "a𠮟b"},  // four 16-bit units
      {InputContent::Integer, "1-2.a3", "123", "123"},  {InputContent::Integer, "-12", "-12", "-12"},
      {InputContent::Decimal, "1.5.2", "1.52", "1.52"}, {InputContent::Alphanumeric, "aあB_9", "aB9", "aB9"},
      {InputContent::Password, "p<b>", "p<b>", "●●●●"}, {InputContent::Alphanumeric, "Ａｚ－０９", "Az09", "Az09"},
      {InputContent::Any, "Ａ１", "Ａ１", "Ａ１"},
  };
  field.limit = 4;
  for (const Case& one : cases) {
    field.content = one.content;
    field.SetText("");
    field.Select();
    Type(one.typed);
    EXPECT_EQ(field.GetText(), one.kept);
    EXPECT_EQ(field.label->GetText(), one.shown);
  }
  field.SetText("12345");
  EXPECT_EQ(field.GetText(), "1234");
}

TEST_F(InputFieldTest, ASecondTouchPlacesTheCaretAndALongTextMovesWithIt) {
  field.SetText("0123456789");
  Tap(field.object);
  Pointer::Press(Pointer::ScreenPoint(field.object) + Vec2{-148, 0});
  Step();
  Release();
  Type("x");
  EXPECT_EQ(field.GetText(), "x0123456789");
  EXPECT_EQ(field.label->object.AnchoredPosition().x, -150);
  field.SetText(std::string(25, 'w'));
  EXPECT_EQ(field.label->Glyphs()[0].area.height, field.label->FontSize());
  field.SetText(std::string(60, 'w'));
  // The label slides left to keep the end of the text in view, here by more than the field's width
  // of 300.
  EXPECT_LT(field.label->object.AnchoredPosition().x, -450);
  Hit({Key::Home});
  EXPECT_EQ(field.label->object.AnchoredPosition().x, -150);
}

}  // namespace
