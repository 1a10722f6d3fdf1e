// The gifts that the player can send in a live stream. Each gift is listed once for every character in the stream.
#pragma once

#include "data/april/af2025_tables.h"
#include "engine/component.h"

class Image;
class ScrollView;
class Text;

namespace AF2025 {

struct LiveData;
using LiveGift = Manager::AF2025LiveGiftDataTable::AF2025LiveGiftDataInfo;

class GiftItem : public Component {
 public:
  void Init(const LiveGift& gift, int characterId, std::function<void()> tapIconCallback);
  void SetButtonEnable(int coins);  // greys the gift if it costs more than `coins`; a tap then says so
  void tapIcon() { tapped(); }
  static void Describe(Description& d);

 private:
  Ref<Image> itemIcon, charaIcon;
  Ref<Text> costText;
  Ref<Object> disabledCover;
  int cost = 0;
  std::function<void()> tapped;
};

class GiftListWindow : public Component {
 public:
  using OnGift = std::function<void(int characterId, const LiveGift& gift)>;
  void Init(const LiveData& live, OnGift onGiftClick);
  void UpdateGiftIconsAndCoinNum(int coins);
  void SaveAnchoredPositionX(int liveId) const;  // stores on this device how far the list is scrolled

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void CheckGiftNumAndSetScroll(int liveId);

  Ref<ScrollView> scrollRect;
  Ref<Object> content, leftArrow, rightArrow;
  Ref<Text> coinNumText;
  Ref<Image> coinIcon;
  std::vector<Ref<GiftItem>> giftItems;
};

}  // namespace AF2025
