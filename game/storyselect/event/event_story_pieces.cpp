/*
 * Fills in three small pieces: a chapter banner that reports its id when tapped, the label of a
 * toggle, and a window about a newly unlocked story. Each has a KnownComponent object, and its
 * Describe lists the fields and handlers it uses.
 */
#include "storyselect/event/event_story_pieces.h"

#include "core/format.h"
#include "resources/show_sprite.h"
#include "util/colours.h"

namespace Home {

static const KnownComponent<SelectStoryShortBanner> knownBanner;
static const KnownComponent<EventStorySortButton> knownButton;
static const KnownComponent<EventStoryBuyConfirmWindow> knownWindow;

// Starts unselected, so whoever shows several banners has to mark the chosen one.
void SelectStoryShortBanner::Init(int chapterId, Callback<int> onBannerEvent) {
  this->chapterId = chapterId;
  this->onBannerEvent = std::move(onBannerEvent);
  ShowSprite(*shotBanner, Format("event_short_banner_{0}", chapterId));
  SetUnSelected();
}

void SelectStoryShortBanner::Describe(Description& d) {
  using T = SelectStoryShortBanner;
  d.Members<&T::shotBanner, &T::selectFrame, &T::OnTap>();
}

void EventStorySortButton::SetSortText(bool isEventStoryLocked, bool isDevereru) {
  constexpr const char* texts[2][2] = {{"イベスト未開放OFF", "イベスト未開放ON"},
                                       {"イベスト・掛け合い\n未開放OFF", "イベスト・掛け合い\n未開放ON"}};
  // The row is chosen by isDevereru and the column by the toggle: true and false give
  // "イベスト・掛け合い\n未開放OFF".
  sortIconReverseObj->SetText(texts[isDevereru][isEventStoryLocked]);
  sortIconReverseObj->SetColour(isEventStoryLocked ? Util::SettingTextWhite : Util::SettingTextBlue);
}

void EventStorySortButton::Describe(Description& d) { d.Members<&EventStorySortButton::sortIconReverseObj>(); }

void EventStoryBuyConfirmWindow::Init(const Manager::ArchiveShopItemTable::Info& archiveShopItemInfo,
                                      Callback<> VoiceConfirmActon) {
  read = std::move(VoiceConfirmActon);
  ShowSprite(*iconImage, "item_icon_event");
  storyText->SetText(Format("「{0}」\nが開放されました！", archiveShopItemInfo.MiniDescription));
  // Opens without a callback; `read` is kept aside, so closing the window without the read button
  // doesn't start the story.
  Open({}, CallsBack::WhenClosed);
}

void EventStoryBuyConfirmWindow::OnReadButton() {
  // Has to come before the closing, which is what runs the callback.
  SetCallback(std::move(read), CallsBack::WhenClosed);
  OnCloseButton();
}

void EventStoryBuyConfirmWindow::Describe(Description& d) {
  using T = EventStoryBuyConfirmWindow;
  PopupWindow::Describe(d);
  d.Members<&T::iconImage, &T::storyText, &T::OnReadButton>();
}

}  // namespace Home
