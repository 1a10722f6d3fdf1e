/*
 * Builds a small figure from a template and checks how its parameters move the parts. Each Step
 * works out what a parameter shows from its value, the mouth, the blinking, the swaying, the
 * spring and the gaze; the parts follow what is shown. The tests set values, let frames pass and
 * read either the parts or the range that a parameter ran through.
 */
#include "engine/figures/layered_model.h"

#include "engine/assets.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/figures/model_parameter.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "tests/engine/world_test.h"

namespace {

constexpr const char* figure = R"(
template test_figure
  + LayeredModel
  ParamAngleX      group
    + ModelParameter min=-30 max=30
  ParamEyeLOpen    group
    + ModelParameter value=1
  ParamMouthOpenY  group
    + ModelParameter
  ParamBreath      group
    + ModelParameter value=0.5
    + Sway amount=1
  ParamHair        group
    + ModelParameter min=-1 max=1
    + Spring from=ParamAngleX
  Head             group  @c 0,2
    + Follows parameter=ParamAngleX x=-1,1 rotation=9,0,9
    + Follows parameter=ParamMouthOpenY range=0.5,1 x=0,4 alpha=1,0
  Mouth            group
    + SpriteRenderer
    + Follows parameter=ParamMouthOpenY sprites=none,half,open
)";

class LayeredModelTest : public WorldTest {
 protected:
  // Something to look at, one unit to the right of the origin, which draws ParamAngleX to its
  // upper end.
  struct Finger : Component, LookTarget {
    Vec3 GetPosition() override { return {1, 0}; }
    bool IsActive() override { return true; }
  };

  ModelParameter& Parameter(std::string_view name) { return *model->Find(name); }
  // The least and the most that is shown during so many seconds.
  Vec2 RangeOf(std::string_view name, int seconds) {
    // Starts the wrong way round, beyond what these parameters show, so that the first frame sets
    // both ends.
    Vec2 range{99, -99};
    for (int i = 0; i < seconds * 50; ++i) {
      Step(0.02);
      range = {std::min(range.x, Parameter(name).shown), std::max(range.y, Parameter(name).shown)};
    }
    return range;
  }

  // Makes a sprite for whatever name is asked. It and the template file stand before the model,
  // since members are made in this order and Instantiate needs the template.
  const AssetSource<Sprite> sprites{[](std::string_view name) -> Asset<Sprite> {
    return std::make_shared<Sprite>(std::string(name), std::make_shared<Texture>(Bitmap(1, 1)));
  }};
  const TemplateFile file{"figure.ui", figure};
  Ref<LayeredModel> model = Instantiate(TemplateNamed("test_figure")).Get<LayeredModel>();
};

TEST_F(LayeredModelTest, PartsFollowTheirParametersAndNothingPilesUp) {
  const Object& head = *model->object.Find("Head");
  const SpriteRenderer& mouth = *model->object.Find("Mouth")->Get<SpriteRenderer>();
  Parameter("ParamAngleX").value = 15;
  Parameter("ParamMouthOpenY").value = 0.25f;
  model->mouth.opening = 0.375f;
  Step(0.1, 3);
  // 15 is 3/4 of the way from -30 to 30, which gives x = 0.5 and a rotation halfway from 0 to 9.
  // The mouth adds 0.25 + 0.375 = 0.625, a quarter of 0.5 to 1: 1 more in x and 0.75 in alpha.
  // Three frames give what one would, as each starts from the resting place.
  EXPECT_EQ(head.LocalPosition(), Vec3(0.5f + 1, 2));
  EXPECT_EQ(head.LocalRotation().z, 4.5f);
  EXPECT_EQ(head.InGroups().alpha, 0.75f);
  EXPECT_EQ(mouth.GetSprite()->name, "half");

  Parameter("ParamAngleX").value = -90;
  model->mouth.blend = Mouth::Blend::Override;
  model->mouth.opening = 0;
  Step();
  // -90 is held at the minimum of -30. The mouth overrides its parameter with 0 now, so the second
  // Follows adds nothing and the sprite is the one called none.
  EXPECT_EQ(head.LocalPosition(), Vec3(-1, 2));
  EXPECT_FALSE(mouth.GetSprite());
}

TEST_F(LayeredModelTest, BlinksAndSwaysUnlessToldNotTo) {
  EXPECT_EQ(RangeOf("ParamEyeLOpen", 6), (Vec2{0, 1}));
  EXPECT_LT((RangeOf("ParamBreath", 5) - Vec2{0, 1}).Length(), 0.01f);
  Parameter("ParamEyeLOpen").value = 0;
  EXPECT_EQ(RangeOf("ParamEyeLOpen", 6), (Vec2{0, 0})) << "shut eyes stay shut";

  Parameter("ParamEyeLOpen").value = 1;
  model->eyelids.blinks = model->swaying.isOn = false;
  // Lets a blink that has already begun run out before the range is taken.
  Step(1);
  EXPECT_EQ(RangeOf("ParamEyeLOpen", 6), (Vec2{1, 1}));
  EXPECT_EQ(RangeOf("ParamBreath", 5), (Vec2{0.5f, 0.5f}));
}

TEST_F(LayeredModelTest, HairTrailsTheGazeAndComesToRest) {
  auto& finger = model->object.Add<Finger>();
  Step();
  model->gaze.turned = {{"ParamAngleX", 0}};
  model->gaze.Aim(finger);
  model->gaze.isOn = true;
  const Vec2 swing = RangeOf("ParamHair", 1);
  // The hair first lags behind the turning head, then swings past its rest to the other side.
  EXPECT_LT(swing.x, -0.3f);
  EXPECT_GT(swing.y, 0.1f);
  // Four frames of 5 seconds: the spring has to settle at such long steps too, and not fly apart.
  Step(5, 4);
  EXPECT_NEAR(Parameter("ParamAngleX").shown, 30, 0.01);
  EXPECT_NEAR(Parameter("ParamHair").shown, 0, 0.01);

  // The gaze is still on; losing its target is enough to bring the head back to 0.
  DestroyNow(finger);
  Step(1);
  EXPECT_NEAR(Parameter("ParamAngleX").shown, 0, 0.01);
}

}  // namespace
