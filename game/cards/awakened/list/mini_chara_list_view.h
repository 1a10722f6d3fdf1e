// MiniCharaListView: all of the player's awakened characters. Its model is made by InitMiniCharaList.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

namespace party {

class MiniCharaListView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left it
  void Open() { baseWindow->Open(); }
  void Close(Callback<> callback) { baseWindow->Close(std::move(callback)); }
  void ExpandButtonAction();
  static void Describe(Description& d);

 private:
  void ShowCapacity();

  Ref<PartyMiniCharaBaseWindow> baseWindow;
  Ref<Object> expandButton;
};

}  // namespace party
