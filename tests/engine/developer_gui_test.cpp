/*
 * Runs ImGui windows inside a world and checks that they take taps and text, stay within their
 * frame and vanish with their owner. The window code runs during Step and notes where its items
 * lie, so a frame has to pass before Tap can aim at them.
 */
#include "engine/developer/developer_gui.h"

#include <imgui/imgui.h>

#include "engine/input/hits.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "tests/engine/picture.h"

namespace {

class DeveloperGuiTest : public WorldTest {
 protected:
  struct Tool : Component {};

  static Vec2 MiddleOfItem() {
    const ImVec2 from = ImGui::GetItemRectMin(), to = ImGui::GetItemRectMax();
    // ImGui counts y from the top, the pointer from the bottom of a picture 1280 high.
    return {(from.x + to.x) / 2, 1280 - (from.y + to.y) / 2};
  }
  void Tap(Vec2 point) {
    Pointer::Press(point);
    Pointer::Release();
    Step(0.1, 3);
  }

  Tool& tool = Object::Create("Tool").Add<Tool>();
};

TEST_F(DeveloperGuiTest, AWindowTakesTapsAndTextWhileItsOwnerIsShown) {
  Vec2 button, field;
  int presses = 0;
  char name[32] = "";
  DeveloperGui::Add(tool, [&] {
    ImGui::SetNextWindowPos({60, 200});
    ImGui::SetNextWindowSize({600, 320});
    ImGui::Begin("おすすめ育成スポット");
    presses += ImGui::Button("抽選する");
    // ImGui's item rectangle is that of the last item, so this has to follow the button directly.
    button = MiddleOfItem();
    ImGui::InputText("名前", name, sizeof name);
    field = MiddleOfItem();
    for (int i = 0; i < 9; ++i) ImGui::Text("スポット %d  重み %d  行の終わりは窓のふちで切れます", i, i * 7);
    ImGui::End();
  });
  Step(0.1, 2);
  Tap(button);
  Tap(field);
  Keyboard::Type("ミオリン");
  Step();
  Keyboard::Press(Key::Backspace);
  Step(0.1, 2);
  EXPECT_EQ(presses, 1);
  // Backspace takes off a whole character, which is three bytes in UTF-8.
  EXPECT_STREQ(name, "ミオリ");
  EXPECT_EQ(TopmostAt({360, 100}), nullptr) << "the game gets all other taps";
  const Bitmap picture = Render(world);
  EXPECT_NE(picture.Get(70, 900), picture.Get(10, 10));
  // The window spans 1280 - 200 - 320 = 760 to 1080 from the bottom, so row 745 lies just below
  // it.
  for (int x = 0; x < 720; ++x) ASSERT_EQ(picture.Get(x, 745), picture.Get(10, 10)) << "rows end with their window";

  tool.object.SetActive(false);
  Step();
  EXPECT_EQ(TopmostAt(button), nullptr);
}

TEST_F(DeveloperGuiTest, AnExceptionInsideAWindowIsOnlyLogged) {
  AllowError("no such spot");
  DeveloperGui::Add(tool, [] {
    ImGui::Begin("Broken");
    throw std::runtime_error("no such spot");
  });
  Step(0.1, 2);
  // The throw skips ImGui::End, yet the next frame runs the window again: one entry for each of
  // the two frames.
  EXPECT_THAT(log, testing::SizeIs(2));
}

}  // namespace
