/*
 * Shows a chapter's short banner with a frame for the selected state, and passes the chapter id to
 * the callback when tapped. The sprite name comes from that id: 3 gives event_short_banner_3.
 */
#include "events/campaigns/welcome/select_story_short_banner.h"

#include "core/format.h"
#include "resources/show_sprite.h"

namespace Home {

static const KnownComponent<SelectStoryShortBanner> knownSelectStoryShortBanner;

void SelectStoryShortBanner::Init(int chapterId, Callback<int> onBannerEvent) {
  this->chapterId = chapterId;
  this->onBannerEvent = std::move(onBannerEvent);
  ShowSprite(*shotBanner, Format("event_short_banner_{0}", chapterId));
  SetUnSelected();
}

void SelectStoryShortBanner::Describe(Description& d) {
  using T = SelectStoryShortBanner;
  d.Members<&T::shotBanner, &T::selectFrame, &T::OnTap>();
}

}  // namespace Home
