/*
 * Runs clips and state machines written as text on a small object tree and compares what they
 * moved and called with values worked out by hand. A TemplateFile takes in the text, Play or
 * Animate looks the asset up by name and puts a player on the stage, and Step lets time pass.
 * After that the tests read the fields of Stage and the state of the star. The file has to be made
 * before the lookup. A frame of Levels lasts 0.1 s.
 */
#include "engine/motion/animator.h"

#include "engine/description.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/state_machine.h"
#include "engine/motion/tween.h"
#include "engine/templates/template_file.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pointwise;

// What clips move and call.
struct Stage : Component {
  float level = 3;
  bool isOpen = false;
  std::string title = "none";
  std::vector<std::string> calls;

  void Begin() { calls.push_back("begin"); }
  void Shine(std::string how) { calls.push_back("shine " + how); }
  static void Describe(Description& d) {
    using T = Stage;
    d.Members<&T::level, &T::isOpen, &T::title>();
    d.Members<&T::Begin, &T::Shine>();
  }
};

// The levels tell which clip is at work and how far it is: idle holds 1, run climbs from 10 to 14,
// win from 20 to 24, glow holds 100. So 12 means run after 0.2 s, and 6 is an even mix of idle at
// 1 and run at 11.
constexpr const char* hero = R"(
animator hero
  bool RUN
  int mood 2
  trigger WIN
  state idle   clip=idle
  state run    clip=run loop=1
  state win    clip=win speed=2
  go any  win   WIN
  go idle run   RUN fade=0.2
  go run  idle  !RUN
  go run  idle  mood>4
  go win  idle  at=1
  layer glow weight=0
    state off
    state on clip=glow
clip idle 1
  . level 0:1
clip run 0.4
  . level 0:10 0.4:14
clip win 0.4
  . level 0:20 0.4:24
  Icon/Star x 0:5
clip glow 1
  . level 0:100
)";

auto Near(const std::vector<float>& values) { return Pointwise(FloatNear(1e-4), values); }

class AnimatorTest : public WorldTest {
 protected:
  const TemplateFile heroFile{"hero.ui", hero};
  Stage& stage = Object::Create("Stage").Add<Stage>();
  // Clips name their targets by the path from the stage, so this nesting is what Icon/Star finds.
  Object& star = Object::Create("Star", &Object::Create("Icon", &stage.object));

  std::vector<float> Levels(int frames) {
    std::vector<float> levels;
    for (int i = 0; i < frames; ++i) {
      Step();
      levels.push_back(stage.level);
    }
    return levels;
  }
  ClipPlayer& Play(std::string_view clip) {
    auto& player = stage.object.Add<ClipPlayer>();
    player.Clips().emplace_back().clip = FindAsset<Clip>(clip);
    player.Play();
    return player;
  }
  Animator& Animate(std::string_view machine) {
    auto& animator = stage.object.Add<Animator>();
    animator.SetMachine(FindAsset<StateMachine>(machine));
    return animator;
  }
};

TEST_F(AnimatorTest, ClipsMovePropertiesByName) {
  AllowError("Stage: clip all:");
  const TemplateFile file("clips.ui", R"(
clip all 0.4
  .          level     0:0 0.2:4 0.4:0,inQuad
  .          isOpen    0.1:true 0.3:false
  .          title     0:first 0.2:"second one"
  Icon/Star  position  0:0,0 0.4:8,4
  Icon/Star  scale     0:1 0.4:2
  Icon/Star  rotation  0:0 0.4:40
  Icon/Star  active    0:1 0.4:0
  Icon       Stage.level  0:1
  Icon/Moon  x         0:1
)");
  Play("all");
  EXPECT_THAT(Levels(1), ElementsAre(2));
  EXPECT_TRUE(stage.isOpen);
  EXPECT_EQ(stage.title, "first");
  // At 0.3 s half the time from 4 to 0 has passed; inQuad makes that a quarter of the way, so 4 -
  // 1 = 3.
  EXPECT_THAT(Levels(2), Near({4, 3}));
  EXPECT_FALSE(stage.isOpen);
  EXPECT_EQ(stage.title, "second one");
  EXPECT_EQ(star.AnchoredPosition(), Vec2(6, 3));
  EXPECT_EQ(star.LocalScale(), Vec3(1.75, 1.75, 1.75));
  EXPECT_EQ(star.LocalRotation(), Vec3(0, 0, 30));
  EXPECT_TRUE(star.IsActiveSelf());
  Step();
  EXPECT_FALSE(star.IsActiveSelf());
  // Icon carries no Stage and has no child Moon. Both tracks are reported, and the others still
  // move.
  EXPECT_THAT(log, ElementsAre("Stage: clip all: Icon has no Stage.level", "Stage: clip all: there is no Icon/Moon"));
}

