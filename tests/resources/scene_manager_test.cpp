/*
 * Checks the change from one scene to another: the curtain comes down, the old scene goes, the new
 * one comes, and it stays covered until someone calls FadeCurtainOut. Witness components inside
 * the Title and Home scenes write down their hooks in one shared text, and the tests compare that
 * text after a known number of frames. Data handed to the next scene, loading animations in place
 * of the curtain, and failures on the way are checked by the same means.
 */
#include "resources/scene_manager.h"

#include "engine/answer.h"
#include "engine/description.h"
#include "engine/input/keyboard.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/loading_curtain.h"
#include "resources/audio_manager.h"
#include "tests/engine/picture.h"
#include "tests/resources/game_test.h"

using namespace Manager;

// Tells, for the scene that it lies in, what its hooks find.
struct SceneWitness : Component {
  // A line tells which scene counts as the current one at that moment and whether the title's
  // music is still loaded, so the text also shows the order of steps inside a change.
  void OnCreate() override { Tell("comes"); }
  void OnStart() override { Tell("starts"); }
  void OnDestroy() override { Tell("goes"); }
  void Tell(std::string_view what) const {
    const auto& scenes = SceneManager::Instance();
    const bool hasMusic = ResourceManager::Instance()->CheckObjectIsLoad("title_bgm");
    events += fmt::format("{} {} for {}{}\n", name, what, scenes->actualScene, hasMusic ? " with music" : "");
  }
  // Makes name known to the templates, which set it with name=Title or name=Home.
  static void Describe(Description& d) { d.Members<&SceneWitness::name>(); }

  std::string name;
  // Shared by the witnesses, because they are destroyed with their scenes and their last line has
  // to outlive them.
  inline static std::string events;
};
static const KnownComponent<SceneWitness> knownSceneWitness;

struct CloudAnimation : ILoadingAnimation {
  bool IsShowing() const override { return isShowing; }
  Task<> StartAnimation() override { co_return; }
  // It counts as showing from the start of the second that it takes, and a failure comes after
  // that second, in the middle of a change.
  Task<> FadeIn() override {
    isShowing = true;
    co_await Seconds(1);
    if (fails) throw std::runtime_error("the cloud is torn");
  }
  void FadeOut() override { isShowing = false; }
  bool isShowing = false, fails = false;
};
static const KnownComponent<CloudAnimation> cloud;

namespace {

struct Luggage : ISceneTransferData {
  explicit Luggage(std::string inside) : inside(std::move(inside)) {}
  std::string inside;
};
// A second type, to ask for data of the wrong kind.
struct Letter : ISceneTransferData {};

class SceneManagerTest : public GameTest {
 protected:
  SceneManagerTest() { SceneWitness::events.clear(); }
  // Reading empties the text, so an expectation covers just what happened since the last reading.
  static std::string Events() { return std::exchange(SceneWitness::events, ""); }
  bool IsCovered() { return scenes.GetCurtain()->object.IsActive(); }

