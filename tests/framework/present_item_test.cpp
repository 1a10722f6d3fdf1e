/*
 * Checks the tile that shows an item with its frame, its count and the time left to get it. The
 * fixture sets the server time to a fixed moment, and Fill gives the tile an end relative to it,
 * so the tests can compare exact texts. One tile is filled several times in a test, since nothing
 * of an earlier item may stay behind. The last test renders a grid of tiles with real pictures.
 */
#include "framework/lists/present_item.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"
#include "tests/framework/network_picture.h"
#include "util/names.h"

namespace {

class PresentItemTest : public TouchTest {
 protected:
  // Runs after the members below are made, so the data manager already exists when it gets its
  // time.
  PresentItemTest() { data.SetServerTime(now); }

  // The part has to exist in the template, as the result of Find is used without a check.
  bool Shows(std::string_view part) const { return item.object.Find(part)->IsActive(); }
  // A hidden part gives an empty text, whatever its label still holds.
  std::string TextOf(std::string_view part) const {
    return Shows(part) ? item.object.Find(part)->Get<Text>()->GetText() : "";
  }
  void Fill(TimeSpan left, int count = 3) { item.Init(sprite, sprite, sprite, count, now + left, true); }

  const DateTime now{2024, 4, 1, 12};
  const Asset<Sprite> sprite = FindAsset<Sprite>("badge");
  Manager::DataManager& data = Object::Create("Data").Add<Manager::DataManager>();
  PresentItem& item = Instantiate<PresentItem>(&canvas);
};

TEST_F(PresentItemTest, TellsHowLongItCanStillBeHad) {
  // Time is given in its largest whole unit and rounded down: 5.5 days become 5 days, 5.5 hours 5
  // hours. Five days are coloured and two are not. An end in the past hides the label, but exactly
  // zero still shows 0 minutes. As the same tile goes through the cases, the label must also come
  // back after it was hidden.
  const std::pair<TimeSpan, const char*> cases[] = {
      {TimeSpan::FromDays(5.5), "<color=#2f3549>あと5日</color>"},
      {TimeSpan::FromDays(2), "あと2日"},
      {TimeSpan::FromMinutes(-1), ""},
      {TimeSpan::FromHours(5.5), "あと5時間"},
      {TimeSpan::FromMinutes(40), "あと40分"},
      {TimeSpan(), "あと0分"},
  };
  for (const auto& [left, text] : cases) {
    Fill(left);
    EXPECT_EQ(TextOf("Left"), text);
  }
}

TEST_F(PresentItemTest, CountsDownForWhatItShowsNow) {
  Fill(TimeSpan::FromMinutes(90));
  // 63 frames of 30 seconds are 31.5 minutes.
  Step(30, 63);
  EXPECT_EQ(TextOf("Left"), "あと59分");
  // The new end must replace the old countdown. It is two days after the start of the test, and
  // the clock has moved on since, so less than two whole days are left and the label says 1.
  Fill(TimeSpan::FromDays(2));
  Step(30, 10);
  EXPECT_EQ(TextOf("Left"), "あと1日");
}

TEST_F(PresentItemTest, HasABadgeForACount) {
  Fill({}, 12);
  EXPECT_EQ(TextOf("Badge/Count"), "12");
  Fill({}, 0);
  EXPECT_FALSE(Shows("Badge"));
  // Switching the labels off must outlast a later Fill, even one with a count and an end that
  // would show them.
  item.DisableCount();
  item.DisableDayCount();
  Fill(TimeSpan::FromDays(2), 5);  // the pictures have arrived
  EXPECT_FALSE(Shows("Badge"));
  EXPECT_FALSE(Shows("Left"));
}

TEST_F(PresentItemTest, FitsIntoAGrid) {
  canvas.Add<GridLayout>().SetCell({100, 100});
  item.SetAutoMainImageScale();
  Fill({});  // the pictures have arrived
  // The tile measures 128 units, so a cell of 100 needs the scale 100 / 128 = 0.78125. Filling the
  // tile afterwards must not reset it.
  EXPECT_EQ(item.object.Find("Picture")->LocalScale(), (Vec3{0.78125f, 0.78125f, 1}));
}

const TemplateFile rewardTemplates("rewards.ui", R"(
template Rewards
  Back    image @fill colour=#6f8fa8
  Frame   win.m "もらえるもの" @c 0,0 640x600
    Cells group @t 0,-100 580x440
      + GridLayout cell=128,128 spacing=16,16 columns=4 align=top
)");

TEST_F(PresentItemTest, Looks) {
  Object& cells = *Instantiate(TemplateNamed("Rewards"), &canvas).Find("Frame/Cells");
  for (int i = 1; i <= 12; ++i) {
    auto& cell = Instantiate<PresentItem>(&cells);
    const int rarity = (i - 1) % 4 + 1;
    cell.Init(NetworkPicture(Format(Util::item_frame_prefix, rarity)),
              NetworkPicture(Format(Util::item_icon_prefix, i)),
              NetworkPicture(Format(Util::item_frame_count_prefix, rarity)), i * i * i,
              now + TimeSpan::FromDays(i * 0.8), i % 3 == 0);
    cell.SetVisibleKakuteiLabel(i == 5);
    if (i == 8) Instantiate<PresentItemMask>(&cell.object).Init({1, 1});
  }
  Render(world);
  Render(world, 720, 1559, "rewards, tall screen");
  EXPECT_THAT(log, testing::IsEmpty());
}

}  // namespace
