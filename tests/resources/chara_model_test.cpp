/*
 * Checks the character models from loading to removal: where they stand, how motions, faces, lips
 * and gaze drive their parameters, and how timed cues play on them. The fixture keeps a small
 * package on the device, loads it and lets the manager generate one model under a stage object.
 * The tests then call the controller, step the clock and read back the parameters shown, the
 * animator's states and the renderer's cameras. The last test needs no model and compares the
 * placement figures with their tables.
 */
#include "data/home/home_tables.h"
#include "engine/draw/camera.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/figures/layered_model.h"
#include "engine/figures/model_parameter.h"
#include "engine/input/pointer.h"
#include "engine/motion/animator.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_motion.h"
#include "resources/models/layered2d_position.h"
#include "tests/data/sheets.h"
#include "tests/resources/resources_test.h"

namespace {

using namespace Manager;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

// The smallest figure that the tests need: four parameters, a looping idle of 2 s and a nod of 1 s
// that turns ParamAngleX to 20 half way and back to 0. Two states share the nod, so that a yawn
// can be told from it by its state alone. The faces are a second layer, number 1 for State().
constexpr std::string_view figure = R"(
template test_model
  + LayeredModel
  + Animator machine=test_model
  ParamAngleX      group
    + ModelParameter min=-30 max=30
  ParamEyeLOpen    group
    + ModelParameter value=1
  ParamMouthOpenY  group
    + ModelParameter
  ParamCheek       group
    + ModelParameter

animator test_model
  state idle_basic clip=test_idle
  state ac_koutei01 clip=test_nod
  state sp_yawn clip=test_nod
  layer faces
    state exp_normal01
    state exp_angry01

clip test_idle 2 loop=1
clip test_nod 1
  ParamAngleX value 0:0 0.5:20 1:0
)";

class CharaModelTest : public ResourcesTest {
 protected:
  // The package must be loaded before Generate(), as the manager makes no model from one that
  // isn't. The fade over 0 s shows the model at once, and the two steps let its first picture be
  // drawn.
  CharaModelTest() {
    Keep("test_model", Package({{"template", "test_model", {figure}}}));
    resources.GetObject("test_model", {});
    EXPECT_TRUE(Reach([&] { return resources.CheckObjectIsLoad("test_model"); }));
    model = Generate(stage);
    model->Fade(1, 0);
    Step(0.1, 2);
  }

  static CharaModelControllerZ8* Generate(Object& parent) {
    return CharaModelManager::Instance()->GenerateCharaModel("test_model", parent, {100, 0}, CharaModelScene::home);
  }
  LayeredModel& Layers() { return *model->Model().Get<LayeredModel>(); }
  float Shown(std::string_view parameter) { return Layers().Find(parameter)->shown; }
  std::string State(int layer) { return model->GetAnimator()->Current(layer).name; }
  size_t Cameras() { return world.renderer->cameras.size(); }

  Object& stage = Object::Create("Stage");
  Ref<CharaModelControllerZ8> model;
};

TEST_F(CharaModelTest, EachModelHasAPlaceOfItsOwnAndLeavesNothingBehind) {
  EXPECT_NEAR(model->Model().LocalPosition().x, 0.13125, 1e-6);
  EXPECT_EQ(model->Model().LocalScale().x, 1.2f);
  AllowError("nobody is taken before it was loaded");
  EXPECT_EQ(CharaModelManager::Instance()->GenerateCharaModel("nobody", stage, {}, CharaModelScene::home), nullptr);

  Object& hidden = Object::Create("Hidden");
  hidden.SetActive(false);
  std::set<float> places{model->Model().WorldPosition().x};
  // 35 more models and the first one make 36 different places. If two shared a place, the set
  // would be smaller.
  for (int i = 0; i < 35; ++i) places.insert(Generate(hidden)->Model().WorldPosition().x);
  EXPECT_EQ(places.size(), 36u);
  EXPECT_EQ(Cameras(), 1u) << "those of hidden models rest";

  // Held weakly, so that the test itself doesn't keep the texture alive. It has to be gone after
  // both the models' end and the release.
  const std::weak_ptr texture = model->Picture().GetTexture().Shared();
  Destroy(hidden);
  Destroy(stage);
  Step(0.1, 2);  // the next frame's pictures replace the last one's
  EXPECT_THAT(world.Kept().GetAllInChildren<LayeredModel>(), testing::IsEmpty());
  CharaModelManager::Instance()->ReleaseUnusedTexture();
  EXPECT_TRUE(texture.expired());
}

