// Asks for confirmation before the player sends a gift in a live stream.
#pragma once

#include "engine/component.h"
#include "minigames/af2025/live/gift_list_window.h"

namespace AF2025 {

class GiftConfirmWindow : public Component {
 public:
  // charaId: the character who gets the gift. hasCoin: how many coins the player has.
  void SetUpView(int charaId, const LiveGift& gift, int hasCoin, std::function<void()> confirmCallback);
  void Show() { object.SetActive(true); }
  void Hide() { object.SetActive(false); }
  void TouchBack();
  void TouchGiftConfirm();

  static void Describe(Description& d);

 private:
  Ref<Text> giftConfirmWindowText, costText, beforeCoinText, afterCoinText;
  Ref<Image> giftIcon, charaIcon;
  std::function<void()> confirm;
};

}  // namespace AF2025
