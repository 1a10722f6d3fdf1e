#include "boot/movie/movie_scene_controller.h"

#include "data/tutorial_util.h"
#include "engine/templates/template_file.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"

namespace {

TEST_F(BootTest, TheOpeningFilmIsPassed) {
  const TemplateFile others{"others.ui", "scene Home\nscene Title\n"};
  StartGlobalTask(GameInitializer::Begin("Home"));
  Step(0.1, 3);
  const struct {
    int step, next;
    const char* scene;
  } cases[] = {{6, 7, "Home"}, {7, 7, "Title"}, {11, 11, "Title"}};
  for (const auto& [step, next, scene] : cases) {
    TutorialUtil::SetForceTutorialValue(step);
    Manager::SceneManager::Instance()->LoadScene("Movie");
    Step(0.1, 20);
    EXPECT_EQ(Manager::SceneManager::Instance()->actualScene, scene) << step;
    EXPECT_EQ(TutorialUtil::TutorialValue(), next);
  }
}

}  // namespace
