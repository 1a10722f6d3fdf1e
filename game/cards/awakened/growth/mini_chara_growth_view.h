// MiniCharaGrowthView: the list from which the player chooses a character to strengthen. Call
// PartyMiniCharaDataManager::InitGrowth first, which prepares the model.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

namespace party {

class MiniCharaGrowthView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left the view
  void Open(int rowId);            // with a row id, it goes straight on to that character
  void Close(Callback<> callback) { baseWindow->Close(std::move(callback)); }
  static void Describe(Description& d) { d.Members<&MiniCharaGrowthView::baseWindow>(); }

 private:
  void NormalClick(int rowid);

  Ref<PartyMiniCharaBaseWindow> baseWindow;
};

}  // namespace party
