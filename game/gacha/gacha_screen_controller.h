// GachaScreenController: the screen of the draws.
#pragma once

class GachaScreenController {
 public:
  inline static bool calling = false;  // a draw has been asked for; the next one waits
};
