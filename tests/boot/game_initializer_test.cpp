/*
 * Checks where the game goes after its start: through the splash to the title or the film, or
 * straight into another scene, and on which server. Tests that start it repeatedly destroy the
 * scene manager's object after each round.
 */
#include "boot/splash/game_initializer.h"

#include "data/player/tutorial_util.h"
#include "engine/templates/template_file.h"
#include "resources/scene_manager.h"
#include "tests/boot/boot_test.h"
#include "util/storage/settings.h"

namespace {

using enum Util::ServerEnvironment;

class GameInitializerTest : public BootTest {
 protected:
  // Clears the server environment, which outlives a single test, so that each start has to set it
  // up anew.
  GameInitializerTest() { Util::InitializeUtilFlag(None); }

  static std::string Scene() { return Manager::SceneManager::Instance()->actualScene; }

  const TemplateFile next{"next.ui", "scene Title\nscene Movie\nscene Home\n"};
};

TEST_F(GameInitializerTest, TheSplashLeadsToTheTitleOrTheFilm) {
  for (const auto& [step, scene] : {std::pair(5, "Title"), {6, "Movie"}}) {
    TutorialUtil::SetForceTutorialValue(step);
    StartGlobalTask(GameInitializer::Begin("Splash"));
    Step(0.1, 51);  // the splash takes 5.1 seconds
    // After 51 steps of 0.1 seconds the splash must still stand; half a second later the next
    // scene must have replaced it.
    EXPECT_EQ(Scene(), "Splash");
    Step(0.1, 5);
    EXPECT_EQ(Scene(), scene);
    Destroy(Manager::SceneManager::Instance()->object);
    // The destruction takes effect with a frame, before the next round starts the game again.
    Step();
  }
}

TEST_F(GameInitializerTest, OtherScenesBeginWithoutIt) {
  StartGlobalTask(GameInitializer::Begin("Home"));
  Step(0.1, 60);
  EXPECT_EQ(Scene(), "Home");
  EXPECT_TRUE(Util::IsInitialized());
  EXPECT_FALSE(world.Find<GameInitializer>());
}

TEST_F(GameInitializerTest, DevelopersGoBackToTheirLastServer) {
  // 99 names no server, so the start falls back to Test1 instead of taking over the stored number.
  for (const auto& [last, now] : {std::pair(QA, QA), {Util::ServerEnvironment(99), Test1}}) {
    Util::SaveInt(Util::PPKeys::DEBUG_CURRENT_SERVER, int(last));
    StartGlobalTask(GameInitializer::Begin("Home"));
    Step(0.1, 3);
    EXPECT_EQ(Util::GetCurrentServerEnvironment(), now);
    Destroy(Manager::SceneManager::Instance()->object);
    Step();
  }
}

}  // namespace
