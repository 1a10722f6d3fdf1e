#include "engine/app/app.h"

#include <SDL.h>

#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "tests/engine/world_test.h"

namespace {

struct Witness : Component {
  std::vector<bool> pauses;
  void OnAppPause(bool paused) override { pauses.push_back(paused); }
};

Task<> VisitAnotherApp(Bitmap& picture) {
  for (const SDL_EventType type : {SDL_APP_WILLENTERBACKGROUND, SDL_APP_DIDENTERFOREGROUND}) {
    SDL_Event event{.type = type};
    SDL_PushEvent(&event);
  }
  co_await NextFrame();
  co_await EndOfFrame();
  picture = Screen::Capture();
  App::Quit();
}

TEST(AppTest, RunsWithoutAWindow) {
  std::array<const char*, 3> arguments{"app", "--tall", "--hidden"};
  App app(App::ReadOptions(int(arguments.size()), const_cast<char**>(arguments.data())));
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

}  // namespace
