#include "util/platform/screen.h"

#include "engine/draw/renderer.h"
#include "resources/scene_manager.h"
#include "tests/util/player_test.h"

namespace {

class ScreenTest : public PlayerTest {
 protected:
  void Use(Vec2 size, Edges cutOut = {}) {
    world.renderer->ShowInWindow(size, cutOut);
    canvas.SetSize({720, 720 * size.y / size.x});
  }
  static Manager::SceneManager& MakeScenes() {
    auto& scenes = Object::Create("Scenes").Add<Manager::SceneManager>();
    scenes.BlackBox = Object::Create("BlackBox");
    scenes.BlackBox->SetSize({720, 1280});
    return scenes;
  }

  Manager::SceneManager& scenes = MakeScenes();
  Object& canvas = Object::Create("Canvas");
  Object& content = Object::Create("Content", &canvas);
};

TEST_F(ScreenTest, KnowsItsShape) {
  for (const auto& [size, isTall, isDefault] : {std::tuple(Vec2{1080, 2340}, true, false),
                                                {Vec2{1080, 1920}, false, true},
                                                {Vec2{1080, 2160}, false, false},
                                                {Vec2{1536, 2048}, false, true}}) {
    Use(size);
    EXPECT_EQ(Util::IsIphoneX(), isTall) << size.y;
    EXPECT_EQ(Util::CheckIsCloserDefaultScreenRatio(), isDefault) << size.y;
    EXPECT_EQ(Util::IsMultiResolutionScreenSize(), !isDefault) << size.y;
  }
}

TEST_F(ScreenTest, ContentStaysBelowTheNotchAndInsideTheBox) {
  Use({1080, 2340}, {0, 65, 0, 90});
  Util::FitUpSafeAreaSize(content);
  EXPECT_EQ(content.Size(), Vec2(720, 1500));
  Util::FitBlackBoxSize(content);
  EXPECT_EQ(content.Size(), Vec2(720, 1280));
  EXPECT_EQ(content.AnchoredPosition(), Vec2());

  Use({1080, 1900});
  Util::FitBlackBoxSize(content, true);
  EXPECT_FLOAT_EQ(content.Size().y, 720 * 1900 / 1080.f) << "it is lower than the box";
}

TEST_F(ScreenTest, TheStartSetsTheGameUp) {
  Use({1080, 2340});
  Util::InitializeUtil();
  EXPECT_TRUE(Util::IsInitialized());
  EXPECT_TRUE(Files::Exists(Util::CACHE_PATH()));
  EXPECT_EQ(scenes.BlackBox->Size(), Vec2(720, 1560));
}

TEST_F(ScreenTest, WhatScreensAskOfTheDeviceEndsWithThem) {
  std::optional<Util::StayAwake> run, story;
  std::optional<Util::MultiTouch> map;
  run.emplace();
  story.emplace();
  map.emplace();
  run.emplace();  // asked again
  run.reset();
  EXPECT_EQ(Util::ScreenSleepTimeout(), Util::NeverSleep);
  EXPECT_TRUE(Util::MultiTouchEnabled());
  story.reset();
  map.reset();
  EXPECT_EQ(Util::ScreenSleepTimeout(), Util::SleepAsSystem);
  EXPECT_FALSE(Util::MultiTouchEnabled());
}

}  // namespace
