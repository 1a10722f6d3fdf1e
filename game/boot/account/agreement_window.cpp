/*
 * Opens the web page that belongs to a title and runs the caller's callback when CloseWindow is
 * called.
 */
#include "boot/account/agreement_window.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "resources/help.h"
#include "util/storage/settings.h"

static const KnownComponent<AgreementWindow> knownAgreementWindow;

std::string AgreementWindow::AddressOf(std::string_view title) {
  // Any title other than privacyPolicy leads to the terms.
  if (title == privacyPolicy) return Util::GetURLFromHTMLName("oshirase/privacy_policy");
  const std::string named = Util::LoadString(Util::PPKeys::ServiceTermHtml);  // the server has named the page
  return Util::GetURLFromHTMLName("oshirase/" + (named.empty() ? "terms_of_service" : named));
}

void AgreementWindow::Init(std::string_view title, std::function<void()> callback) {
  closeAction = std::move(callback);
  titleText->SetText(std::string(title));
  webViewWindow->Open(AddressOf(title));
}

void AgreementWindow::CloseWindow() {
  // closeAction is emptied before it is called, so a second tap during closing does not run it
  // again.
  if (const auto action = std::exchange(closeAction, {})) action();
  Close();
}

void AgreementWindow::Describe(Description& d) {
  WebPageInWindow::Describe(d);
  d.Members<&AgreementWindow::titleText, &AgreementWindow::CloseWindow>();
}
