#include "cards/awakened/editor/mini_party_edit_win.h"

#include "cards/training/model/party_screen_manager.h"
#include "util/features.h"

namespace party {

static const KnownComponent<MiniPartyEditWin> knownMiniPartyEditWin;

void MiniPartyEditWin::Init(Callback<> callback) {
  PartyScreenManager::InitPartyKakuseiScreenData().InitPartyEdit();
  Prepare(MiniData()->draft);
  const auto close = [this, callback = std::move(callback)] {
    callback();
    Destroy(object, 0.1);  // runs when the editor has faded out
  };
  editor->Init({*this, close});
}

void MiniPartyEditWin::OpenConfirmWindow(const std::array<Manager::ItemID, 3>& useItems) {
  MiniPartyDraft& draft = Common().Draft();
  if (!draft.CheckAllSetCards()) return;
  const auto start = [=, this, &draft] {
    Features::OpenMissionStart(*object.Parent(), draft.GetActualPartyTab(), useItems);
  };
  draft.CallPartyUpdateApi({*this, start});
}

}  // namespace party
