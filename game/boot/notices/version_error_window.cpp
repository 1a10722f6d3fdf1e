/*
 * Shows the running version beside the one that is required, and sends the player to the store
 * when they accept.
 */
#include "boot/notices/version_error_window.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"

static const KnownComponent<VersionErrorWindow> knownVersionErrorWindow;

void VersionErrorWindow::Init(const std::string& next) {
  nowVer->SetText(Util::Version());
  nextVer->SetText(next);
  win->Open();
}

void VersionErrorWindow::UpdateApply() {
  Device().OpenUrl(Util::StoreURL());
  // The window closes as soon as the store is requested; OnClose must be set before that to take
  // effect.
  win->Close(OnClose);
}

void VersionErrorWindow::Describe(Description& d) {
  using T = VersionErrorWindow;
  d.Members<&T::win, &T::nowVer, &T::nextVer>();
  d.Members<&T::UpdateApply>();
}
