/*
 * Plays jumps, punches, shakes and paths on one object, steps through frames of 0.1 s and reads
 * its height after each. The last test completes the tweens made since a mark and looks at which
 * ones are left.
 */
#include "engine/motion/flourishes.h"

#include "tests/engine/world_test.h"

namespace {

using testing::FloatNear;
using testing::Pointwise;

class FlourishesTest : public WorldTest {
 protected:
  FlourishesTest() { object->SetLocalPosition({10, 0}); }

  std::vector<float> Heights(int frames) {
    std::vector<float> heights;
    for (int i = 0; i < frames; ++i) {
      Step();
      heights.push_back(object->LocalPosition().y);
    }
    return heights;
  }

  Ref<Object> object = Object::Create("Star");
};

TEST_F(FlourishesTest, JumpsPunchesAndShakesEndWhereTheyShould) {
  JumpTo(*object, {20, 0}, 4, 2, 0.8);
  // Two jumps share 0.8 s; a quarter into one of them the height is 4 * 4 * 0.25 * 0.75 = 3.
  EXPECT_THAT(Heights(8), Pointwise(FloatNear(0.001), {3, 4, 3, 0, 3, 4, 3, 0}));
  PunchPosition(*object, {0, 8}, 0.5, {.elasticity = 0.5f});
  EXPECT_THAT(Heights(5), Pointwise(FloatNear(0.001), {8, -3, 4, -1, 0}));
  ShakePosition(*object, {0, 30}, 0.5, 30);
  EXPECT_THAT(Heights(2), testing::Contains(testing::Ne(0)));
  // The second shake starts from a shaken place, yet the object must end where it stood before the
  // first.
  ShakePosition(*object, {0, 30}, 0.5, 30);  // amid the first one
  EXPECT_THAT(Heights(5), testing::Contains(testing::Ne(0)));
  EXPECT_EQ(object->LocalPosition(), Vec3(20, 0));
}

TEST_F(FlourishesTest, APathIsTravelledEvenlyThroughItsPoints) {
  // With equal time for each leg it would still be at 1 after 0.2 s. It goes by length, and the
  // repeated point adds none.
  MoveAlong(*object, {{10, 1}, {10, 1}, {10, 40}}, 0.4).SetEase(Ease::Linear);
  EXPECT_THAT(Heights(4), Pointwise(FloatNear(5), {10, 20, 30, 40}));
  MoveAlong(*object, {{30, 60}, {50, 40}}, 0.2).SetEase(Ease::Linear);
  EXPECT_THAT(Heights(2), Pointwise(FloatNear(0.01), {60, 40}));
}

TEST_F(FlourishesTest, OnlyFiniteTweensSinceTheMarkAreCompleted) {
  const Tween older = MoveXTo(*object, 99, 1);
  const TweenMark mark = MarkTweens();
  Tween follower;
  // The follower is made during the completion and so is left playing.
  MoveYTo(*object, 5, 1).OnComplete([&] { follower = ScaleTo(*object, 2, 1); });
  const Tween endless = RotateTo(*object, 90, 1).SetLoops(-1);
  CompleteTweensSince(mark);
  EXPECT_EQ(object->LocalPosition(), Vec3(10, 5));
  EXPECT_TRUE(older.IsPlaying() && endless.IsPlaying() && follower.IsPlaying());
}

}  // namespace