// The figure has no "ac_koutei07", so "ac_koutei01" plays in its place, and "exp_angry" finds
// "exp_angry01". The nod lasts 1 s: after 5 steps of 0.1 s it still holds the eyelids, after 11
// they blink again.
TEST_F(CharaModelTest, MotionsHoldTheEyesAndUnknownNamesFallBack) {
  EXPECT_FALSE(Layers().eyelids.blinks) << "a loop blinks by its own keys";
  model->PlayAnimation("ac_koutei07", 0.2);
  model->PlayExpression("exp_angry", 0.2);
  Step(0.1, 5);
  EXPECT_EQ(State(0), "ac_koutei01");
  EXPECT_EQ(State(1), "exp_angry01");
  EXPECT_FALSE(Layers().eyelids.blinks);
  Step(0.1, 6);
  EXPECT_TRUE(Layers().eyelids.blinks);

  model->PlayAnimation("sp_yawn", 0);
  EXPECT_FALSE(Layers().mouth.isOn || Layers().eyelids.isOn);
  // A face without a relative in the figure ends at the normal one, though "exp_angry01" was shown
  // before.
  model->PlayExpression("exp_unheard_of", 1);
  EXPECT_EQ(State(1), "exp_normal01");

  // The model is faded out while the yawn runs. Once it is invisible its camera rests, and the
  // next fade-in has to begin with the idle motion.
  model->Fade(0, 0.5);
  Step(0.1, 5);
  EXPECT_EQ(Cameras(), 0u);
  model->Fade(1, 0.5);
  Step();
  EXPECT_EQ(State(0), "idle_basic");
  EXPECT_EQ(Shown("ParamAngleX"), 0) << "nothing is left of the motion that was cut off";
}

TEST_F(CharaModelTest, LipsFollowATextInRealTime) {
  // Spans take turns between speech and silence and begin with speech, which is why a leading "。"
  // gives a first span of 0. A spoken character adds 0.15 s and a pause mark 0.2 s: in the third
  // case "a." makes 0.3, the three marks after it 0.6, and "b" 0.15.
  const std::pair<std::string_view, std::vector<float>> cases[] = {
      {"はい。", {0.3, 0.2}}, {"。はい", {0, 0.2, 0.3}}, {"a.…、\nb", {0.3, 0.6, 0.15}}, {"", {}}};
  for (const auto& [text, spans] : cases) EXPECT_THAT(LipSpans(text), Pointwise(FloatNear(1e-6), spans)) << text;

  // Speech lasts to 0.3 s, silence to 0.7 s, speech to 1.0 s. The checks fall at 0.15, 0.5 and
  // 0.85 s. The last five steps pass 1.0 s with the time scale at 0, so the mouth closes only if
  // real time counts.
  model->ReadText("はい。。ええ");
  Step(0.05, 3);
  EXPECT_GT(Shown("ParamMouthOpenY"), 0.5f);
  Step(0.05, 7);
  EXPECT_EQ(Shown("ParamMouthOpenY"), 0);
  Step(0.05, 7);
  EXPECT_GT(Shown("ParamMouthOpenY"), 0.5f);
  Time::SetScale(0);
  Step(0.05, 5);
  EXPECT_EQ(Shown("ParamMouthOpenY"), 0);
}

TEST_F(CharaModelTest, LooksAtTheFingerUntilToldNotTo) {
  // Added twice but removed once below: a second call mustn't leave a look function behind. The
  // finger at the left edge turns the head to the parameter's minimum, -30.
  for (int i = 0; i < 2; ++i) model->AddLookFunction({0.5f, 0});
  Pointer::Press({0, 640});
  Step(0.1, 10);
  EXPECT_NEAR(Shown("ParamAngleX"), -30, 0.1);
  model->RemoveLookFunction();
  Step(0.1, 10);
  EXPECT_NEAR(Shown("ParamAngleX"), 0, 0.1);
}

