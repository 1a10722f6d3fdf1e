/*
 * Runs the app in hidden windows and checks its loop, its pauses, its end and the shape of its
 * canvas. Tests of the loop start a coroutine first and then call Run, which goes on until the
 * coroutine calls Quit. What the coroutine saw goes into a variable of the test, which has to
 * outlive the run. The tests of sizes need no running loop.
 */
#include "engine/app/app.h"

#include <SDL.h>

#include <thread>

#include "engine/app/letterbox.h"
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_package.h"
#include "engine/time.h"
#include "tests/engine/world_test.h"

namespace {

struct Witness : Component {
  std::vector<bool> pauses;
  void OnAppPause(bool paused) override { pauses.push_back(paused); }
};

void Tell(SDL_EventType type) {
  SDL_Event event{.type = type};
  SDL_PushEvent(&event);
}

Task<> VisitAnotherApp(Bitmap& picture) {
  Tell(SDL_APP_WILLENTERBACKGROUND);
  co_await NextFrame();  // in the background, too
  // Time::Now stands still in the background while Time::Real goes on; the 20 ms of sleep make the
  // difference visible.
  const double now = Time::Now(), real = Time::Real();
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  co_await NextFrame();
  EXPECT_EQ(Time::Now(), now);
  EXPECT_GE(Time::Real(), real + 0.02);
  Tell(SDL_APP_DIDENTERFOREGROUND);
  co_await NextFrame();
  // Capture is to show the finished frame, so the task first waits for its end.
  co_await EndOfFrame();
  picture = Screen::Capture();
  App::Quit();
}

TEST(AppTest, RunsWithoutAWindow) {
  std::array<const char*, 3> arguments{"app", "--tall", "--hidden"};
  App app(App::ReadOptions(int(arguments.size()), const_cast<char**>(arguments.data())));
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  Object& square = Object::Create("square");
  square.SetSize({2, 2});
  square.Add<Image>().SetColour({1, 0, 0});
  const auto& witness = square.Add<Witness>();
  Bitmap picture;
  StartGlobalTask(VisitAnotherApp(picture));
  app.Run();
  EXPECT_THAT(witness.pauses, testing::ElementsAre(true, false));
  EXPECT_EQ(picture.Height(), 1559);
  EXPECT_EQ(picture.Get(360, 780), (Colour{1, 0, 0}));
  EXPECT_EQ(picture.Get(10, 10), (Colour{0, 0, 0}));
  EXPECT_TRUE(Screen::IsTall());
  EXPECT_LT(Screen::SafeArea().height, 1500);
}

// So large that it takes longer than a frame to unpack it.
Bytes RedWall() {
  constexpr int side = 4096;
  // Opaque red in RGBA order on a little-endian machine; 4096 x 4096 such pixels are 64 MiB.
  const std::vector<uint32_t> pixels(side * side, 0xff0000ff);
  const std::string_view bytes(reinterpret_cast<const char*>(pixels.data()), pixels.size() * sizeof(uint32_t));
  const std::vector<PictureSprite> sprites = {{"wall", 0, 0, side, side}};
  return WritePackage({{"sprite", "walls", {WritePicture({side, side, 1, false, {bytes}, sprites})}}});
}

Task<> LookInAMoment(Colour& seen) {
  co_await NextFrame();  // the first one has begun to unpack it
  co_await NextFrame();
  co_await Seconds(0.001);
  co_await EndOfFrame();
  seen = Screen::Capture().Get(360, 640);
  App::Quit();
}

TEST(AppTest, StandsStillUntilThePicturesAreThere) {
  App app({.isHidden = true});
  SpritePackage walls("walls", RedWall());
  auto& wall = Object::Create("wall").Add<Image>();
  wall.object.SetSize({20, 20});
  wall.SetSprite(walls.Find("wall"));
  // Starts black, so the test would fail if the frame were taken before the wall is unpacked.
  Colour seen{0, 0, 0};
  StartGlobalTask(LookInAMoment(seen));
  app.Run();
  EXPECT_EQ(seen, (Colour{1, 0, 0}));
}

Task<> RunErrand(bool& isDone) {
  // Lives in the coroutine across its three frames, which is what tells the app that the errand
  // isn't over.
  const App::Errand errand;
  for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
  isDone = true;
}

TEST(AppTest, EndsItsErrandsBeforeItCloses) {
  bool isDone = false;
  std::optional<App> app(App::Options{.isHidden = true});
  StartGlobalTask(RunErrand(isDone));
  // Run isn't called, so the destructor itself has to go through the frames that the errand waits
  // for. The optional lets the test end the app before it looks at the result.
  app.reset();
  EXPECT_TRUE(isDone);
}

TEST(AppTest, KeepsTheCanvasInShapeWithBars) {
  // The canvas is 720 wide and 1280 to 1559 high here. 1000 x 640 is too wide and gets bars at the
  // sides, 360 x 1000 is too tall and gets them above and below, and 360 x 700 fits at twice its
  // size.
  const std::tuple<int, int, Vec2> windows[] = {
      {1000, 640, {720, 1280}}, {360, 1000, {720, 1559}}, {360, 700, {720, 1400}}};
  for (const auto& [width, height, canvas] : windows) {
    const App app({.width = width, .height = height, .isHidden = true});
    EXPECT_NEAR(Screen::CanvasSize().x, canvas.x, 1) << width << "x" << height;
    EXPECT_NEAR(Screen::CanvasSize().y, canvas.y, 1) << width << "x" << height;
  }
}

TEST(AppTest, KeepsItsShapeInAWindowOfAnother) {
  App app({.height = 1559, .isHidden = true});
  // A new app would take a canvas 1400 high for 720 x 1400; this one keeps the shape it was opened
  // with.
  for (const auto& [width, height] : {std::pair(1920, 1080), std::pair(720, 1400), std::pair(720, 1559)}) {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
    app.Show();
    EXPECT_EQ(Screen::Size().y, height);
    EXPECT_NEAR(Screen::CanvasSize().y, 1559, 2) << width << "x" << height;
  }
}

TEST(AppTest, AWindowThatIsFittedToTheDesktopHasNoBars) {
  EXPECT_EQ(WindowSizeIn({3840, 2160}, {720, 1280}, false), (Vec2{720, 1280}));
  const Vec2 grown = WindowSizeIn({3840, 2160}, {720, 1280}, true);
  // 1944 is 90 % of the desktop's height, and 1944 * 720 / 1280 = 1093.5 becomes 1094.
  EXPECT_EQ(PictureIn(grown), (Rect{0, 0, 1094, 1944}));
  for (const float height : {1280.f, 1559.f})
    for (const float desktop : {720.f, 768.f, 1024.f, 1080.f}) {
      const Vec2 window = WindowSizeIn({1280, desktop}, {720, height}, true);
      EXPECT_EQ(window.y, desktop - 48);
      EXPECT_EQ(PictureIn(window), (Rect{0, 0, window.x, window.y})) << height << " on " << desktop;
    }
}

}  // namespace
