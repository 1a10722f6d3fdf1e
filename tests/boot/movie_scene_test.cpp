/*
 * Plays the opening film in the Movie scene and checks when it may be skipped and which scene
 * follows. The tutorial value decides: at 6 the film belongs to the tutorial and leads on to Home,
 * while later values lead back to Title. A film that is absent or damaged must not hold the player
 * up.
 */
#include "boot/movie/movie_scene_controller.h"

#include "core/files.h"
#include "data/player/tutorial_util.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/templates/template_file.h"
#include "engine/video/film_library.h"
#include "engine/video/video_player.h"
#include "framework/windows/error_window.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"

namespace {

TEST_F(BootTest, WithoutItsFileTheOpeningFilmIsPassed) {
  const TemplateFile others{"others.ui", "scene Home\nscene Title\n"};
  StartGlobalTask(GameInitializer::Begin("Home"));
  Step(0.1, 3);
  const struct {
    int step, next;
    const char* scene;
  } cases[] = {{6, 7, "Home"}, {7, 7, "Title"}, {11, 11, "Title"}};
  // Passing the film at step 6 also advances the tutorial to 7; from 7 on the value stays as it
  // is.
  for (const auto& [step, next, scene] : cases) {
    TutorialUtil::SetForceTutorialValue(step);
    Manager::SceneManager::Instance()->LoadScene("Movie");
    Step(0.1, 20);
    EXPECT_EQ(Manager::SceneManager::Instance()->actualScene, scene) << step;
    EXPECT_EQ(TutorialUtil::TutorialValue(), next);
  }
}

TEST_F(BootTest, TheOpeningFilmCanBeSkippedOnlyAfterTheTutorial) {
  const TemplateFile others{"others.ui", "scene Home\nscene Title\n"};
  StartGlobalTask(GameInitializer::Begin("Home"));
  Step(0.1, 3);
  const std::string path = Util::CACHE_PATH() + "lumivane_op_movie.mp4";
  const Bitmap picture(16, 16);
  ASSERT_TRUE(Files::MakeFolder(Util::CACHE_PATH()));
  // A film of one minute, made of the same blank picture throughout.
  FilmLibrary::Get().Write(path, {16, 16, 1, 60, [&](int) { return picture.Pixels(); }});
  // A reference, so it shows the current scene at each later check.
  const auto& scene = Manager::SceneManager::Instance()->actualScene;
  const auto watch = [&](int step) {
    TutorialUtil::SetForceTutorialValue(step);
    Manager::SceneManager::Instance()->LoadScene("Movie");
    Step(0.1, 40);
  };
  const auto tap = [&] {
    Pointer::Press({360, 640});
    Pointer::Release();
    Step(0.1, 15);
  };

  watch(6);
  tap();
  Keyboard::PressBack();
  Step(0.1, 2);
  EXPECT_FALSE(world.Find<ErrorWindow>()) << "nor does the back key offer to quit";
  // By now 60.7 seconds have passed since the scene was requested, yet the film still plays
  // because it began after the change of scene. Three seconds later it must have ended.
  Step(1, 55);
  ASSERT_EQ(scene, "Movie");
  EXPECT_TRUE(world.Find<VideoPlayer>()->IsPlaying());
  Step(0.1, 30);
  EXPECT_EQ(scene, "Home");

  watch(7);
  EXPECT_EQ(scene, "Movie");
  tap();
  EXPECT_EQ(scene, "Title");

  AllowError(path);
  ASSERT_TRUE(Files::Write(path, "damaged"));
  watch(6);
  EXPECT_EQ(scene, "Home") << "nobody waits a minute before a black screen";
}

}  // namespace