TEST_F(AnimatorTest, ClipsCallOperationsOnTheirWay) {
  AllowError("a clip calls Burn");
  const TemplateFile file("clips.ui", R"(
clip loud 0.3 loop=1
  0 call Begin
  0.1 call Shine bright
  0.3 call Shine "at the end"
  0.2 call Burn
)");
  ClipPlayer& player = Play("loud");
  struct Late : Component {  // operations come when all has moved, before late updates
    std::vector<std::string>* calls = nullptr;
    void OnLateUpdate() override { calls->push_back("late"); }
  };
  Object::Create("Late").Add<Late>().calls = &stage.calls;
  Step(0.1, 3);
  // The third frame reaches 0.3 s, where the loop closes: the call at the end comes first, then
  // Begin of the next round.
  EXPECT_THAT(stage.calls, ElementsAre("begin", "shine bright", "late", "late", "shine at the end", "begin", "late"));
  EXPECT_THAT(log, ElementsAre(HasSubstr("Stage: a clip calls Burn")));
  stage.calls.clear();
  Step(0.6);  // a long frame leaves out none
  // Two rounds of 0.3 s bring bright, the end and Begin twice, which makes six, and one late.
  EXPECT_EQ(stage.calls.size(), 7);
  player.Stop();
  Step(0.3);
  EXPECT_EQ(stage.calls.size(), 8);
}

TEST_F(AnimatorTest, PlaysClipsAtTheirSpeedAndTime) {
  const TemplateFile file("clips.ui", R"(
clip steps 1 loop=1
  . level 0:0 1:10
)");
  ClipPlayer& player = Play("steps");
  player.Clips()[0].speed = 0.5;
  player.Clips()[0].time = 0.6;
  // Shows the set time without letting any pass: 0.6 of the way to 10 is 6. At half speed a frame
  // then adds 0.05 s, or 0.5.
  player.Sample();
  EXPECT_FLOAT_EQ(stage.level, 6);
  EXPECT_THAT(Levels(2), Near({6.5, 7}));
  player.SetOn(false);
  EXPECT_THAT(Levels(1), Near({7}));
  player.SetOn(true);  // from its start again
  EXPECT_THAT(Levels(1), Near({0.5}));
}

TEST_F(AnimatorTest, GoesItsWays) {
  Animator& animator = Animate("hero");
  EXPECT_THAT(Levels(2), ElementsAre(1, 1));

  animator.SetBool("RUN", true);  // a cross-fade of two frames
  // The frame that takes the way still shows idle, as the fade begins with a share of 0 for run.
  EXPECT_THAT(Levels(1), ElementsAre(1));
  EXPECT_EQ(animator.Current().name, "idle");
  EXPECT_EQ(animator.Next().name, "run");
  // Run plays while it fades in: half of 1 and half of 11 is 6, then come 12 in full, 13, and 10
  // where the loop starts over.
  EXPECT_THAT(Levels(4), Near({6, 12, 13, 10}));
  EXPECT_EQ(animator.Current().name, "run");
  EXPECT_EQ(animator.Next().length, 0);
  EXPECT_NEAR(animator.Current().share, 1, 1e-6);

  animator.SetTrigger("WIN");  // at twice the speed, then back to idle and, as RUN still holds, on
  EXPECT_THAT(Levels(1), ElementsAre(20));
  EXPECT_FLOAT_EQ(animator.Current().length, 0.2f);
  EXPECT_EQ(star.AnchoredPosition().x, 5);
  // Win lasts 0.4 / 2 = 0.2 s. After 0.1 s its clip stands at 0.2 s, so 22; at its end at=1 leads
  // to idle. The trigger is used up by then, or the way from any state would lead to win again.
  EXPECT_THAT(Levels(2), Near({22, 1}));
  EXPECT_EQ(star.AnchoredPosition().x, 0);  // only the clip of "win" moves it
  EXPECT_THAT(Levels(3), Near({1, 6, 12}));

  animator.SetInt("mood", 5);
  EXPECT_THAT(Levels(1), ElementsAre(1));
  animator.SetBool("FLY", true);
  EXPECT_THAT(log, ElementsAre("Stage: its animator has no parameter FLY"));
  EXPECT_TRUE(animator.HasParameterContaining("RU"));
  // Letter case counts, and the state named run is no parameter.
  EXPECT_FALSE(animator.HasParameterContaining("run"));
}

