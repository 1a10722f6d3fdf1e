// MiniPartyEditWin: the editor of disaster parties as a window of its own.
#pragma once

#include "cards/awakened/editor/mini_chara_party_edit_view.h"

namespace party {

class MiniPartyEditWin : public Component {
 public:
  void Init(Callback<> callback);  // makes its model. callback: the player has left it
  void Open() { editor->Open(); }
  void Close() { Common().Close(); }
  void OpenConfirmWindow();  // saves a full party, and goes on to the mission's start
  static void Describe(Description& d) { d.Members<&MiniPartyEditWin::editor>(); }

 private:
  MiniCharaPartyEditCommonProcess& Common() const { return *editor->object.Get<MiniCharaPartyEditCommonProcess>(); }

  Ref<MiniCharaPartyEditView> editor;
};

}  // namespace party
