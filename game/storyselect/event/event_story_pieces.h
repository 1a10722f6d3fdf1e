// Pieces about event stories that other features show.
#pragma once

#include "data/shops/archive_shop.h"
#include "popup/windows/popup_window.h"

class Image;
class Text;

namespace Home {

// One event chapter to choose among several.
class SelectStoryShortBanner : public Component {
 public:
  void Init(int chapterId, Callback<int> onBannerEvent);
  void SetSelected() { selectFrame->SetActive(true); }
  void SetUnSelected() { selectFrame->SetActive(false); }
  int ChapterId() const { return chapterId; }

  static void Describe(Description& d);

 private:
  void OnTap() { onBannerEvent(chapterId); }

  Ref<Image> shotBanner;
  Ref<Object> selectFrame;
  int chapterId = 0;
  Callback<int> onBannerEvent;
};

// The label of the toggle that limits a list of reprints to those with locked stories.
class EventStorySortButton : public Component {
 public:
  void SetSortText(bool isEventStoryLocked, bool isDevereru);

  static void Describe(Description& d);

 private:
  Ref<Text> sortIconReverseObj;
};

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
