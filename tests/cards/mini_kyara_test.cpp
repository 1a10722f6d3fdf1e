/*
 * Tests the small figures on two hand-written templates, one moved by an Animator with states and
 * one by a ClipPlayer with a list of clips. Make places a template under a holder and has the
 * factory turn that into a Z8MiniKyara, so both kinds are driven through the same calls. The tests
 * then look at the template's own parts through the figure member, which Make replaces each time.
 */
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/particles/particles.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "figures/mini/mini_kyara_rigs.h"
#include "figures/mini/skinned_mesh_combiner.h"
#include "figures/mini/z8_mini_kyara_position.h"
#include "tests/engine/picture.h"

namespace {

using enum MiniKyaraAnimation;

constexpr const char* figures = R"(
template test_mini
  + Animator machine=test_mini
  + Z8MiniKyaraUtil::Z8MiniKyaraPosition
  Body     group                    -> Z8MiniKyaraUtil::Z8MiniKyaraPosition._rootTransform
    + SortingGroup
    + SkinnedMeshCombiner
    Head   group  @c 0.25,0.5       -> Z8MiniKyaraUtil::Z8MiniKyaraPosition._headTransform
      + SpriteRenderer sprite=effect_star order=2 colour=#ff0000
    Arm    group  rotation=30
      + SpriteRenderer sprite=effect_star order=1
  Shadow   group  active=0
    + SortingGroup
  Dust     group
    + Particles order=7

animator test_mini
  bool RUN
  trigger ATTACK
  state idle clip=beast_idle
  state run clip=beast_idle
  state attack clip=test_cast
  go any attack ATTACK
  go idle run RUN
  go run idle !RUN

clip test_cast 1
  Body/Arm  x  0:0 1:1

template test_beast
  + ClipPlayer clips=beast_idle clips=beast_defense clips=run clips=overrun
  Body     group
    + SortingGroup
  Dust     group
    + Particles order=7

clip beast_idle 1
clip beast_defense 1
  Body  x  0:0 1:10
clip run 1
clip overrun 1
)";

class MiniKyaraTest : public WorldTest {
 protected:
  Z8MiniKyara& Make(std::string_view name, bool disableParticle = false, Vec3 scale = {3, 3, 3}) {
    // The template is put under the holder before the factory is called, so the factory finds a
    // complete figure there.
    Object& holder = Object::Create("MiniKyara");
    figure = Instantiate(TemplateNamed(name), &holder);
    Z8MiniKyara& mini = Z8MiniKyaraFactory::Create(holder);
    mini.Init(scale, world.Scene(), {}, disableParticle);
    return mini;
  }
  int OrderOf(std::string_view part) { return figure->Find(part)->Get<Sorted>()->Order(); }

  // Makes the templates and clips above known by name for the length of a test, so it must exist
  // before Make is called.
  const TemplateFile file{"figures.ui", figures};
  Ref<Object> figure;
};

TEST_F(MiniKyaraTest, AnAnimatorTakesTriggersAndKeepsItsFlags) {
  Z8MiniKyara& mini = Make("test_mini");
  // The comma makes the step come first, so the state read is the one after the request has taken
  // effect.
  const auto state = [&] { return Step(), mini.AfAnimator()->Current().name; };
  mini.PlayAnimation(run);
  EXPECT_EQ(state(), "run");
  mini.PlayAnimation(exclusive_leader_skill);
  EXPECT_EQ(state(), "attack");
  // The reset leaves the attack but not the RUN flag, which was never taken back, so the machine
  // goes through idle to run again.
  mini.ForceReset();
  EXPECT_EQ(state(), "run");
  mini.StopAnimation(run);
  // A value for which this machine has no state to offer must leave it in idle.
  mini.PlayAnimation(MiniKyaraAnimation(15));
  EXPECT_EQ(state(), "idle");

  // At speed 0 the time set by hand stays: halfway through a clip that moves the arm from 0 to 1
  // it is at 0.5, also three steps later.
  mini.SetAnimatorSpeed(0);
  mini.SetMotionTime(Z8MiniKyara::anim_attack, 0.5f);
  Step(0.1, 3);
  EXPECT_EQ(figure->Find("Body/Arm")->LocalPosition().x, 0.5f);
}

