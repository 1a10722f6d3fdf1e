/*
 * Shows one country's spots as icons, moves the map picture to that country and covers it with an
 * event picture if the spots have one. Init connects the arrows and the swipe area to a callback;
 * Show then fills a pool of icons that only grows, and passes on to ScrollCountryMap and
 * SetEventBackground. A change of background is a task that the next change stops halfway, so
 * eventBgActive and eventBackgroundName are updated along the way and tell the next task where to
 * go on.
 */
#include "training/entry/spots/spot_map.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/z8_button.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"

using namespace Home;
using namespace Manager;

static const KnownComponent<SpotMap> knownMap;
static const KnownComponent<ResinSelectSlide> knownSlide;

namespace {

// The picture of the selected spot has priority, then that of the recommended one, then the first that any spot has.
std::string BackgroundOf(const SpotMap::Contents& contents) {
  // A selected spot ends the search even if its own name is empty. With the names "", "x" and "y",
  // where "y" is that of the recommended spot and none is selected, name becomes "", then "x",
  // then "y". An empty result shows the bare map.
  std::string name;
  for (const ResinId id : contents.spots) {
    if (id == contents.selected) return SpotOf(id).bg_name;
    if (id == contents.recommended || name.empty()) name = SpotOf(id).bg_name;
  }
  return name;
}

}  // namespace

void ResinSelectSlide::OnPointerDown(PointerEvent& event) {
  Z8ButtonSlide::OnPointerDown(event);
  Raise(true);
}

void ResinSelectSlide::OnPointerClick(PointerEvent& event) {
  Z8ButtonSlide::OnPointerClick(event);
  Raise(false);
}

// Lowers the area as the click does, so that it doesn't stay above the icons when the pointer
// leaves without a click.
void ResinSelectSlide::OnPointerExit(PointerEvent& event) {
  Z8ButtonSlide::OnPointerExit(event);
  Raise(false);
}

void ResinSelectSlide::Raise(bool isRaised) const { object.Get<Canvas>()->SetOverridesOrder(isRaised); }

// ---- the map

void SpotMap::Init(std::function<void(bool)> changeCountry) {
  // The picture's own size is known only once it has loaded, so it is set in the callback.
  ShowSprite(*bgImage, Util::ikusei_junbi_haikei, {*this, [this] { bgImage->SetNativeSize(); }});
  countrySlideButton->object.SetActive(!IsForcedEntry());
  // A swipe with a negative x passes true, as does arrow 0, the left one.
  countrySlideButton->OnSlide.Add(*this,
                                  [changeCountry](const PointerEvent& swipe) { changeCountry(swipe.delta.x < 0); });
  for (size_t i = 0; i < arrows.size(); ++i)
    arrows[i]->OnClick.Add(*this, [changeCountry, i] { changeCountry(i == 0); });
  StartArrowsAnim();
}

void SpotMap::StartArrowsAnim() {
  MoveAnchoredXTo(*arrowPictures[0], 10, 0.35).SetLoops(-1, Loop::BackAndForth);
  MoveAnchoredXTo(*arrowPictures[1], -10, 0.35).SetLoops(-1, Loop::BackAndForth);
}

void SpotMap::Show(const Contents& contents) {
  constexpr float drop = 75;
  // Icons are reused and never removed here: after five spots, a country with three leaves two
  // icons reset and hidden.
  while (resinIcons.size() < contents.spots.size())
    resinIcons.emplace_back(Instantiate<ResinIcon>(resinIconParent.Get()));
  // Every icon is reset before any is filled, because filling adds a click handler without
  // removing the old one. A reused icon would otherwise still answer for its former spot.
  for (const auto& icon : resinIcons) icon->ResetInfo();
  for (size_t i = 0; i < contents.spots.size(); ++i) {
    const Spot& spot = SpotOf(contents.spots[i]);
    ResinIcon& icon = *resinIcons[i];
    icon.SetInfo(
        spot, spot.id == contents.recommended, [onTap = contents.onTap, id = spot.id] { onTap(id); },
        contents.marksSelected && spot.id == contents.selected);
    // The icon starts 75 units away from its place and moves there while it fades in.
    icon.object.SetAnchoredPosition(spot.coord + Vec2{0, drop});
    MoveAnchoredYTo(icon.object, spot.coord.y, mapAnimTime);
    FadeIn(icon, i);
  }
  // Icons lower on the map are drawn behind the names of those above them.
  std::vector<ResinIcon*> upwards;
  for (size_t i = 0; i < contents.spots.size(); ++i) upwards.push_back(&*resinIcons[i]);
  // Each icon in turn is moved to the end of the drawing order, so the one with the greatest y
  // ends up in front. Heights of 40, -10 and 90 are drawn as -10, 40, 90; equal heights keep the
  // order of the list.
  std::ranges::stable_sort(upwards, {}, [](const ResinIcon* icon) { return SpotOf(icon->Id()).coord.y; });
  for (ResinIcon* icon : upwards) icon->object.SetAsLast();
  ScrollCountryMap(contents.tab);
  SetEventBackground(BackgroundOf(contents));
}

