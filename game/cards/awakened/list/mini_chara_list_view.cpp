#include "cards/awakened/list/mini_chara_list_view.h"

#include "cards/training/sale/card_expand_win.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"

namespace party {

static const KnownComponent<MiniCharaListView> knownMiniCharaListView;

void MiniCharaListView::Init(Callback<> callback) {
  baseWindow->Init({*this, [this](int rowId) { baseWindow->ShowDetails(rowId); }},
                   {*this, [=, this] { baseWindow->CloseView(callback); }});
  ShowCapacity();
}

void MiniCharaListView::ShowCapacity() {
  Manager::DataManager& store = Manager::Store();
  baseWindow->SetCountText();
  expandButton->SetActive(store.main_info->max_mission_characters < store.global_info->MAX_HasMissionChara);
}

void MiniCharaListView::ExpandButtonAction() {
  Instantiate<CardExpandWin>(&baseWindow->GetDetailsParent()).InitMiniExpand({*this, [this] { ShowCapacity(); }});
}

void MiniCharaListView::Describe(Description& d) {
  using T = MiniCharaListView;
  d.Members<&T::baseWindow, &T::expandButton, &T::ExpandButtonAction>();
}

}  // namespace party
