/*
 * Checks which chapter the column settles on when a drag ends.
 */
#include "framework/lists/snapping_column.h"

#include "tests/engine/world_test.h"

using SnappingColumnTest = WorldTest;

TEST_F(SnappingColumnTest, ALongDragGoesOnAndAShortOneFallsBack) {
  auto& scroll = Object::Create("Scroll").Add<StorySelectChapterScrollRect>();
  scroll.Init(5, 0.5f, {});
  // Five chapters lie 0.25 apart between 0 and 1, so 0.7 is 2.8 steps and gives 3. Halves go to
  // the even chapter: 0.625 is 2.5 and gives 2, 0.875 is 3.5 and gives 4. Places beyond the ends
  // give the first or last.
  const struct {
    float from, to;
    int page;
  } drags[] = {{0.5f, 0.6f, 2},     {0.5f, 0.7f, 3},     {0.5f, 0.3f, 1}, {0.5f, 0.625f, 2},
               {0.625f, 0.625f, 2}, {0.875f, 0.875f, 4}, {1, 1.3f, 4},    {0, -0.3f, 0}};
  for (const auto& drag : drags) EXPECT_EQ(scroll.CalcNextChapter(drag.from, drag.to), drag.page) << drag.to;
}
