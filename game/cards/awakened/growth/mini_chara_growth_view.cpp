/*
 * Opens the growth window over the character list when a character is tapped or Open is given its
 * row id. When that window closes, its callback brings the list behind it up to date.
 */
#include "cards/awakened/growth/mini_chara_growth_view.h"

#include "cards/awakened/growth/mini_chara_kyoka_window.h"
#include "data/data_manager.h"

namespace party {

static const KnownComponent<MiniCharaGrowthView> knownMiniCharaGrowthView;

void MiniCharaGrowthView::Init(Callback<> callback) {
  baseWindow->Init({*this, [this](int rowid) { NormalClick(rowid); }},
                   {*this, [=, this] { baseWindow->CloseView(callback); }});
}

void MiniCharaGrowthView::Open(int rowId) {
  baseWindow->Open();
  NormalClick(rowId);
}

void MiniCharaGrowthView::NormalClick(int rowid) {
  const auto character = Awakened::Owned(rowid);
  if (character->row_id == Awakened::noRow || baseWindow->Model().rules.isMasked(*character)) return;
  const auto onBack = [this] {
    // The flag is cleared as it is read, so one growth causes one full refresh; otherwise
    // redrawing the cells is enough.
    const bool hasGrown = std::exchange(Manager::Store().my_mini->isUpdateCardFull, false);
    hasGrown ? baseWindow->RefreshInPlace() : baseWindow->RedrawCells();
  };
  Instantiate<MiniCharaKyokaWindow>(&object).InitMiniCharaKyokaWindow(rowid, {*this, onBack});
}

}  // namespace party
