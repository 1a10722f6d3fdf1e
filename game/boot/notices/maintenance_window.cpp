/*
 * Puts the three messages into the window before opening it, and gives other code a way to do so
 * through Features without knowing the window's class.
 */
#include "boot/notices/maintenance_window.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "util/features.h"

void MaintenanceWindow::Init(const std::string& message1, const std::string& message2, const std::string& message3) {
  Message1->SetText(message1);
  Message2->SetText(message2);
  Message3->SetText(message3);
  Open();
}

void MaintenanceWindow::Describe(Description& d) {
  using T = MaintenanceWindow;
  // Adds what ExitWindow describes, which the list below doesn't repeat.
  ExitWindow::Describe(d);
  d.Members<&T::Message1, &T::Message2, &T::Message3>();
}

void Features::OpenMaintenanceWindow(const std::string& message1, const std::string& message2,
                                     const std::string& message3) {
  TheExitWindow<MaintenanceWindow>().Init(message1, message2, message3);
}
