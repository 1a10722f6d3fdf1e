/*
 * Tests two tools for window templates: one writes a first template for a component class, the
 * other draws a template for inspection. The first test relies on what CodeWindow describes about
 * itself, the second on a template written out here. A TemplateFile is never handed to the tools,
 * which look templates up by themselves, so it has to stay alive while they run.
 */
#include <fmt/format.h>

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/check.h"
#include "engine/templates/template_file.h"
#include "engine/text/text.h"
#include "engine/widgets/button.h"
#include "engine/widgets/canvas_group.h"
#include "tests/engine/picture.h"
#include "tests/engine/world_test.h"
#include "tools/templates/preview.h"
#include "tools/templates/skeleton.h"

namespace Shown {

using testing::IsEmpty;

struct Prize {
  Ref<Image> icon;
  Ref<Text> _nameText;
  static void Describe(Description& d) { d.Members<&Prize::icon, &Prize::_nameText>(); }
};

// Mixes the kinds of members a skeleton has to cope with: single references, a fixed array, a
// list, a nested struct, a plain number, and methods with and without a parameter.
struct CodeWindow : Component {
  Ref<Text> codeText;
  std::array<Ref<Button>, 2> buttons;
  std::vector<Ref<Object>> stars;
  Ref<CanvasGroup> group;
  Prize prize;
  float seconds = 0;
  void Close() {}
  void Choose(int) {}
  void Lift(Ref<Object>) {}
  static void Describe(Description& d) {
    using T = CodeWindow;
    d.Members<&T::codeText, &T::buttons, &T::stars, &T::group, &T::prize, &T::seconds>();
    d.Members<&T::Close, &T::Choose, &T::Lift>();
  }
};
const KnownComponent<CodeWindow> knownCodeWindow;

using TemplateToolsTest = WorldTest;

TEST_F(TemplateToolsTest, ASkeletonBindsAllThatTheClassAsksFor) {
  const std::string text = MakeSkeleton("Shown::CodeWindow");
  const TemplateFile file("code_window.ui", text);
  EXPECT_THAT(CheckTemplates(), IsEmpty()) << text;
}

TEST(TemplatePreview, ShowsAWindowOnBothScreens) {
  const TemplateFile file("code_window.ui", R"(
template WelcomeCodeShareWindow
  Dim        curtain
  Frame      win.m "招待コード"        @c 0,0 620x480
    Code     rich.big "ABCD1234"      @c 0,40 420x60
    Copy     btn.blue "コピー"         @b -150,160
    Share    btn.pink "シェア"         @b 150,160
    Ok       btn.white "閉じる"        @b 0,70
)");
  const Bitmap both = DrawOnBothScreens("WelcomeCodeShareWindow");
  KeepPicture(both, "WelcomeCodeShareWindow");
  const Colour parchment = both.Get(360, 640);
  EXPECT_GT(parchment.r + parchment.g + parchment.b, 2.7f);
  // The second screen is sampled 740 pixels further right, at half of 1559, and has to show the
  // very same colour.
  EXPECT_EQ(both.Get(740 + 360, 1559 / 2), parchment);
  EXPECT_LT(both.Get(360, 100).r, 0.5f);  // dimmed
}

}  // namespace Shown
