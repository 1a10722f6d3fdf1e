/*
 * Leads from the support window to the pages behind it and back. A handler creates the page or the
 * contact manager under this object's parent, gives it a callback that opens this window again,
 * and then closes this window.
 */
#include "boot/support/support_window.h"

#include "boot/account/agreement_window.h"
#include "boot/support/inquiry_manager.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/windows/z8_window.h"

static const KnownComponent<SupportWindow> knownSupportWindow;

Callback<> SupportWindow::Return() {
  return {*this, [this] { this_win->Open(); }};
}

void SupportWindow::OpenPage(std::string_view title) {
  Instantiate<AgreementWindow>(object.Parent()).Init(title, Return());
  this_win->Close();
}

void SupportWindow::OpenKiyakuWindow() { OpenPage(AgreementWindow::terms); }
void SupportWindow::OpenPrivacyPolicyWindow() { OpenPage(AgreementWindow::privacyPolicy); }

void SupportWindow::OpenOtoiawaseWindow() {
  InquiryManager& contact = Instantiate<InquiryManager>(object.Parent());
  // The manager serves a single visit: when the contact menu ends, this window opens again and the
  // manager's object is destroyed, so `contact` must not be used after that.
  const auto close = [&contact, comeBack = Return()] {
    comeBack();
    Destroy(contact.object);
  };
  contact.Open(close, *object.Parent());
  this_win->Close();
}

void SupportWindow::Describe(Description& d) {
  using T = SupportWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::OpenKiyakuWindow, &T::OpenPrivacyPolicyWindow, &T::OpenOtoiawaseWindow>();
}
