// MiniCharaGrowthView: the list from which a character is chosen for strengthening. Its model is made by InitGrowth.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

namespace party {

class MiniCharaGrowthView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left it
  void Open(int rowId);            // with a row it goes straight on to that character
  void Close(Callback<> callback) { baseWindow->Close(std::move(callback)); }
  static void Describe(Description& d) { d.Members<&MiniCharaGrowthView::baseWindow>(); }

 private:
  void NormalClick(int rowid);

  Ref<PartyMiniCharaBaseWindow> baseWindow;
};

}  // namespace party
