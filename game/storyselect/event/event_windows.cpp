/*
 * Shows the windows that come before an event story is read or unlocked, and leads to the item
 * shop. Each Init fills in the texts, stores the callbacks and opens the window; the two key
 * windows share KeyWindow::Show for this. The ways to the shop note their destination or way back
 * before the screen changes.
 */
#include "storyselect/event/event_windows.h"

#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/widgets/toggle.h"
#include "framework/windows/z8_window.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_scene_controller.h"
#include "storyselect/store.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

// The menu screen is remembered first, so that Menu has the item shop as its screen when it opens.
static void GoToItemShop() {
  Remembered().SetMenuScreen(MenuScreenStatus::item_shop);
  HomeSceneController::Instance()->ChangeScreen("Menu");
}

void MoveArchiveShop(ArchiveShopId shop) {
  Home::GoTo::NoteArchiveShop(shop);
  GoToItemShop();
}

// ---- notices

CheckNotice ReprintNotice(ReprintNoticeType type, std::string eventName, std::string_view pointItemName) {
  constexpr const char* byPoints =
      "イベントに参加して<color=#ff1568>{0}</color>を\n一定数獲得することで\nストーリーを開放することができます。";
  constexpr std::pair<const char*, const char*> texts[] = {
      {"イベントに参加して<color=#ff1568>{0}</"
       "color>を\n一定数獲得することで\nこのショップの商品を獲得することができます。",
       "また、通常通り思い出のドロップショップでの交換や\nイベントストーリー画面でイベスト開放キーを使用して\n"
       "ストーリーを開放することもできます。"},
      {byPoints,
       "また、通常通り思い出のドロップショップでの\n交換やイベスト開放キーを使用して\n"
       "ストーリーを開放することもできます。"},
      {"イベントに参加し、条件を満たすことで\nストーリーを開放することができます。\n各ストーリーの開放方法については\n"
       "イベント開催中のお知らせをご確認ください。",
       "また、通常通りイベスト開放キーを使用して\nストーリーを開放することもできます。"},
      {byPoints, ""}};
  // The type is used as an index, so the rows must stay in the order of ReprintNoticeType.
  const auto& [description, supplement] = texts[int(type)];
  // `remember` isn't set here; unless the caller adds it, ticking the box has no effect.
  return {std::move(eventName), Format(description, pointItemName), supplement};
}

void CheckNoticeWindow::Init(CheckNotice notice, Callback<> then) {
  constexpr float lineHeight = 36;
  std::string text = notice.description;
  if (!notice.eventName.empty())
    text = Format("<color=#ff1568>「{0}」</color>復刻開催中\n\n{1}", notice.eventName, text);
  if (!notice.supplement.empty()) text += Format("\n\n<size=20>{0}</size>", notice.supplement);
  // Adds 36 for each line break, so four breaks make the frame 144 taller. It must run after the
  // name and supplement are added and before the text is moved away. A second Init would enlarge
  // the frame again.
  frame->SetSize(frame->Size() + Vec2{0, lineHeight * float(std::ranges::count(text, '\n'))});
  mainText->SetText(std::move(text));
  remember = std::move(notice.remember);
  Open(std::move(then), CallsBack::AtTap);
}

void CheckNoticeWindow::Close() {
  // The choice is stored only if the box is ticked at closing and the notice has something to
  // remember.
  if (checkButton->IsChecked() && remember) {
    remember();
    Util::Save();
  }
  OnCloseButton();
}

void CheckNoticeWindow::Describe(Description& d) {
  using T = CheckNoticeWindow;
  d.Members<&T::z8Window, &T::frame, &T::mainText, &T::checkButton, &T::Close>();
}

// ---- keys

void KeyWindow::Show(ItemID key, std::string description, std::string counts) {
  ShowSprite(*iconImage, Store().GetItemSpriteFileName(key));
  ShowSprite(*frameImage, Icons::Frame(Store().item_table->GetInfo(key).rarity));
  descriptionText->SetText(std::move(description));
  countText->SetText(std::move(counts));
  // Opens without a callback, so closing the window alone triggers nothing; the derived windows
  // act through their own buttons.
  Open({}, CallsBack::AtTap);
}

void KeyWindow::Describe(Description& d) {
  using T = KeyWindow;
  PopupWindow::Describe(d);
  d.Members<&T::iconImage, &T::frameImage, &T::descriptionText, &T::countText>();
}

void EventConditionWindow::Init(std::string_view question, int keyCount, ItemID key, Callback<> open) {
  const ItemInfo held = Store().my_item->GetInfo(key);
  std::string text = Format(question, Store().item_table->GetInfo(key).name);
  // Only an end after the start of 2000 counts as a deadline; for earlier values the line is left
  // out.
  if (held.end_time > DateTime(2000, 1, 1))
    text += Format("\n<color=#ff1568>使用期限:  {0:M/dd  HH:mm} まで</color>", held.end_time);
  this->open = std::move(open);
  // Shows the keys before and after: 12 held and 5 needed give 12 → 7. The caller has to make sure
  // that enough are held.
  Show(key, std::move(text), Format("{0:#,0}  →  <color=#ff1568>{1:#,0}</color>", held.count, held.count - keyCount));
}

void EventConditionWindow::Describe(Description& d) {
  KeyWindow::Describe(d);
  d.Members<&EventConditionWindow::OnOpenButton>();
}

void EventNoItemWindow::InitEventNoItemWindow(ItemID key, int needed, std::function<void()> wayBack) {
  this->wayBack = std::move(wayBack);
  const std::string& name = Store().item_table->GetInfo(key).name;
  Show(key, Format("{0}が足りません\nこの話の開放には{1}個必要です", name, needed), std::to_string(Held(key)));
}

void EventNoItemWindow::OnGoToShopButton() {
  OnCloseButton();
  // Noted before the move, for a return from the list of shops, as no particular shop is chosen
  // here.
  GoTo::NoteWayBackFromShopList(wayBack);
  GoToItemShop();
}

void EventNoItemWindow::Describe(Description& d) {
  KeyWindow::Describe(d);
  d.Members<&EventNoItemWindow::OnGoToShopButton>();
}

// ---- a story that a campaign makes readable

void EventCampaignConfirmWindow::Init(Callback<> rleaseKeyOpen, Callback<> pickUpOpen) {
  this->rleaseKeyOpen = std::move(rleaseKeyOpen);
  this->pickUpOpen = std::move(pickUpOpen);
  Open({}, CallsBack::AtTap);
}

void EventCampaignConfirmWindow::Choose(bool usesKey) {
  // The window was opened without a callback, so the chosen one is set just before closing;
  // leaving without a choice runs neither.
  SetCallback(usesKey ? rleaseKeyOpen : pickUpOpen, CallsBack::AtTap);
  OnCloseButton();
}

void EventCampaignConfirmWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&EventCampaignConfirmWindow::Choose>();
}

}  // namespace Home
