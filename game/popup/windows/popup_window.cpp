/*
 * Tracks which popups are open and runs each one's callback when it is closed. SetCallback enters
 * a window in the list, OnCloseButton marks it as closing, and IsAnyOpen drops it from the list
 * the next time it is asked. RewardDisplay is a separate part that windows use to show one reward
 * with an icon and a caption.
 */
#include "popup/windows/popup_window.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

static const BuiltInPictures pictures("popup");

// Doesn't own the windows. A destroyed one leaves an empty reference here until IsAnyOpen removes
// it.
static std::vector<Ref<PopupWindow>> opened;

// Windows that are closing, or in a hidden tab, don't count.
bool PopupWindow::IsAnyOpen() {
  std::erase_if(opened, [](const Ref<PopupWindow>& window) { return !window || window->isClosing; });
  // An inactive window stays in the list, so it counts again as soon as it is shown.
  return std::ranges::any_of(opened, [](const Ref<PopupWindow>& window) { return window->object.IsActive(); });
}

// Separate from Open for windows that are already visible: they count as open from here on,
// without an opening animation.
void PopupWindow::SetCallback(Callback<> callback, CallsBack moment) {
  closeCallback = std::move(callback);
  callsBack = moment;
  opened.emplace_back(*this);
}

void PopupWindow::Open(Callback<> callback, CallsBack moment, std::function<void()> whenOpen) {
  SetCallback(std::move(callback), moment);
  z8Window->Open(std::move(whenOpen));
}

void PopupWindow::OnCloseButton() {
  // The flag is set before anything else happens, so a second tap can't run the callback again,
  // and the window no longer counts as open when the callback runs.
  if (std::exchange(isClosing, true)) return;
  z8Window->Close([this] {
    Destroy(object);
    if (callsBack == CallsBack::WhenClosed) closeCallback();
  });
  if (callsBack == CallsBack::AtTap) closeCallback();
}

void PopupWindow::Describe(Description& d) { d.Members<&PopupWindow::z8Window, &PopupWindow::OnCloseButton>(); }

// ---- RewardDisplay

static const KnownComponent<RewardDisplay> knownRewardDisplay;

PresentItem& RewardDisplay::Show(const RewardInfo& reward, std::string caption) {
  object.SetActive(true);
  itemText->SetText(std::move(caption));
  PresentItem& icon = Store().GetSingleRewardItem(reward, itemParent.Get(), DateTime::Min);
  icon.object.SetLocalPosition({});
  // An icon without a button never raises onDetails.
  if (icon.thisbutton) icon.thisbutton->OnClick.Add(*this, [this] { onDetails.Raise(); });
  return icon;
}

void RewardDisplay::ShowFirstOf(RewardGroupId group, std::string_view captionFormat) {
  // An empty group changes nothing, so a hidden display stays hidden.
  if (const auto reward = FirstOf(group)) Show(*reward, Format(captionFormat, ItemNameOf(*reward), reward->count));
}

std::optional<RewardInfo> RewardDisplay::FirstOf(RewardGroupId group) {
  const auto& rewards = Store().reward_group_table->GetInfo(group).info;
  return rewards.empty() ? std::nullopt : std::optional(rewards.front());
}

std::string RewardDisplay::ItemNameOf(const RewardInfo& reward) { return Store().GetRewardInfoNameDesc(reward).first; }

void RewardDisplay::Describe(Description& d) { d.Members<&RewardDisplay::itemParent, &RewardDisplay::itemText>(); }
