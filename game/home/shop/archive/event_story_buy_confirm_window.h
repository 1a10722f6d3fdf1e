#pragma once

#include "data/shops/archive_shop.h"
#include "popup/windows/popup_window.h"

class Image;
class Text;

namespace Home {

// Tells that a story from the archive shop has been unlocked, and offers to read it.
class EventStoryBuyConfirmWindow : public PopupWindow {
 public:
  void Init(const Manager::ArchiveShopItemTable::Info& archiveShopItemInfo, Callback<> VoiceConfirmActon);

  static void Describe(Description& d);

 private:
  void OnReadButton();

  Ref<Image> iconImage;
  Ref<Text> storyText;
  Callback<> read;
};

}  // namespace Home
