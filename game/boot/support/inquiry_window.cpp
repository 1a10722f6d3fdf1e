/*
 * Shows a contact form from the web and acts on what the page says. AddressOf builds the address,
 * Open loads it and passes the page's messages to Hear, and Hear closes the window, plays a sound
 * or has WriteMail turn the message into a mail.
 */
#include "boot/support/inquiry_window.h"

#include "resources/audio_manager.h"
#include "resources/help.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"

using Manager::AudioManager;
using Manager::CommonSE;

static const KnownComponent<InquiryWindow> knownInquiryWindow;

std::string InquiryWindow::AddressOf(Form form) {
  constexpr std::string_view pages[] = {"opinion", "manaishi", "handover", "trouble"};
  // The cast turns a negative number into a huge one, so one comparison covers both ends. Forms 0
  // to 3 have their own page; 4 or -1 gets the trouble page, though GetInquryURLParam still
  // receives the number as given.
  const bool isKnown = size_t(form) < std::size(pages);
  return fmt::format("{}{}.html?{}",
                     Util::BuildSetting(Util::IsTest() ? "OTOIAWASE_WEB_VIEW_URL_TEST" : "OTOIAWASE_WEB_VIEW_URL"),
                     pages[size_t(isKnown ? form : Form::Trouble)], Util::GetInquryURLParam(int(form)));
}

void InquiryWindow::Open(const std::string& url) {
  webViewWindow->Open(url, {.onJS = {*this, [this](const std::string& message) { Hear(message); }}, .inquiry = true});
}

// "mailto:ADDRESS?...&subject=TEXT&body=TEXT", the texts as the player wrote them.
static void WriteMail(const std::string& message) {
  constexpr std::string_view subjectKey = "&subject=", bodyKey = "&body=";
  const size_t subject = message.find(subjectKey), body = message.find(bodyKey);
  // Both keys must be there, subject first; otherwise the lengths below would be wrong, and no
  // mail is opened.
  if (subject == message.npos || body == message.npos || body < subject) return;
  // Only the texts are escaped, while the address and the keys stay as they are. With
  // \"&subject=Hi&body=A&B\" the body is everything after its key, \"A&B\", and becomes \"A%26B\",
  // so the \"&\" doesn't start a new field.
  const auto part = [&](size_t from, size_t to) { return Http::Escape(message.substr(from, to - from)); };
  Device().OpenUrl(fmt::format("{}{}{}{}{}", message.substr(0, subject), subjectKey,
                               part(subject + subjectKey.size(), body), bodyKey,
                               part(body + bodyKey.size(), message.npos)));
}

void InquiryWindow::Hear(const std::string& message) {
  // The checks don't exclude each other: one message can close the window and also play the sound.
  if (message.contains("closeContactPage")) Close();
  const bool isMail = message.starts_with("mailto:");
  if (isMail) WriteMail(message);
  if (isMail || message.contains("okContactPage")) AudioManager::Instance()->PlaySe(CommonSE::enter);
}
