/*
 * Takes a dropdown from the tap that opens it to the closed list and checks the order in which it
 * reports. A subclass hooks into creating the blocker and the items and into destroying the list,
 * and writes words into one shared record, to which the change listener adds the index; the tests
 * compare that record as a whole.
 */
#include "engine/widgets/dropdown.h"

#include "engine/text/text.h"
#include "engine/widgets/toggle.h"
#include "tests/engine/input/touch_test.h"

namespace {

using testing::ElementsAre;

// Outside the fixture because Reporting writes to it, too; as it outlives a test, the fixture's
// constructor clears it.
std::vector<std::string> steps;

struct Reporting : Dropdown {
  void OnPointerClick(PointerEvent& event) override {
    Dropdown::OnPointerClick(event);
    steps.push_back("tap");
  }
  Object& CreateBlocker(Object& canvas) override {
    Object& blocker = Dropdown::CreateBlocker(canvas);
    // Made smaller than the 720x1280 canvas, so that a test can also tap beside the blocker.
    blocker.SetAnchors({});
    blocker.SetSize({720, 1000});
    return blocker;
  }
  void DestroyList(Object& opened) override {
    Dropdown::DestroyList(opened);
    steps.push_back("closed");
  }
  Toggle& CreateItem(const Toggle& original, Object& content) override {
    Toggle& item = Dropdown::CreateItem(original, content);
    item.changed.Add([](bool) { steps.push_back("pick"); });
    return item;
  }
};

class DropdownTest : public TouchTest {
 protected:
  DropdownTest() {
    steps.clear();
    dropdown.caption = AddPlate("caption", &dropdown.object, {}, {200, 40}).Add<Text>();
    dropdown.list = AddPlate("list", &dropdown.object, {0, -20}, {200, 400});
    dropdown.list->SetPivot({0.5f, 1});
    Object& content = Object::Create("content", &*dropdown.list);
    content.SetAnchors({{0, 1}, {1, 1}});
    content.SetPivot({0.5f, 1});
    Object& item = AddPlate("item", &content, {}, {200, 50});
    dropdown.item = item.Add<Toggle>();
    Object::Create("label", &item).Add<Text>();
    dropdown.SetOptions({"春", "夏", "秋"});
    dropdown.changed.Add([](int index) { steps.push_back("changed " + std::to_string(index)); });
    Step();
  }
  Object& ItemNamed(std::string_view text) {
    // The caption shows the chosen option's text, too, but its parent is the dropdown and not an
    // item.
    for (Text* label : canvas.GetAllInChildren<Text>(false))
      if (label->GetText() == text && label != dropdown.caption.Get()) return *label->object.Parent();
    throw std::runtime_error("no such item is shown");
  }

  Dropdown& dropdown = AddPlate("dropdown", nullptr, {0, 100}, {200, 40}).Add<Reporting>();
};

TEST_F(DropdownTest, APickClosesTheListAndTellsTheIndex) {
  EXPECT_EQ(dropdown.caption->GetText(), "春");
  Tap(dropdown.object);
  EXPECT_THAT(steps, ElementsAre("tap"));
  EXPECT_TRUE(ItemNamed("春").Get<Toggle>()->IsChecked());
  Tap(ItemNamed("秋"));
  EXPECT_THAT(steps, ElementsAre("tap", "pick", "changed 2", "closed"));
  EXPECT_EQ(dropdown.caption->GetText(), "秋");
  EXPECT_FALSE(dropdown.IsOpen());
  steps.clear();
  Tap(dropdown.object);
  Tap(ItemNamed("秋"));
  // The value stays 2, so the pick closes the list without a "changed".
  EXPECT_THAT(steps, ElementsAre("tap", "pick", "closed"));
}

TEST_F(DropdownTest, ATapOnTheBlockerClosesIt) {
  Tap(dropdown.object);
  const Object& first = ItemNamed("春");
  EXPECT_EQ(first.Parent()->Size(), (Vec2{200, 150}));
  // In canvas units, at 128 to a world unit: the dropdown's middle is at 100, its lower edge 20
  // further down, and the middle of a 50 high row 25 below that, which makes 55.
  EXPECT_FLOAT_EQ(first.WorldPosition().y * 128, 100 - 20 - 25);  // where the list template stands
  Pointer::Press({360, 1260});                                    // above the smaller blocker
  Step();
  Release();
  EXPECT_TRUE(dropdown.IsOpen());
  Pointer::Press({100, 700});
  Step();
  Release();
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_THAT(steps, ElementsAre("tap", "closed"));
}

TEST_F(DropdownTest, StaysInsideItsOptions) {
  dropdown.SetValue(2);
  dropdown.SetOptions({"朝", "夜"});
  // Index 2 went with the third option, so the last one left takes over, without telling.
  EXPECT_EQ(dropdown.Value(), 1);
  EXPECT_EQ(dropdown.caption->GetText(), "夜");
  dropdown.SetQuietly(0);
  dropdown.SetOptions({});
  EXPECT_EQ(dropdown.caption->GetText(), "");
  EXPECT_THAT(steps, ElementsAre("changed 2"));
}

}  // namespace