TEST_F(CharaModelTest, ActsOutAVoicesCues) {
  // The third column is the cue's time in seconds. The checks at 0.8 s and 1.6 s fall after the
  // first cue and after the third; by then the "-1" at 1 s has taken the model away. The fifth row
  // goes back from 2 s to 1 s, and were it played, the model would be taken away again.
  const Z8MasterData::Sheet cues = {{"line", "1", "0", "ac_koutei01", "exp_angry01", "tere_on"},
                                    {"line", "1", "1", "-1", "", ""},
                                    {"line", "1", "1.5", "ac_koutei01", "", "-1"},
                                    {"line", "1", "2", "idle_basic", "exp_normal01", ""},
                                    {"line", "1", "1", "-1", "", ""}};
  Fill(store.character_home_motion_table, cues);
  Fill(store.character_home_motion_override_table, {{"7", "1", "line", "0", "", "", "-1"}});
  std::vector<std::string> events;
  bool isOut = false;
  // The first two hooks read and set one flag, which outlives both runs below. The other two write
  // a log, so the events compared at the end come from both runs together.
  const Layered2DMotion::Hooks hooks{[&] { return isOut; }, [&](bool is) { isOut = is; },
                                     [&] { events.push_back("vanish"); }, [&] { events.push_back("magic"); }};

  store.StartTask(Layered2DMotion::PlayMotion("line", model, CardId(1), hooks));
  Step(0.1, 8);
  EXPECT_EQ(State(1), "exp_angry01");
  EXPECT_EQ(Shown("ParamCheek"), 1);
  Step(0.1, 8);
  EXPECT_FALSE(model->object.IsActive());
  Step(0.1, 30);
  EXPECT_EQ(model->Picture().Alpha(), 1) << "the cue that is out of order is dropped";

  // Without a model the cues still have to reach the hooks.
  store.StartTask(Layered2DMotion::PlayMotion("line", nullptr, CardId(7), hooks));
  Step(0.1, 30);
  EXPECT_THAT(events, ElementsAre("vanish", "magic", "magic"));
}

TEST_F(GameTest, ModelsArePlacedByCharacterFormAndLayout) {
  using namespace Layered2dPositionController;
  using enum CharaModelScene;
  // The child flag is worked out from the name and handed on with it. In one scene "dorin_main"
  // gets -0.22 and "dorin_adult_main" -0.619.
  const auto offset = [](std::string_view name, CharaModelScene scene) {
    return CharaModelManager::GetCharaModelYOffset(CharaModelManager::CheckIsChild(name), scene, name);
  };
  EXPECT_EQ(offset("dorin_main", ikusei), -0.22f);
  EXPECT_EQ(offset("dorin_adult_main", ikusei), -0.619f);
  EXPECT_EQ(offset("ollie_gala", cooking), -0.518f);

  scenes.actualScene = "WizardRoomMap";
  EXPECT_EQ(GetKyaraYPos(CharaId(22), false), 284.7f);
  EXPECT_EQ(GetKyaraYPos(CharaId(1), true, "Home"), -15) << "only the twins have two forms";
  EXPECT_EQ(GetKyaraYPos(CharaId(5), true, "Home"), -25);
  EXPECT_EQ(GetKyaraXPos(CharaId(6), false), 53);
  EXPECT_EQ(GetKyaraXPos(CharaId(6), true), 0);
  EXPECT_EQ(GetKyaraYPos_Resize(CharaId(23), false), -970);
  EXPECT_EQ(GetHandTapData(CharaId(1), false)[2], TapArea());
  EXPECT_EQ(GetBodyTapData(CharaId(6), true)[1].x, -105);
  EXPECT_NEAR(GetJawOffset(CharaId(5), false, 1.5f).y, -80.1, 0.001);
}

}  // namespace
