/*
 * Fills and opens the windows that show the player the rewards they have received. RewardNotice
 * holds the part they share: it sets the texts and the callback and opens the window.
 * ItemGetWindow puts a single reward in place before it hands over to RewardNotice, and
 * ItemGetScrollWindow a whole list, with one CommonItemSlot per row. PassDailyLoginBonus picks the
 * rewards of a pass, shows them in a new ItemGetScrollWindow and removes itself through that
 * window's callback.
 */
#include "daily/item_get_windows.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/login_bonus_info.h"
#include "data/shops/passes.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/back_key_binding.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Home {

void CommonItemSlot::ItemIconPosSizeSet(const RewardInfo& reward, Object& parent) {
  PresentItem& icon = AddRewardIcon(reward, parent, 0.86f);
  // The text next to the icon already gives the count, so the icon doesn't show it a second time.
  icon.DisableCount();
  icon.DontTap();
}

void CommonItemSlot::Init(const RewardInfo& reward) {
  ItemIconPosSizeSet(reward, *iconPosition);
  itemName_Count->SetText(fmt::format("{0} × <color=#f363b3>{1}</color>", NameOf(reward), reward.count));
}

// Differs from Init only in the text: NameAndCountOf words the count, where Init puts a coloured
// number after the name.
void CommonItemSlot::InitOmikuhi(const RewardInfo& reward) {
  ItemIconPosSizeSet(reward, *iconPosition);
  itemName_Count->SetText(NameAndCountOf(reward));
}

void CommonItemSlot::Describe(Description& d) {
  d.Members<&CommonItemSlot::itemName_Count, &CommonItemSlot::iconPosition>();
}

void RewardNotice::Open(std::string titleText, std::string descriptionText, Callback<> closeCallback) {
  title->SetText(std::move(titleText));
  description->SetText(std::move(descriptionText));
  // Stored before the window opens, so that it's in place by the time the player can close it.
  callback = std::move(closeCallback);
  window->Open();
}

void RewardNotice::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&RewardNotice::title, &RewardNotice::description>();
}

void ItemGetWindow::Open(const RewardInfo& reward, std::string titleText, std::string descriptionText,
                         Callback<> closeCallback) {
  // The icon's parent is passed in, so this window can use the slot's layout of the icon without
  // having a slot.
  CommonItemSlot::ItemIconPosSizeSet(reward, *getItemIconParent);
  getItemName->SetText(NameAndCountOf(reward));
  RewardNotice::Open(std::move(titleText), std::move(descriptionText), std::move(closeCallback));
}

void ItemGetWindow::Describe(Description& d) {
  RewardNotice::Describe(d);
  d.Members<&ItemGetWindow::getItemIconParent, &ItemGetWindow::getItemName>();
}

void ItemGetScrollWindow::Open(const std::vector<RewardInfo>& rewards, std::string titleText,
                               std::string descriptionText, Callback<> closeCallback) {
  constexpr int maxWindowRewardCount = 5;
  constexpr float rowPitch = 134;
  const int count = int(rewards.size());
  // Rows are added to those already there, and the back grows from its present size, so a window
  // should be filled by Open only once.
  for (const RewardInfo& reward : rewards) Instantiate<CommonItemSlot>(scrollRect->content.Get()).Init(reward);
  // The back has room for one row as it is and grows by 134 for each further one, up to five rows:
  // 3 rewards add 268, and 8 rewards add 536, like 5. An empty list counts as one row and adds
  // nothing.
  const float moreRows = float(std::clamp(count, 1, maxWindowRewardCount) - 1);
  windowBackRect->SetSize(windowBackRect->Size() + Vec2{0, moreRows * rowPitch});
  // Up to five rows fit without scrolling, so the list gives way at its ends only when there are
  // more.
  scrollRect->ends = count > maxWindowRewardCount ? ScrollEnds::Elastic : ScrollEnds::Clamped;
  RewardNotice::Open(std::move(titleText), std::move(descriptionText), std::move(closeCallback));
}

void ItemGetScrollWindow::SetBackKeyBuinding(BackKeyManager::PosType type) { backKeyBinding->SetType(type); }

void ItemGetScrollWindow::Describe(Description& d) {
  using T = ItemGetScrollWindow;
  RewardNotice::Describe(d);
  d.Members<&T::windowBackRect, &T::scrollRect, &T::backKeyBinding>();
}

void PassDailyLoginBonus::Init(bool isLoginBonus, const std::string& productName, Callback<> callback, int index) {
  const DataManager& store = Store();
  // The index matters only for the login bonus, whose lookup may find nothing and return null.
  const auto* rewards = isLoginBonus ? store.login_bonus_info->GetPassDailyLoginBonusRewardInfo(index)
                                     : &store.pass_presents_info->GetPassPresentsInfo();
  // The callback runs at once, while this object still exists; the object goes 0.3 seconds later.
  const auto close = [this, callback] {
    Destroy(object, 0.3);
    callback();
  };
  // The window is created under this object, so it's removed together with it.
  ItemGetScrollWindow& window = Instantiate<ItemGetScrollWindow>(&object);
  // Without rewards, the window still opens with its text and an empty list. Line breaks in the
  // product's name become spaces, so the name stays on one line of the message.
  window.Open(rewards ? *rewards : std::vector<RewardInfo>(), "確認",
              Strings::Replace(productName, "\n", " ") +
                  "の\n条件報酬を獲得しました\n※報酬はプレゼントボックスからお受け取りください",
              {*this, close});
  // Only the window for the pass's presents gets another back key type; the login bonus keeps the
  // one that the window comes with.
  if (!isLoginBonus) window.SetBackKeyBuinding(BackKeyManager::PosType::OverSceneAndOutside);
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
}

}  // namespace Home
