/*
 * Runs the contact menu, from which the player reaches the help page, a contact form or a mail.
 * Open must come first, since it stores the parent for the forms and the action to run on closing.
 * The help page opens over the menu, while choosing a form also closes it.
 */
#include "boot/support/inquiry_manager.h"

#include "boot/support/inquiry_window.h"
#include "core/http.h"
#include "engine/description.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "util/platform/device.h"
#include "util/storage/identity.h"

static const KnownComponent<InquiryManager> knownInquiryManager;

void InquiryManager::Open(std::function<void()> closeAction, Object& parent) {
  OnClose = std::move(closeAction);
  inquiryWindowParent = parent;
  object.SetActive(true);
  OpenWin();
}

void InquiryManager::OnClickCloseButton() {
  win->Close([this] {
    // Hidden before OnClose runs, so that action finds the menu already inactive and may open it
    // again. An empty OnClose is allowed.
    object.SetActive(false);
    if (OnClose) OnClose();
  });
}

void InquiryManager::OnClickShitsumonButton() {
  Instantiate<HelpWebView>(&object).Open(fmt::format("?openTargetItem={}&openTargetMajorItem={}",
                                                     Http::Escape("よくあるご質問"), Http::Escape("お問い合わせ")));
}

void InquiryManager::OnClickMailButton(int number) {
  // The number isn't checked here: AddressOf shows the trouble page for one it doesn't know.
  Instantiate<InquiryWindow>(inquiryWindowParent.Get()).Open(InquiryWindow::AddressOf(InquiryWindow::Form(number)));
  // This runs OnClose too, so whoever opened the menu is told that it closed while the form is
  // still open.
  OnClickCloseButton();
}

void InquiryManager::LaunchMailApp(const std::string& address) {
  // A copy, so the facts added below don't pile up in body when the player writes a second mail.
  std::string text = body;
  const std::pair<const char*, std::string> facts[] = {{"OS", Device().System()},
                                                       {"機種", Device().Model()},
                                                       {"端末コード", Device().Id()},
                                                       {"デバッグID", Device().AttributionId()}};
  for (const auto& [name, value] : facts) text += fmt::format("{}:【{}】\n", name, value);
  // Both texts are escaped because a line break, a space or an \"&\" in them would break the
  // address or end a field early.
  Device().OpenUrl(fmt::format("mailto:{}?subject={}&body={}", address,
                               Http::Escape("お問い合わせ - ID:" + Util::Uid()), Http::Escape(text)));
}

void InquiryManager::Describe(Description& d) {
  using T = InquiryManager;
  d.Members<&T::win, &T::body>();
  d.Members<&T::OnClickCloseButton, &T::OnClickShitsumonButton, &T::OnClickMailButton, &T::LaunchMailApp>();
}
