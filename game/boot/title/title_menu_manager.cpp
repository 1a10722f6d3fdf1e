/*
 * Opens the title's menu and hands over from it to the dialogs. `dialogs`, their common parent, is
 * made active before a window opens and is hidden by the function from Finish after the last one
 * has closed. The menu and the title dialogs share one curtain, whose tap action belongs to the
 * window in front.
 */
#include "boot/title/title_menu_manager.h"

#include "boot/account/account_delete.h"
#include "boot/account/agreement_window.h"
#include "boot/account/transfer_manager.h"
#include "boot/support/inquiry_manager.h"
#include "boot/title/cache_delete_manager.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/storage/identity.h"

static const KnownComponent<TitleMenuManager> knownTitleMenuManager;

// ---- the menu

void TitleMenuManager::OpenMenu() {
  dialogs->SetActive(true);
  // The contact and agreement entries switch the curtain off, so it has to be switched on again
  // here.
  curtainButton->object.SetActive(true);
  titleMenuButtonGrayout->SetActive(Util::Uid().empty());
  menuWindow->Open();
  SetcurtainTapAction([this] { CloseMenu(); });
}

void TitleMenuManager::CloseMenu() {
  SetcurtainTapAction({});
  // `dialogs` is hidden by the callback and not at once, because the window is inside it and would
  // vanish before it has closed.
  menuWindow->Close(Finish());
}

std::function<void()> TitleMenuManager::Finish() {
  return [this] { dialogs->SetActive(false); };
}

void TitleMenuManager::OnTapCurtain() {
  // Calls a copy, because the action may replace curtainTapAction while it runs, as CloseMenu
  // does, and would destroy the function that is being executed.
  if (const auto action = curtainTapAction) action();
}

void TitleMenuManager::SetcurtainTapAction(std::function<void()> action) {
  // Chosen before the move below, after which `action` can no longer be tested.
  curtainButton->SetClickSe(action ? Manager::CommonSE::cancel : Manager::CommonSE::none);
  curtainTapAction = std::move(action);
}

// ---- its entries

void TitleMenuManager::OpenTransfer() {
  dialogs->SetActive(true);
  transferManager->Open(Finish());
}

void TitleMenuManager::OnClickTransferButton() {
  // Closes without a callback, as `dialogs` must stay active for the dialog that opens next.
  menuWindow->Close();
  OpenTransfer();
}

void TitleMenuManager::OnClickCacheDelButton() {
  menuWindow->Close();
  cacheDelManager->Open(Finish());
}

void TitleMenuManager::OpenAccountDelete() {
  if (Util::Uid().empty()) return;  // the grey cover is part of the button and doesn't block taps
  menuWindow->Close();
  accountDelete->Open(Finish());
}

// The next two windows have curtains of their own, because they are also opened at Home.
void TitleMenuManager::OnClickInquiryButton() {
  menuWindow->Close();
  curtainButton->object.SetActive(false);
  inquiryManager->Open(Finish(), object);
}

void TitleMenuManager::OnClickAgreementButton() {
  menuWindow->Close();
  curtainButton->object.SetActive(false);
  // Closing the terms leads back to the menu, whereas the contact dialog ends at the bare title.
  Instantiate<AgreementWindow>(&object).Init(AgreementWindow::terms, [this] { OpenMenu(); });
}

void TitleMenuManager::OnClickTwitterButton() {
  CloseMenu();
  Device().OpenUrl(Util::BuildSetting("OFFICIAL_SOCIAL_URL"));
}

void TitleMenuManager::Describe(Description& d) {
  using T = TitleMenuManager;
  d.Members<&T::dialogs, &T::curtainButton, &T::menuWindow, &T::titleMenuButtonGrayout, &T::transferManager,
            &T::cacheDelManager, &T::inquiryManager, &T::accountDelete>();
  d.Members<&T::OpenMenu, &T::CloseMenu, &T::OnClickTransferButton, &T::OnClickCacheDelButton, &T::OnClickInquiryButton,
            &T::OnClickAgreementButton, &T::OnClickTwitterButton, &T::OpenAccountDelete, &T::OnTapCurtain>();
}
