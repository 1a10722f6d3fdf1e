// MiniCharaListView: all of the player's awakened characters. Call
// PartyMiniCharaDataManager::InitMiniCharaList first, which prepares the model.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

namespace party {

class MiniCharaListView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left the view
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
