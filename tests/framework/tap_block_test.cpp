/*
 * Checks that a block on taps lasts exactly as long as its holders, whether it shows a cover or
 * switches controls off.
 */
#include "framework/controls/tap_block.h"

#include "engine/widgets/canvas_group.h"
#include "tests/engine/world_test.h"

namespace {

using TapBlockTest = WorldTest;

// The block lives in the coroutine's frame, so stopping the task ends it before the second is
// over.
Task<> Hold(Ref<Object> cover) {
  const TapBlock block(cover);
  co_await Seconds(1);
}

TEST_F(TapBlockTest, EndsWithTheLastOfThoseThatBlockTheSame) {
  Object& cover = Object::Create("cover");
  cover.SetActive(false);
  Work stopped = StartGlobalTask(Hold(cover));
  {
    // The two blocks overlap instead of nesting: the older one goes first, and the cover has to
    // stay until this one ends too.
    const TapBlock inner{Ref(cover)};
    stopped.Stop();
    EXPECT_TRUE(cover.IsActive());
  }
  EXPECT_FALSE(cover.IsActive());
}

TEST_F(TapBlockTest, SwitchesControlsOffAndOutlivesThem) {
  CanvasGroup& controls = Object::Create("controls").Add<CanvasGroup>();
  auto block = std::make_unique<TapBlock>(Ref(controls));
  EXPECT_FALSE(controls.IsInteractable());
  // The block outlives its controls on purpose, so its destructor has to cope with a reference to
  // an object that is gone.
  Destroy(controls.object);
  Step();
  block.reset();
}

}  // namespace