void SpotMap::FadeIn(SpotView& view, size_t place) {
  // Only the fade is staggered: the view at place 2 begins after 0.2 seconds and is fully visible
  // at 0.5.
  FadeTo(view.Group(), 1, mapAnimTime).SetEase(Ease::Linear).SetDelay(stagger * double(place)).OnComplete([&view] {
    view.OnAppeared();
  });
}

// Null if no icon shows this spot. A reset icon has lost its id, so spots of the country shown
// before aren't found.
ResinIcon* SpotMap::IconOf(ResinId spot) const {
  const auto found = std::ranges::find_if(resinIcons, [spot](const auto& icon) { return icon->Id() == spot; });
  return found == resinIcons.end() ? nullptr : found->Get();
}

void SpotMap::HideIconEffects() {
  for (const auto& icon : resinIcons) icon->HideIconEffect();
}

// ---- the pictures behind the icons

Vec2 SpotMap::GetActualCountryBgPos(CountryTabType tab) {
  constexpr Vec2 central{-13.3f, 262.4f};
  // Indexed by the tab, from Central to Courtyard, so the order must follow CountryTabType.
  // NotSelected is -1, which becomes a huge size_t and falls through to the zero position.
  constexpr Vec2 positions[] = {central, {-283, -52}, {-498, 328}, {475, 328}, {-141, 1008}, {0, 0}, central};
  return size_t(tab) < std::size(positions) ? positions[size_t(tab)] : Vec2{};
}

void SpotMap::ScrollCountryMap(CountryTabType next) {
  // The earlier movement jumps to its end first, so that two movements don't pull at the same
  // picture. The event tab leaves the map where it is.
  CompleteTweensOf(bgImage->object);
  if (next != CountryTabType::Event) MoveAnchoredTo(bgImage->object, GetActualCountryBgPos(next), mapAnimTime);
}

void SpotMap::SetEventBackground(std::string fileName) {
  // Stops an earlier change that may still be waiting for its picture, which would otherwise
  // replace the newer one.
  backgroundChange.Stop();
  backgroundChange = StartTask(ChangeBackground(std::move(fileName)));
}

Task<> SpotMap::ChangeBackground(std::string fileName) {
  // From picture A to B, this fades A out, loads B and fades it in. From A to an empty name it
  // only fades out, and eventBackgroundName stays A, so a return to A needs no loading. If A is
  // already shown and wanted again, neither branch runs.
  if (eventBgActive && fileName != eventBackgroundName) co_await FadeBackground(false);
  if (!eventBgActive && !fileName.empty()) {
    if (fileName != eventBackgroundName) {
      const Asset<Sprite> picture = co_await ResourceManager::Instance()->GetSpriteAsync(fileName);
      eventBgImage->SetSprite(picture);
      eventBgImage->SetNativeSize();
      // Noted only after the sprite is set: a task stopped during the loading leaves the name of
      // the picture that is really there.
      eventBackgroundName = fileName;
    }
    co_await FadeBackground(true);
  }
  // Drops a request to skip that no fade has used up, so it can't affect a later change.
  eventBackgroundAnimationSkip = false;
}

// The tweens finish by themselves, even if another change replaces this one.
Task<> SpotMap::FadeBackground(bool isIn) {
  constexpr float eventBgStartHeight = 500, eventBgCenterHeight = 250;
  // The request to skip covers one fade: when A gives way to B, A vanishes at once but B still
  // fades in.
  const double seconds = std::exchange(eventBackgroundAnimationSkip, false) ? 0 : mapAnimTime;
  Object& picture = eventBgImage->object;
  // Set before the wait, so that if this task is stopped, the next one sees the state the picture
  // is heading for.
  eventBgActive = isIn;
  picture.SetActive(true);
  // A fade-out left running would switch the picture off at its end, even while it is fading in
  // again.
  KillTweensOf(picture);
  KillTweensOf(*eventBgImage);
  MoveYTo(picture, isIn ? eventBgCenterHeight : eventBgStartHeight, seconds);
  FadeTo(*eventBgImage, isIn ? 1 : 0, seconds).OnComplete([&picture, isIn] { picture.SetActive(isIn); });
  co_await Seconds(seconds);
}

void SpotMap::Describe(Description& d) {
  using T = SpotMap;
  d.Members<&T::bgImage, &T::eventBgImage, &T::countrySlideButton, &T::resinIconParent, &T::arrows,
            &T::arrowPictures>();
}

// The layout is brought up to date first, because sizes and positions are read from it. Position 1
// is the top and 0 the end. With content of 1000 in a list of 400, the range is 600; a banner 100
// high with its centre at -350 has 300 above it, which gives 0.5. No banner, or content that fits,
// gives 1.
void FixResinBannerScroll(ScrollView& list, const ResinBaseBanner* banner) {
  LayoutNow();
  const float range = list.content->Size().y - list.object.Size().y;
  const float above = banner ? -banner->object.AnchoredPosition().y - banner->GetResinBannerHeight() / 2 : 0;
  list.Stop();
  list.SetVerticalPosition(range > 0 ? 1 - std::clamp(above / range, 0.f, 1.f) : 1);
}
