// MaintenanceWindow: shows why the game is closed, and until when.
#pragma once

#include "resources/exit_window.h"

class Text;

class MaintenanceWindow : public ExitWindow {
 public:
  // Shows the three texts that the server has sent.
  void Init(const std::string& message1, const std::string& message2, const std::string& message3);

  static void Describe(Description& d);

 private:
  Ref<Text> Message1, Message2, Message3;
};