  // Title and Home are empty in the base fixture. These scenes of the same names take their place.
  const TemplateFile witnessed{"witnessed.ui",
                               "scene Title\n  Stage group\n    + SceneWitness name=Title\n"
                               "scene Home\n  Stage group\n    + SceneWitness name=Home\n"};
};

TEST_F(SceneManagerTest, ChangesFromSceneToScene) {
  GoTo("Title");
  EXPECT_EQ(Events(), "Title comes for Title\nTitle starts for Title with music\n");

  ResourceManager::AppendFileNeedToBEDeleted("draft");
  EXPECT_TRUE(resources.WriteAllText("draft", "x"));
  // Of these two children of the data manager's object, one survives the change of scene.
  Object::Create("Help", &store.object);
  Object::Create("TaskNotice(Clone)", &store.object);
  scenes.FadeCurtainOut();
  Step(0.1, 5);
  scenes.LoadScene("Home");
  Step(0.1, 2);
  EXPECT_EQ(Events(), "") << "the curtain is not down yet";
  // The curtain needs more than 0.2 s and is down after 0.3 s. Then the old scene goes and the new
  // one comes within one frame. Both lines name Home and no music, so the name is switched and the
  // music dropped before the old scene's OnDestroy.
  Step(0.1);
  EXPECT_EQ(Events(), "Title goes for Home\nHome comes for Home\n") << "its music has been let go of";
  EXPECT_FALSE(ResourceManager::CheckFile("draft"));
  EXPECT_EQ(store.object.Children().size(), 1);
  EXPECT_EQ(scenes.lastScene, "Title");
  EXPECT_EQ(scenes.State(), SceneManager::Fasing::Ready);

  Step(0.1, 10);
  EXPECT_TRUE(IsCovered()) << "until the new scene lifts the curtain";
  scenes.FadeCurtainOut([] { SceneWitness::events += "seen"; });
  Step(0.1, 5);
  EXPECT_EQ(Events(), "Home starts for Home\nseen");
  EXPECT_FALSE(IsCovered());
  EXPECT_FALSE(scenes.loading_win->IsActive());
}

TEST_F(SceneManagerTest, OneChangeAtATime) {
  scenes.LoadSceneWithData("Home", std::make_shared<Luggage>("first"));
  // A change is already under way, so this scene is ignored, but its data replaces the first.
  scenes.LoadSceneWithData("Title", std::make_shared<Luggage>("second"));
  Step(0.1, 10);
  EXPECT_EQ(Events(), "Home comes for Home\nHome starts for Home\n");
  EXPECT_EQ(scenes.GetTransferData<Luggage>()->inside, "second") << "what waits is replaced all the same";
  EXPECT_FALSE(scenes.GetTransferData<Luggage>()) << "it is taken once";

  scenes.FadeCurtainOut([] { SceneWitness::events += "seen"; });
  Step(0.1);
  // An empty name leads to the title. The curtain is still rising, and this change stops it, so
  // the callback above doesn't run and "seen" is missing from the events.
  scenes.LoadSceneWithData("", std::make_shared<Letter>());
  Step(0.1, 10);
  EXPECT_EQ(Events(), "Home goes for Title\nTitle comes for Title\nTitle starts for Title with music\n");
  EXPECT_TRUE(IsCovered()) << "the next change needs the curtain";
  // The data is a Letter, so this gives null and yet uses it up. The next line asks for the right
  // type and finds nothing.
  EXPECT_FALSE(scenes.GetTransferData<Luggage>());
  EXPECT_FALSE(scenes.GetTransferData<Letter>()) << "whoever asked for something else has taken it";
}

TEST_F(SceneManagerTest, FeaturesMayShowAPictureOfTheirOwn) {
  auto& cloud = Object::Create("Cloud", &scenes.object).Add<CloudAnimation>();
  scenes.Type().Members().FindField("loadingEffectBehaviours")->fill(&scenes, "[]", {"", &cloud.object});
  scenes.LoadScene<CloudAnimation>("Home");
  // After 0.9 s the cloud is still fading in, which takes 1 s, and the curtain isn't used. The
  // scene changes within the next 0.6 s.
  Step(0.1, 9);
  EXPECT_FALSE(IsCovered());
  Step(0.1, 6);
  EXPECT_EQ(scenes.actualScene, "Home");
  EXPECT_TRUE(cloud.isShowing);
  scenes.FadeCurtainOut();
  Step(0.1, 5);
  EXPECT_FALSE(cloud.isShowing);

  scenes.LoadScene("Title");
  Step(0.1, 5);
  EXPECT_EQ(scenes.actualScene, "Title") << "without it there is only the curtain";
}

TEST_F(SceneManagerTest, WhatFailsLeadsToTheTitle) {
  for (const char* error : {"there is no scene Nowhere", "Fatal Error   2001", "the cloud is torn"}) AllowError(error);
  auto& cloud = Object::Create("Cloud", &scenes.object).Add<CloudAnimation>();
  cloud.fails = true;
  using Way = std::pair<const char*, ILoadingAnimation*>;
  // Two ways to fail: a scene that doesn't exist, and an animation that throws before the scene is
  // changed. Both must end in a dialog that leads to the title.
  for (const auto& [scene, curtain] : {Way("Nowhere", nullptr), Way("Home", &cloud)}) {
    scenes.LoadSceneWithData(scene, nullptr, curtain);
    // These 1.6 s are longer than the second that passes before the cloud throws.
    Step(0.1, 16);
    ASSERT_TRUE(OpenDialog()) << scene;
    Press(0);
    Step(0.1, 4);
    // Only the end is compared, because the second round begins with the Title of the first one
    // going away.
    EXPECT_THAT(Events(), testing::EndsWith("Title comes for Title\nTitle starts for Title with music\n"));
  }
}

TEST_F(SceneManagerTest, StoriesEndWithTheirSound) {
  for (const char* scene : {"Story", "Title"}) {  // some play within another scene
    GoTo(scene);
    // Set by hand, as the empty scenes play no sound. The change of scene has to bring back the
    // general volume.
    AudioManager::Instance()->SwitchVolume(VolumeType::Story);
    scenes.LoadScene("Home");
    Step(0.1, 5);
    EXPECT_EQ(scenes.actualScene, "Home");
    EXPECT_EQ(AudioManager::Instance()->CurrentType(), VolumeType::General) << scene;
  }
}

TEST_F(SceneManagerTest, ShowsDevelopersTheTimeOfAFrame) {
  EXPECT_FALSE(scenes.fps_visual->object.IsActive());
  scenes.StartFPSVisualizer();
  // A second start must change nothing. Frames of 0.02 s make 1 / 0.02 = 50 per second.
  scenes.StartFPSVisualizer();
  Step(0.02, 200);
  EXPECT_EQ(scenes.fps_visual->GetText(), "20.0 ms (50 fps)  ");
}

TEST_F(SceneManagerTest, Looks) {
  const TemplateFile harbour("harbour.ui",
                             "scene Harbour\n"
                             "  Screen canvas\n"
                             "    Sea    image @fill colour=#8fc6f1\n"
                             "    Window win.l \"霧の港\" @c 0,0\n"
                             "      Leave btn.pink \"出航\" @b 0,84\n");
  GoTo("Harbour");
  scenes.FadeCurtainOut();
  Step(0.1, 5);
  // This corner lies outside the centred window, so it has the plain colour of the sea for the
  // comparison.
  const Colour sea = Render(world, 720, 1280, "a scene").Get(4, 4);
  scenes.LoadScene("Home");
  // After 0.15 s the curtain is still on its way down, and it must cover the corner already, on
  // the tall screen too.
  Step(0.05, 3);
  for (const int height : {1280, 1559})
    EXPECT_NE(Render(world, 720, height, "curtain over a scene, " + std::to_string(height)).Get(4, 4), sea);
  Step(0.1, 6);
  for (const int height : {1280, 1559}) {
    const Bitmap loading = Render(world, 720, height, "loading, " + std::to_string(height));
    EXPECT_GT(loading.Get(680, 60).r, loading.Get(40, 60).r + 0.3f) << "a bright plate on the dark curtain";
  }
  EXPECT_EQ(scenes.loading_text->GetText(), "Now Loading...");
}

}  // namespace
