/*
 * Checks toggles, sliders and buttons through simulated touches, with listeners that write down
 * what they are told. A change by tap or setter is told, a quiet one is not, and setting what is
 * already set stays silent. The slider's sums rest on a track of 400 units standing for the values
 * 0 to 100, so 4 units are one step.
 */
#include "engine/widgets/button.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"
#include "tests/engine/input/touch_test.h"

namespace {

using testing::ElementsAre;

class ControlsTest : public TouchTest {};

TEST_F(ControlsTest, AGroupHasOneCheckedToggle) {
  Object& row = Object::Create("row", &canvas);
  auto& group = row.Add<ToggleGroup>();
  std::vector<std::string> told;
  std::vector<Toggle*> toggles;
  for (int i = 0; i < 3; ++i) {
    Object& box = AddPlate("box", &row, {100.f * float(i), 0}, {80, 80});
    toggles.push_back(&box.Add<Toggle>());
    toggles[i]->mark = AddPlate("mark", &box, {}, {40, 40});
    toggles[i]->changed.Add(
        Unowned{[&told, i](bool on) { told.push_back(std::to_string(i) + (on ? " on" : " off")); }});
  }
  Step();
  EXPECT_FALSE(toggles[0]->mark->IsActive());
  Tap(toggles[0]->object);
  Tap(toggles[1]->object);
  // The checked toggle of this group can't be tapped off, so nothing is told.
  Tap(toggles[1]->object);
  EXPECT_EQ(group.Checked(), toggles[1]);
  EXPECT_TRUE(toggles[1]->mark->IsActive());
  toggles[2]->SetQuietly(true);
  EXPECT_EQ(group.Checked(), toggles[2]);
  toggles[2]->SetChecked(true);
  // The old toggle reports before the new one; the quiet switch to the third and the repeat after
  // it add nothing.
  EXPECT_THAT(told, ElementsAre("0 on", "0 off", "1 on"));
}

TEST_F(ControlsTest, ASliderTellsWhenItsValueChanges) {
  Object& track = AddPlate("track", nullptr, {}, {400, 20});
  auto& slider = track.Add<Slider>();
  slider.handle = AddPlate("handle", &track, {}, {40, 40});
  slider.fill = AddPlate("fill", &track, {}, {0, 20});
  slider.fill->Get<Visual>()->SetTakesTaps(false);
  std::vector<float> told;
  slider.changed.Add(Unowned{[&](float value) { told.push_back(value); }});
  slider.SetQuietly(50);
  slider.SetMax(100);
  slider.SetWhole(true);
  EXPECT_EQ(slider.handle->LocalPosition().x, 0);
  EXPECT_EQ(slider.fill->Size(), (Vec2{200, 20}));
  slider.SetValue(50.2f);
  slider.SetValue(130);
  // 50.2 is rounded to the 50 it already has and tells nothing; 130 is cut to 100.
  EXPECT_THAT(told, ElementsAre(100));
  Pointer::Press(Pointer::ScreenPoint(track) + Vec2{-100, 0});
  Step();
  EXPECT_EQ(slider.Value(), 25);
  Drag({4, 0});  // without a threshold
  EXPECT_EQ(slider.Value(), 26);
  Release();
  Pointer::Press(Pointer::ScreenPoint(*slider.handle) + Vec2{15, 0});  // held at its side, it doesn't jump
  Step();
  Drag({40, 0});
  // 40 units are 10 steps on top of 26. Had the handle jumped to the finger, the 15 units off its
  // middle would have counted, too.
  EXPECT_EQ(slider.Value(), 36);
}

TEST_F(ControlsTest, ALockedGroupKeepsControlsStill) {
  auto& lock = canvas.Add<CanvasGroup>();
  lock.SetInteractable(false);
  Object& box = AddPlate("box", nullptr, {}, {80, 80});
  int clicks = 0;
  box.Add<Button>().click.Add(Unowned{[&] { ++clicks; }});
  auto& toggle = box.Add<Toggle>();
  Tap(box);
  EXPECT_EQ(clicks, 0);
  EXPECT_FALSE(toggle.IsChecked());
  lock.SetInteractable(true);
  Tap(box);
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(toggle.IsChecked());
}

}  // namespace
