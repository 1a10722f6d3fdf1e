/*
 * Announces an unlocked story and keeps the caller's callback aside until the player chooses to
 * read. Closing the window in another way leaves that callback unused.
 */
#include "home/shop/archive/event_story_buy_confirm_window.h"

#include "core/format.h"
#include "resources/show_sprite.h"

namespace Home {

static const KnownComponent<EventStoryBuyConfirmWindow> knownEventStoryBuyConfirmWindow;

void EventStoryBuyConfirmWindow::Init(const Manager::ArchiveShopItemTable::Info& archiveShopItemInfo,
                                      Callback<> VoiceConfirmActon) {
  read = std::move(VoiceConfirmActon);
  ShowSprite(*iconImage, "item_icon_event");
  storyText->SetText(Format("「{0}」\nが開放されました！", archiveShopItemInfo.MiniDescription));
  Open({}, CallsBack::WhenClosed);
}

void EventStoryBuyConfirmWindow::OnReadButton() {
  // The callback must be in place before the window closes, because it runs on closing; Init
  // opened the window with an empty one.
  SetCallback(std::move(read), CallsBack::WhenClosed);
  OnCloseButton();
}

void EventStoryBuyConfirmWindow::Describe(Description& d) {
  using T = EventStoryBuyConfirmWindow;
  PopupWindow::Describe(d);
  d.Members<&T::iconImage, &T::storyText, &T::OnReadButton>();
}

}  // namespace Home
