/*
 * Checks that the loading curtain reports when it has covered the screen and when it has gone, and
 * that a global routine survives a change of scene. Both tests collect words in events and let
 * time pass in steps of 0.1 s.
 */
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/global_routine.h"
#include "framework/windows/loading_curtain.h"
#include "tests/engine/picture.h"

namespace {

class CurtainTest : public WorldTest {
 protected:
  LoadingCurtain& curtain = Instantiate<LoadingCurtain>(&world.Overlay());
  std::string events;
};

TEST_F(CurtainTest, CoversTheScreenAndLiftsAgain) {
  Object& root = Object::Create("Film", &curtain.object);
  curtain.Type().Members().FindField("renderTextureObjectRoot")->fill(&curtain, "", {"", &root});
  curtain.HideRenderTextureObjectRoot();
  curtain.Show([this] { events += "shown "; });
  EXPECT_TRUE(root.IsActive());
  Step(0.1, 2);
  EXPECT_EQ(events, "");
  Render(world, 720, 1280, "curtain, on its way");
  Step(0.1, 3);
  EXPECT_EQ(events, "shown ");
  Render(world, 720, 1559, "curtain, tall screen");
  curtain.Hide([this] { events += "hidden "; });
  // Shown again before the hiding is over. The first hiding still gets its "hidden", but the film
  // stays on, because the curtain is needed again.
  curtain.Show();
  Step(0.1, 5);
  EXPECT_TRUE(root.IsActive()) << "it was shown again meanwhile";
  curtain.Hide();
  Step(0.1, 5);
  EXPECT_EQ(events, "shown hidden ");
  EXPECT_FALSE(root.IsActive());
}

Task<> Finish(std::string& events) {
  co_await Seconds(0.3);
  events += "done ";
}

TEST_F(CurtainTest, AGlobalRoutineOutlivesItsScene) {
  GlobalRoutine::Run(Finish(events));
  // The world is passed as a parameter, not captured: a coroutine keeps its parameters, while
  // captures would vanish with the temporary lambda. The scene changes while Finish still waits
  // out its 0.3 s.
  StartGlobalTask([](World& world) -> Task<> { co_await world.ChangeScene([] {}); }(world));
  Step(0.1, 5);
  EXPECT_EQ(events, "done ");
}

}  // namespace
