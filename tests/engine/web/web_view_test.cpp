/*
 * Shows a WebView in a world with a screen of its own and uses it as a player would, by touch and
 * keyboard. Helpers turn points of the page into points of the screen, for tapping there and for
 * reading the colours shown. Each wait steps the world, which moves both the page and its picture
 * on. Other tests cover when the view counts as pending, how a large picture is filled in parts,
 * and the message shown in place of a page.
 */
#include "engine/web/web_view.h"

#include "engine/draw/renderer.h"
#include "engine/text/text.h"
#include "engine/web/page_texture.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"
#include "tests/engine/web/page_server.h"

namespace {

using testing::ElementsAre;

class WebViewTest : public TouchTest {
 protected:
  WebViewTest() {
    world.renderer->ShowIn(screen);
    // Centred on a screen of 720 by 1280, the view begins 60 from the left and ends at height
    // 1040, the numbers that OnScreen uses.
    view.object.SetSize({600, 800});
  }

  testing::AssertionResult Wait(const std::function<bool()>& isDone) {
    return WaitFor([&] {
      Step(0.01);
      return isDone();
    });
  }

  // Points of the page, downwards from its upper left corner.
  static Vec2 OnScreen(Vec2 point) { return {60 + point.x, 1040 - point.y}; }
  Colour SeenAt(Vec2 point) { return screen->Read().Get(int(OnScreen(point).x), int(OnScreen(point).y)); }
  // Searches downwards along the middle of the view and gives the distance from its top, or 800 if
  // no blue is in sight.
  int BlueBegins() {
    const Bitmap seen = screen->Read();
    int y = 0;
    while (y < 800 && seen.Get(360, 1039 - y) != Colour{0, 0, 1}) ++y;
    return y;
  }
  void TapAt(Vec2 point) {
    Pointer::Press(OnScreen(point));
    // A frame must pass between press and release for the touch to be noticed.
    Step(0.02);
    Release();
  }

  const Asset<RenderTexture> screen = std::make_shared<RenderTexture>(720, 1280);
  WebView& view = Object::Create("View", &canvas).Add<WebView>();
};

TEST_F(WebViewTest, IsAwaitedOnlyWhereItCanBeSeen) {
  view.Open({});
  EXPECT_TRUE(Pending::Any());
  world.Pause(true);
  EXPECT_FALSE(Pending::Any()) << "an app in the background would hardly rest";
  world.Pause(false);
  EXPECT_TRUE(Pending::Any());
  view.Close();
  EXPECT_FALSE(Pending::Any());
}

TEST_F(WebViewTest, NeverShowsHalfOfAnOlderPicture) {
  constexpr int width = 512, height = 1024;  // too large to be filled at once
  const std::vector<uint32_t> pixels(width * height);
  PageTexture texture(width, height);
  // Take returns the number of the picture that fills the whole texture, or 0 while its parts come
  // from different ones.
  const auto take = [&](uint64_t number) { return texture.Take({width, height, pixels.data(), number}); };
  EXPECT_EQ(take(1), 0u);
  EXPECT_EQ(take(2), 0u) << "its upper half is still the first one";
  EXPECT_EQ(take(2), 2u);
}

TEST_F(WebViewTest, IsTouchedLikeAnyWidget) {
  if (!WebPage::IsInstalled()) GTEST_SKIP() << "The packages of tools/packages-web.txt are missing.";
  PageServer server;
  // A page pixel covers two points of the view: the button takes up 0 to 100, the field 100 to
  // 200, red 200 to 1200 and blue the rest, which begins out of sight.
  server.pages["/"] = R"html(
    <style>button, input { display: block; width: 300px; height: 50px; box-sizing: border-box }</style>
    <script>const send = text => webkit.messageHandlers.game.postMessage(text)</script>
    <button onclick='send(`同意`)'>同意する</button><input oninput='send(value)'>
    <div style='background:#ff0000;height:500px'></div><div style='background:#0000ff;height:2000px'></div>)html";
  AddPlate("Cover", &canvas, {250, 360}, {100, 80});
  std::vector<std::string> messages;
  WebPage& page = view.Open({.hosts = {"127.0.0.1"}});
  page.onMessage = [&](const std::string& text) { messages.push_back(text); };
  page.Load(server.Own("/"));
  ASSERT_TRUE(Wait([&] { return SeenAt({300, 210}) == Colour{1, 0, 0}; }));
  KeepPicture(screen->Read(), "WebViewTest.IsTouchedLikeAnyWidget");

  // Were this tap to reach the button beneath, 同意 would be in the messages twice.
  TapAt({550, 50});  // on the cover
  TapAt({300, 50});
  ASSERT_TRUE(Wait([&] { return !messages.empty(); }));
  TapAt({300, 150});
  ASSERT_TRUE(Wait([&] { return page.TakesText(); }));
  Keyboard::Type("花子");
  ASSERT_TRUE(Wait([&] { return messages.size() == 2; }));
  EXPECT_THAT(messages, ElementsAre("同意", "花子"));

  Pointer::Press(OnScreen({300, 700}));
  Step(0.02);
  Drag({0, 450});
  ASSERT_TRUE(Wait([&] { return BlueBegins() < 800; }));
  const int before = BlueBegins();
  // Forty times 3.5 must give exactly 140; rounding each step to whole points would give 120 or
  // 160.
  for (int i = 0; i < 40; ++i) Drag({0, 3.5f});
  EXPECT_TRUE(Wait([&] { return BlueBegins() == before - 140; })) << BlueBegins() << " after " << before;
  Drag({0, 40});
  Release();
  // The finger itself accounts for only 140 + 40 = 180 points, so more than 200 means that the
  // page moved on alone.
  EXPECT_TRUE(Wait([&] { return BlueBegins() < before - 200; }));  // it glides on

  // The view is closed from within a callback of the very page that it destroys.
  page.onMessage = [&](auto&) { view.Close(); };
  page.RunScript("send('')");
  EXPECT_TRUE(Wait([&] { return !view.Page(); }));
}

TEST_F(WebViewTest, SaysWhyThereIsNoPage) {
  AllowError("Web pages can't be shown");
  // Copied into a string because the pointer from getenv may not outlast the setenv below.
  const std::string path = getenv("PATH");
  setenv("PATH", "", 1);  // as if the packages were missing
  WebPage& page = view.Open({});
  page.Load("http://127.0.0.1/");
  setenv("PATH", path.c_str(), 1);
  ASSERT_TRUE(Wait([&] { return !page.Failure().empty(); }));
  EXPECT_EQ(view.object.GetInChildren<Text>()->GetText(), page.Failure());
  Render(world);
}

}  // namespace
