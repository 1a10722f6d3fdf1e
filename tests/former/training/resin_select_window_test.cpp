/*
 * Opens the window for choosing a place in a running Home and checks both of its uses. For a
 * player, the first tap on a banner selects and the second reports the place to the callback given
 * to Init. For a tutorial, the window hands out its banners, icons and button, lifts the icons
 * above the rest and switches its back key off and on.
 */
#include "former/training/resin_select_window.h"

#include "engine/widgets/canvas.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/z8_button.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

using namespace Home;
using namespace Manager;

namespace {

constexpr ResinId town{4}, oldHouse{23};

struct ResinSelectWindowTest : PlayerTest {
  ResinSelectWindowTest() { home.Open(); }
  RunningHome home;
};

TEST_F(ResinSelectWindowTest, SelectsFirstAndGoesOnAtTheSecondTap) {
  SpotIds opened;
  auto& window = Instantiate<ResinSelectWindow>(HomeSceneController::Instance()->ScreenRect.Get());
  window.Init([&](ResinId spot) { opened.push_back(spot); }, [] {}, [] {});
  RunningHome::Pass(1);
  const Z8Button& banner = *window.object.Find("Bottom/Spots/Content/Spot23/Body")->Get<Z8Button>();
  banner.OnClick.Raise();
  RunningHome::Pass(1);
  Render(world);
  // The first tap must only select, even after a second has passed.
  EXPECT_TRUE(opened.empty());
  banner.OnClick.Raise();
  // No time passes after the second tap: the callback runs within the click.
  EXPECT_EQ(opened, SpotIds{oldHouse});
}

TEST_F(ResinSelectWindowTest, LendsItsPartsToATutorial) {
  auto& window = Instantiate<ResinSelectWindow>(HomeSceneController::Instance()->ScreenRect.Get());
  window.Init([](ResinId) {}, [] {}, [] {});
  RunningHome::Pass(1);
  const auto [banner, icon] = window.GetSelectedResin(oldHouse);
  const auto [icons, bottom] = window.GetKobetsuRectTransforms();
  ASSERT_TRUE(banner && icon);
  EXPECT_EQ(icon->Parent(), icons.Get());
  EXPECT_EQ(window.GetOkButton().object.Parent(), bottom.Get());
  EXPECT_EQ(window.GetSelectedResinBanner(oldHouse), banner.Get());
  // The window has no banner for this place, so the pair comes back empty, while
  // GetSelectedResinBanner falls back to the first banner in the list.
  EXPECT_FALSE(window.GetSelectedResin(town)[0]);
  EXPECT_EQ(window.GetSelectedResinBanner(town), &*banner->Parent()->Children().front());

  const Canvas& iconCanvas = *icon->GetInChildren<Canvas>();
  // The canvas's own order is switched off first, so the check below shows that the icon layer
  // call turned it on.
  window.OffCanvasOverrideSorting();
  window.SetForceTutorialBannerScroll(oldHouse);
  window.SetForceTutorialIconLayer();
  EXPECT_TRUE(iconCanvas.OverridesOrder());
  window.ResetForceTutorialIconLayer();
  EXPECT_FALSE(iconCanvas.OverridesOrder());

  // Off comes first and on last, so the binding is seen both to go and to come back. The short
  // pass lets the change take effect before the look.
  for (const bool enabled : {false, true}) {
    window.SetEnabledBackKeyBinding(enabled);
    RunningHome::Pass(0.1);
    EXPECT_EQ(bool(window.object.Find("Area/Back")->Get<BackKeyBinding>()), enabled);
  }
}

}  // namespace
