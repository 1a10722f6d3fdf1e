// The windows between a locked event story and its unlocking.
#pragma once

#include "popup/windows/popup_window.h"
#include "util/ids.h"

class Image;
class Text;
class Toggle;

namespace Home {

struct CheckNotice {
  std::string eventName, description, supplement;
  std::function<void()> remember;  // writes the setting that keeps it away
};

// How the stories of a reprinted event, or the goods of its archive shop, can be had.
enum class ReprintNoticeType { Shop, Story, CaulisReplay, StoryWithoutShop };
CheckNotice ReprintNotice(ReprintNoticeType type, std::string eventName, std::string_view pointItemName);

// A notice with a box that the player ticks not to see it again.
class CheckNoticeWindow : public PopupWindow {
 public:
  void Init(CheckNotice notice, Callback<> then);

  static void Describe(Description& d);

 private:
  void Close();

  Ref<Object> frame;
  Ref<Text> mainText;
  Ref<Toggle> checkButton;
  std::function<void()> remember;
};

// A window that shows a key and how many the player has.
class KeyWindow : public PopupWindow {
 public:
  static void Describe(Description& d);

 protected:
  void Show(Manager::ItemID key, std::string description, std::string counts);

 private:
  Ref<Image> iconImage, frameImage;
  Ref<Text> descriptionText, countText;
};

class EventConditionWindow : public KeyWindow {
 public:
  // The question's format takes the key's name as {0}. It stays open until OnCloseButton.
  void Init(std::string_view question, int keyCount, Manager::ItemID key, Callback<> open);

  static void Describe(Description& d);

 private:
  void OnOpenButton() { open(); }
  Callback<> open;
};

class EventNoItemWindow : public KeyWindow {
 public:
  void InitEventNoItemWindow(Manager::ItemID key, int needed, std::function<void()> wayBack);  // from the shops

  static void Describe(Description& d);

 private:
  void OnGoToShopButton();

  std::function<void()> wayBack;
};

class EventCampaignConfirmWindow : public PopupWindow {
 public:
  void Init(Callback<> rleaseKeyOpen, Callback<> pickUpOpen);

  static void Describe(Description& d);

 private:
  void Choose(bool usesKey);
  Callback<> rleaseKeyOpen, pickUpOpen;
};

void MoveArchiveShop(Manager::ArchiveShopId shop);

}  // namespace Home
