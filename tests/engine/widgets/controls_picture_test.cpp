/*
 * Builds a window of controls from a template text, works them by taps, keys and setters, and
 * renders the outcome as pictures. Apart from the empty log, the checked tab and the open
 * dropdown, nothing is asserted here; the rest has to be seen in the pictures.
 */
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"

namespace {

constexpr const char* window = R"(
template Controls
  Back image @fill colour=#f4ead2
  Toggles group @t 0,-40 640x80
    + HorizontalLayout spacing=40 align=left
    On   toggle
    Off  toggle
    Box  check "音を出す"
  Tabs group @t 0,-140 640x72
    + HorizontalLayout spacing=8
    + ToggleGroup
    One   tab "季節"
    Two   tab "道具"
    Three tab "記録"
  Volume slider @t 0,-260 600x40
  Name input "名前を入れてください" @tl 60,-330 600x64
  Season dropdown @tl 60,-420
  List scroll @b 0,40 600x560
    Content
      Row*12 image window_s 560x100
        Label text.m "行" @fill -60x0
)";

class ControlsPictureTest : public TouchTest {};

TEST_F(ControlsPictureTest, StylesMakeWorkingControls) {
  // Has to exist before the next line looks up "Controls" by its name, and stays in scope while
  // the controls are used.
  const TemplateFile file("controls.ui", window);
  Object& controls = Instantiate(TemplateNamed("Controls"), &canvas);
  EXPECT_THAT(log, testing::IsEmpty());
  Step();
  Tap(*controls.Find("Toggles/On"));
  Tap(*controls.Find("Toggles/Box"));
  Tap(*controls.Find("Tabs/Two"));
  EXPECT_EQ(controls.Find("Tabs")->Get<ToggleGroup>()->Checked()->object.Name(), "Two");
  controls.GetInChildren<Slider>()->SetValue(0.4f);
  Tap(*controls.Find("Name"));
  Keyboard::Type("はる");
  // Left open behind the typed text: no later key or tap ends the composition before the first
  // pictures are rendered.
  Keyboard::Compose("かぜ");
  Render(world);
  Render(world, 720, 1559, "controls_tall");
  auto& season = *controls.GetInChildren<Dropdown>();
  season.SetOptions({"春", "夏", "秋", "冬"});
  Tap(season.object);
  EXPECT_TRUE(season.IsOpen());
  controls.Find("List")->Get<ScrollView>()->SetVerticalPosition(0.5f);
  Render(world, 720, 1559, "controls_tall");
}

}  // namespace