TEST_F(MiniKyaraTest, ClipsAreFoundByTheirEndingsAndLeadBackToTheFirst) {
  Z8MiniKyara& beast = Make("test_beast");
  const auto clipAfter = [&](int frames) {
    return Step(0.1, frames), figure->Get<ClipPlayer>()->Playing()->clip->name;
  };
  EXPECT_EQ(beast.AfAnimator(), nullptr);
  beast.PlayAnimation(damage);
  // The request names no clip; it is matched by ending. Half a second in, the clip of one second
  // still plays, and after three seconds the first in the list has taken over.
  EXPECT_EQ(clipAfter(5), "beast_defense");
  EXPECT_EQ(clipAfter(25), "beast_idle");
  // Starts halfway, so 0.6 seconds are enough to pass the end of the clip.
  beast.SetMotionTime("overrun", 0.5f);
  EXPECT_EQ(clipAfter(6), "beast_idle");
  beast.SetMotionTime("run", 0);
  // No clip ends in _skill, so the request is logged and run goes on, even after 2.5 seconds of a
  // clip that lasts one.
  beast.PlayAnimation(skill);
  EXPECT_EQ(clipAfter(25), "run");
  EXPECT_THAT(log, testing::Contains(testing::HasSubstr("pattern=\"_skill\"")));
  beast.StopAnimation(none);
  EXPECT_EQ(clipAfter(1), "beast_idle");
}

TEST_F(MiniKyaraTest, OrdersMoveAsABlock) {
  const struct {
    const char* name;
    bool disableParticle;
    int body, dust;
  } cases[] = {{"test_mini", false, 6, 11}, {"test_mini", true, 6, 7}, {"test_beast", true, 5, 11}};
  // The second order replaces the first instead of adding to it: dust with its own order 7 ends at
  // 4 + 7 = 11. In test_mini with particles disabled it keeps its 7.
  for (const auto& [name, disableParticle, body, dust] : cases) {
    Z8MiniKyara& mini = Make(name, disableParticle);
    mini.SetOrderInLayer(10, "UI");
    mini.SetOrderInLayer(4, "Default");
    EXPECT_EQ(OrderOf("Body"), body) << name;
    EXPECT_EQ(OrderOf("Dust"), dust) << name;
  }
}

TEST_F(MiniKyaraTest, CombinedPartsLookAsSeparateOnesDo) {
  const auto pose = [&](const char* name) {
    figure->Get<Animator>()->Play("attack");
    Step(0.1, 4);
    const Bitmap picture = Render(world, 200, 200, name);
    // Hidden once pictured, so that it doesn't show in the next picture.
    figure->SetActive(false);
    return picture;
  };
  Make("test_mini");
  // The combiner draws the parts now, so their own renderers must be off or they would be drawn
  // twice.
  EXPECT_FALSE(figure->Find("Body/Arm")->Get<SpriteRenderer>()->IsOn());
  const Bitmap combined = pose("mini_combined");
  // Instantiated without the factory and Init, so its parts stay separate; the scale of 3 matches
  // the default of Make.
  figure = Instantiate(TemplateNamed("test_mini"));
  figure->SetLocalScale(3);
  const Bitmap separate = pose("mini_separate");
  // Makes sure that the red head is in the picture, as two empty pictures would be equal too.
  EXPECT_GT(combined.Get(115, 130).r, combined.Get(115, 130).g + 0.5f);
  for (int i = 0; i < 200 * 200; ++i)
    ASSERT_NEAR(combined.Get(i % 200, i / 200).g, separate.Get(i % 200, i / 200).g, 0.02);
}

TEST_F(MiniKyaraTest, BonesAreMeasuredInTheTemplatesUnits) {
  using Position = Z8MiniKyaraUtil::Z8MiniKyaraPosition;
  // Scaled by 16 and mirrored, yet the head is reported at the template's 0.25, 0.5 and not at -4,
  // 8.
  Make("test_mini", false, {-16, 16, 16});
  EXPECT_EQ(figure->Get<Position>()->GetPositionOfBone(Position::Bone::Head), Vec3(0.25f, 0.5f));
  // The template assigns no transform to this bone, so the error is expected and the position
  // falls back to 0.
  AllowError("ボーンCenterBodyのTransformが設定されていません");
  EXPECT_EQ(figure->Get<Position>()->GetPositionXOfBone(Position::Bone::CenterBody), 0);
}

}  // namespace
