// MiniCharaLeaveView: the list from which the player gives characters away, one by one or in bulk. Call
// PartyMiniCharaDataManager::InitLeave first, which prepares the model.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"

class Image;
class Z8TabButton;

namespace party {

class MiniCharaLeaveView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left the view
  void Open(int rowId);            // with a row id, it goes straight on to that character
  void Close(Callback<> callback) { baseWindow->Close(std::move(callback)); }
  void OnBulkLeave();
  void OnBulkLeaveDecision();
  static void Describe(Description& d);

 private:
  MiniBulkSelection& Bulk() const { return baseWindow->Model().bulk; }
  void NormalClick(int rowid);
  void BulkLeaveDecisionCallback(bool leaveFlag);
  void ShowSelection();

  Ref<PartyMiniCharaBaseWindow> baseWindow;
  Ref<Z8TabButton> bulkLeaveTabButton;
  Ref<Image> bulkLeaveDecisionButton;
  Ref<Text> hint;
};

}  // namespace party
