#pragma once

#include "data/shops/archive_shop.h"
#include "popup/windows/popup_window.h"

class Image;
class Text;

namespace Home {

// Tells the player that they have unlocked a story in the archive shop, and offers to open it.
class EventStoryBuyConfirmWindow : public PopupWindow {
 public:
  // VoiceConfirmActon runs when the player wants to read the story now; it must start it.
  void Init(const Manager::ArchiveShopItemTable::Info& archiveShopItemInfo, Callback<> VoiceConfirmActon);

  static void Describe(Description& d);

 private:
  void OnReadButton();

  Ref<Image> iconImage;
  Ref<Text> storyText;
  Callback<> read;
};

}  // namespace Home
