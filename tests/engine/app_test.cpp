#include "engine/app/app.h"

#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "tests/engine/world_test.h"

namespace {

Task<> TakePicture(Bitmap& picture) {
  co_await EndOfFrame();
  picture = Screen::Capture();
  App::Quit();
}

TEST(AppTest, RunsWithoutAWindowAndTakesPicturesOfTheScreen) {
  std::array<const char*, 3> arguments{"app", "--tall", "--hidden"};
  App app(App::ReadOptions(int(arguments.size()), const_cast<char**>(arguments.data())));
  Object& square = Object::Create("square");
  square.SetSize({2, 2});
  square.Add<Image>().SetColour({1, 0, 0});
  Bitmap picture;
  StartTask(TakePicture(picture));
  app.Run();
  EXPECT_EQ(picture.Height(), 1559);
  EXPECT_EQ(picture.Get(360, 780), (Colour{1, 0, 0}));
  EXPECT_EQ(picture.Get(10, 10), (Colour{0, 0, 0}));
  EXPECT_TRUE(Screen::IsTall());
  EXPECT_LT(Screen::SafeArea().height, 1500);
}

}  // namespace
