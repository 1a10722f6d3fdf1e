// MiniPartyEditWin: the editor of disaster parties as a window of its own.
#pragma once

#include "cards/awakened/editor/mini_chara_party_edit_view.h"

namespace party {

class MiniPartyEditWin : public Component {
 public:
  void Init(Callback<> callback);  // also makes its model. callback: the player has left the window
  void Open() { editor->Open(); }
  void Close() { Common().Close(); }
  // If the party is full, saves it and opens the window that starts the mission. Otherwise does nothing.
  void OpenConfirmWindow(const std::array<Manager::ItemID, 3>& useItems = {});
  static void Describe(Description& d) { d.Members<&MiniPartyEditWin::editor>(); }

 protected:
  virtual void Prepare(MiniPartyDraft&) {}  // called before the editor shows the draft
  MiniCharaPartyEditCommonProcess& Common() const { return *editor->object.Get<MiniCharaPartyEditCommonProcess>(); }

 private:
  Ref<MiniCharaPartyEditView> editor;
};

}  // namespace party
