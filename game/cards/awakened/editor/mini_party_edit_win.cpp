#include "cards/awakened/editor/mini_party_edit_win.h"

#include "cards/training/model/party_screen_manager.h"
#include "framework/not_yet.h"

namespace party {

static const KnownComponent<MiniPartyEditWin> known;

void MiniPartyEditWin::Init(Callback<> callback) {
  PartyScreenManager::InitPartyKakuseiScreenData().InitPartyEdit();
  const auto close = [this, callback = std::move(callback)] {
    callback();
    Destroy(object, 0.1);  // when the editor has faded
  };
  editor->Init({*this, close});
  NotYet("the editor before a mission");  // its variant with items, a start button and the guided tutorial
}

void MiniPartyEditWin::OnAppPause(bool isPaused) {
  if (isPaused && editor) Common().Draft().CallPartyUpdateApi();
}

}  // namespace party