TEST_F(AnimatorTest, PlaysWhatCodeAsksFor) {
  AllowError("Stage: its animator has no state fly");
  Animator& animator = Animate("hero");
  // Without RUN the way from run back to idle would be open.
  animator.SetBool("RUN", true);
  animator.Play("run");
  EXPECT_EQ(animator.Current().name, "run");
  EXPECT_THAT(Levels(2), Near({11, 12}));
  animator.Play("run");  // again from its start
  EXPECT_THAT(Levels(1), Near({11}));
  animator.Play("run", 0, 0.5);
  // Begins at half of the clip, at 12, and the frame adds 1.
  EXPECT_THAT(Levels(1), Near({13}));
  animator.SetSpeed(0);
  EXPECT_THAT(Levels(2), Near({13, 13}));
  animator.SetSpeed(1);
  animator.CrossFade("win", 0.4);
  EXPECT_EQ(animator.Next().name, "win");
  animator.Play("fly");
  EXPECT_THAT(log, ElementsAre("Stage: its animator has no state fly"));
}

TEST_F(AnimatorTest, LayersCoverEachOtherByTheirWeight) {
  Animator& animator = Animate("hero");
  animator.Play("on", 1);
  EXPECT_THAT(Levels(1), ElementsAre(1));
  animator.SetLayerWeight(1, 0.5);
  // Half of 1 and half of 100.
  EXPECT_THAT(Levels(1), ElementsAre(50.5));
  animator.Play("off", 1);  // without a clip it covers nothing
  EXPECT_THAT(Levels(1), ElementsAre(1));
}

TEST_F(AnimatorTest, BeginsAnewWhenItWasOff) {
  Animator& animator = Animate("hero");
  animator.SetBool("RUN", true);
  animator.Play("run");
  Levels(1);
  animator.SetOn(false);
  animator.SetOn(true);
  EXPECT_EQ(animator.Current().name, "idle");
  Levels(1);
  EXPECT_EQ(animator.Next().name, "run");  // parameters stay

  animator.SetOn(false);
  animator.Play("win");  // it will begin there
  Levels(2);
  // While it is off, Play notes the state but moves nothing.
  EXPECT_NE(stage.level, 20);
  animator.SetOn(true);
  EXPECT_THAT(Levels(1), Near({22}));
}

TEST_F(AnimatorTest, PutsBackWhatItMovedIfAsked) {
  Animator& animator = Animate("hero");
  Levels(1);
  stage.object.SetActive(false);
  EXPECT_EQ(stage.level, 1);
  stage.object.SetActive(true);
  // Set after the first run, so that the value put back at the end can be told from the 1 that
  // idle left.
  stage.level = 7;
  animator.SetPutsBack(true);
  animator.Play("win");
  Levels(1);
  stage.object.SetActive(false);
  EXPECT_EQ(stage.level, 7);
}

// It shows its first moment in the frame that switches it on, after that frame's tweens.
TEST_F(AnimatorTest, ShowsItsStateInTheFrameThatShowsIt) {
  Animator& animator = Animate("hero");
  stage.object.SetActive(false);
  DelayedCall(0.1, {animator, [&] { stage.object.SetActive(true), animator.Play("win"); }});
  Step();
  // 20 and not 22: no time passes for win in the frame that shows it.
  EXPECT_EQ(stage.level, 20);
}

TEST_F(AnimatorTest, SurvivesClipsThatHideIt) {
  const TemplateFile file("hide.ui", R"(
animator hide
  state first clip=away
clip away 0.1
  . level 0:5
  . active 0:1 0.1:0
  . isOpen 0:true
)");
  // The track that hides the object stands between two others, so it is switched off amid its own
  // clip. Level goes back to the 3 of Stage, but the object stays hidden.
  Animate("hide").SetPutsBack(true);
  Step(0.1, 3);
  EXPECT_FALSE(stage.object.IsActive());
  EXPECT_EQ(stage.level, 3);
}

}  // namespace
