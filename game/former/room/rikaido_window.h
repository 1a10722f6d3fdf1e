// RikaidoWindow: confirms the use of one reset of the gauge of understanding.
#pragma once

#include "room/wizard_room/room_windows.h"

class RikaidoWindow : public RikaidoWindowBase {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void OnTapCurtain() { OnTapButton(cancelBtnNo); }

  Ref<Text> itemNowCountText, itemRemainCountText;
};
