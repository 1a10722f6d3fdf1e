// The windows that the player may see before unlocking an event story.
#pragma once

#include "popup/windows/popup_window.h"
#include "util/ids.h"

class Image;
class Text;
class Toggle;

namespace Home {

struct CheckNotice {
  std::string eventName, description, supplement;
  std::function<void()> remember;  // stores that the player doesn't want to see the notice again
};

// Says how to get the stories of a reprinted event, or the goods in its archive shop.
enum class ReprintNoticeType { Shop, Story, CaulisReplay, StoryWithoutShop };
CheckNotice ReprintNotice(ReprintNoticeType type, std::string eventName, std::string_view pointItemName);

// A notice with a checkbox that prevents it from appearing again.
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

// The base class of windows that show a key and how many of them the player has.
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
  // question: a format in which {0} stands for the key's name. The window stays open until OnCloseButton.
  void Init(std::string_view question, int keyCount, Manager::ItemID key, Callback<> open);

  static void Describe(Description& d);

 private:
  void OnOpenButton() { open(); }
  Callback<> open;
};

class EventNoItemWindow : public KeyWindow {
 public:
  // wayBack: returns from the shop.
  void InitEventNoItemWindow(Manager::ItemID key, int needed, std::function<void()> wayBack);

  static void Describe(Description& d);

 private:
  void OnGoToShopButton();

  std::function<void()> wayBack;
};

// Lets the player choose between unlocking a story with keys and reading it for free during a campaign.
class EventCampaignConfirmWindow : public PopupWindow {
 public:
  void Init(Callback<> rleaseKeyOpen, Callback<> pickUpOpen);  // one of them runs: for the keys, or for free reading

  static void Describe(Description& d);

 private:
  void Choose(bool usesKey);
  Callback<> rleaseKeyOpen, pickUpOpen;
};

// Leads to this archive shop at Home.
void MoveArchiveShop(Manager::ArchiveShopId shop);

}  // namespace Home
