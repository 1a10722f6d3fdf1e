/*
 * Draws a present as a row of the list and as a window with its details. Both take the button's
 * caption from ButtonTextOf and its mask from IsBlocked, so they agree on what can be received.
 * Neither receives anything itself: their buttons run callbacks handed in by the owner.
 */
#include "home/daily/presents/present_rows.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

static const KnownComponent<PresentList> knownPresentList;

static bool HasReward(const Present& present) { return present->rewardGroup.count() > 0; }

// Only the first reward is judged, and only items and partnerKyara have a limit here. With 95 held
// and a maximum of 99, a reward of 4 still fits, while 5 makes 100 and is over the limit.
bool IsOverLimit(const Present& present) {
  if (!HasReward(present)) return false;
  const DataManager& store = Store();
  const RewardInfo& reward = present->rewardGroup.info.front();
  // Widened to 64 bits so that adding the number already held can't overflow an int.
  const int64_t count = reward.count;
  if (reward.type == RewardType::item)
    return count + store.my_item->GetitemCount(ItemID(reward.id)) >
           store.item_table->GetInfo(ItemID(reward.id)).max_num;
  return reward.type == RewardType::partnerKyara &&
         count + store.my_card->GetCardCount() > store.main_info->max_character_cards;
}

bool AreAllOverLimit(const std::vector<Present>& presents) {
  auto rewarded = presents | std::views::filter(HasReward);
  // The test for empty is needed because all_of is true for an empty range: a box with nothing but
  // messages would otherwise count as full.
  return !rewarded.empty() && std::ranges::all_of(rewarded, IsOverLimit);
}

// A received present is never masked, however full the player's stock is now.
static bool IsBlocked(const Present& present) { return !present->received && IsOverLimit(present); }

// The order of the cases matters: messages have captions of their own, and a received present must
// not be shown as over the limit.
static std::string ButtonTextOf(const Present& present) {
  if (!HasReward(present)) return present->received ? "開封済み" : "開封";
  if (present->received) return "受け取り済み";
  return IsOverLimit(present) ? "所持上限" : "受け取る";
}

void SinglePresent::Init(const FuncList& funcList) {
  syosai_button->OnClick.Add(Calls(funcList, 0));
  get_button->OnClick.Add(Calls(funcList, 1));
}

// Can be called again for another present: each part is set both ways, and the old icon is
// destroyed before a new one is made.
void SinglePresent::Show(const Present& present) {
  title->SetText(present->title);
  description->SetText(present->body);
  letter->SetActive(!HasReward(present));
  DestroyChildren(*itemParent);
  if (HasReward(present)) {
    PresentItem& icon =
        Store().GetSingleRewardItem(present->rewardGroup.info.front(), itemParent.Get(), present->end_day_count);
    if (present->received) icon.DisableDayCount();
  }
  get_button->object.SetActive(!present->received);
  stateText->object.SetActive(present->received);
  (present->received ? stateText : button_text)->SetText(ButtonTextOf(present));
  buttonMaskObject->SetActive(IsBlocked(present));
}

void SinglePresent::Describe(Description& d) {
  using T = SinglePresent;
  LoopContent::Describe(d);
  d.Members<&T::title, &T::description, &T::button_text, &T::stateText, &T::get_button, &T::syosai_button,
            &T::itemParent, &T::letter, &T::buttonMaskObject>();
}

void PresentInfoWin::OpenWin(const Present& present, Callback<> receive) {
  title->SetText(present->title);
  date->SetText(Util::ConvertZ8DateTimeLong(present->post_time));
  description->SetText(present->body);
  // Unlike the row, which shows the first reward only, the window shows an icon for each.
  for (const RewardInfo& reward : present->rewardGroup.info) AddRewardIcon(reward, *item_parent);
  // Hides a part and takes its height off the frame: a frame of 600 without a part of 200 becomes
  // 400. The frame shrinks with each such call, so a window can be filled only once.
  const auto showIf = [this](bool isNeeded, Object& part) {
    part.SetActive(isNeeded);
    if (!isNeeded) frame->SetSize(frame->Size() - Vec2{0, part.Size().y});
  };
  showIf(HasReward(present), *rewards);
  showIf(!present->body.empty(), *paper);

  getArea->SetActive(!present->received);
  ButtonText->SetText(ButtonTextOf(present));
  buttonMaskObject->SetActive(IsBlocked(present));
  getButton->OnClick.Add(*this, [this, receive] {
    receive();
    Close();
  });
  window->Open();
}

void PresentInfoWin::Describe(Description& d) {
  using T = PresentInfoWin;
  PassingWindow::Describe(d);
  d.Members<&T::title, &T::date, &T::description, &T::ButtonText, &T::getButton, &T::frame, &T::rewards, &T::paper,
            &T::item_parent, &T::getArea, &T::buttonMaskObject>();
}

}  // namespace Home
