/*
 * Builds a horizontal list of gifts and keeps its prices, covers and arrows in step with the
 * player's coins and the scroll position. Init creates the items, marks those that cost too much,
 * and then restores the scroll position stored for this live. A tap on an item passes its
 * character and gift to the callback given to Init. UpdateGiftIconsAndCoinNum has to be called
 * again whenever the coins change.
 */
#include "minigames/af2025/live/gift_list_window.h"

#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "minigames/af2025/af2025_util.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

namespace AF2025 {

using namespace AF2025Util;

// ---- a gift for somebody

void GiftItem::Init(const LiveGift& gift, int characterId, std::function<void()> tapIconCallback) {
  const auto& pictures = Manager::ResourceManager::Instance();
  itemIcon->SetSprite(pictures->GetSpriteDirect(fmt::format("{}{}", AF2025_LIVE_GIFT_ICON, gift.id)));
  charaIcon->SetSprite(pictures->GetSpriteDirect(fmt::format("{}{}", AF2025_FACE_ICON, characterId)));
  costText->SetText(std::to_string(gift.cost_num));
  cost = gift.cost_num;
  tapped = std::move(tapIconCallback);
}

// A gift that costs exactly the remaining coins stays uncovered: 30 coins are enough for a cost of
// 30.
void GiftItem::SetButtonEnable(int coins) { disabledCover->SetActive(coins < cost); }

void GiftItem::Describe(Description& d) {
  using T = GiftItem;
  d.Members<&T::itemIcon, &T::charaIcon, &T::costText, &T::disabledCover, &T::tapIcon>();
}

// ---- the list

static const KnownComponent<GiftListWindow> knownGiftListWindow;

void GiftListWindow::Init(const LiveData& live, OnGift onGiftClick) {
  const auto& cast = FanClub().LiveDataInfoTable->GetInfoList(live.playingId);
  for (const int character : {cast.streaming_char_id, cast.guest_char_id_1, cast.guest_char_id_2}) {
    // An id of 0 marks an empty place in the cast. With one guest and 8 gifts, the list gets 16
    // items, grouped by character.
    if (character == 0) continue;
    for (const LiveGift& gift : FanClub().LiveGiftDataTable->InfoList) {
      GiftItem& item = Instantiate<GiftItem>(&*content);
      // The lambda holds its own copies of the gift and the callback, so it doesn't depend on
      // Init's arguments after Init returns.
      item.Init(gift, character, [=] { onGiftClick(character, gift); });
      giftItems.emplace_back(item);
    }
  }
  ShowSprite(*coinIcon, GetCostItemIconFileName());
  UpdateGiftIconsAndCoinNum(live.hasCoin);
  CheckGiftNumAndSetScroll(live.playingId);
}

void GiftListWindow::CheckGiftNumAndSetScroll(int liveId) {
  // The sizes compared below are right only once the new items have been laid out.
  LayoutNow();
  scrollRect->horizontal = content->Size().x > scrollRect->object.Size().x;
  if (scrollRect->horizontal) content->SetAnchoredPosition({GetLiveGiftScrollPosX(liveId), 0});
}

void GiftListWindow::UpdateGiftIconsAndCoinNum(int coins) {
  coinNumText->SetText(std::to_string(coins));
  for (const Ref<GiftItem>& item : giftItems) item->SetButtonEnable(coins);
}

void GiftListWindow::SaveAnchoredPositionX(int liveId) const {
  // A list that fits its view has no position worth storing, so the stored one is left alone.
  if (scrollRect->horizontal) SaveLiveGiftScrollPosX(liveId, content->AnchoredPosition().x);
}

void GiftListWindow::OnUpdate() {
  constexpr float showArrowOffset = 2;
  // x falls from 0 to -hidden as the list scrolls. With a content width of 1000 and a view of 600,
  // hidden is 400: the left arrow shows below -2, the right one above -398. The offset keeps small
  // deviations at either end from showing an arrow.
  const float x = content->AnchoredPosition().x, hidden = content->Size().x - scrollRect->object.Size().x;
  leftArrow->SetActive(scrollRect->horizontal && x < -showArrowOffset);
  rightArrow->SetActive(scrollRect->horizontal && x > showArrowOffset - hidden);
}

void GiftListWindow::Describe(Description& d) {
  using T = GiftListWindow;
  d.Members<&T::scrollRect, &T::content, &T::leftArrow, &T::rightArrow, &T::coinNumText, &T::coinIcon>();
}

}  // namespace AF2025
