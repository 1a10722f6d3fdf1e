// MiniPartyEditWin: the editor of disaster parties as a window of its own.
#pragma once

#include "cards/awakened/editor/mini_chara_party_edit_view.h"

namespace party {

class MiniPartyEditWin : public Component {
 public:
  void Init(Callback<> callback);  // makes its model. callback: the player has left it
  void Open() { editor->Open(); }
  void Close() { Common().Close(); }
  // Saves a full party, and goes on to the mission's start.
  void OpenConfirmWindow(const std::array<Manager::ItemID, 3>& useItems = {});
  static void Describe(Description& d) { d.Members<&MiniPartyEditWin::editor>(); }

 protected:
  virtual void Prepare(MiniPartyDraft&) {}  // before the editor shows it
  MiniCharaPartyEditCommonProcess& Common() const { return *editor->object.Get<MiniCharaPartyEditCommonProcess>(); }

 private:
  Ref<MiniCharaPartyEditView> editor;
};

}  // namespace party
