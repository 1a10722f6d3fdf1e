/*
 * Runs the give-away list: a tap either opens one character's exchange window or, in bulk mode,
 * toggles its row in the selection, which the decision button passes to the confirm window. Both
 * windows report back to the same callback. The selection and its mode live in the base window's
 * model, so code that changes them calls ShowSelection afterwards to bring buttons, counter and
 * cells in line.
 */
#include "cards/awakened/farewell/mini_chara_leave_view.h"

#include "cards/awakened/farewell/farewell_windows.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "tutorial/mini_tutorial_controller.h"

namespace party {

using namespace Awakened;

static const KnownComponent<MiniCharaLeaveView> knownMiniCharaLeaveView;

// Gives no message for locked characters and favourites.
static void TellWhichPartiesHold(int rowId) {
  const Engagements held = EngagementsOf(rowId);
  std::string parties;
  if (held.practiceParty) parties += "・訓練編成\n";
  if (held.disasterParty) parties += "・厄災編成\n";
  if (held.eventParty) parties += "・カウリス編成\n";
  if (parties.empty()) return;
  Dialog::Notice("確認", "以下の編成に入っているため\nお別れできません\n\n" + parties).OrTapBeside().Show();
}

void MiniCharaLeaveView::Init(Callback<> callback) {
  baseWindow->Init({*this, [this](int rowid) { NormalClick(rowid); }},
                   {*this, [=, this] { baseWindow->CloseView(callback); }});
  baseWindow->onDetailsClosed = {*this, [this] {
                                   // A selected character may have become blocked while its
                                   // details were open; its row is dropped here so that the bulk
                                   // decision can't include it.
                                   std::erase_if(Bulk().rows, PartyMiniCharaDataManager::GetContentClickInfo);
                                   ShowSelection();
                                 }};
  ShowSelection();
}

void MiniCharaLeaveView::Open(int rowId) {
  baseWindow->Open();
  NormalClick(rowId);
}

void MiniCharaLeaveView::NormalClick(int rowid) {
  // Tested before the mode, so a blocked row is neither selected nor opened.
  if (PartyMiniCharaDataManager::GetContentClickInfo(rowid)) return TellWhichPartiesHold(rowid);
  if (Bulk().isOn) {
    Bulk().Toggle(rowid);
    ShowSelection();
  } else {
    Instantiate<MiniKokanWin>(&object).Init(rowid,
                                            {*this, [this](bool hasLeft) { BulkLeaveDecisionCallback(hasLeft); }});
  }
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission)) MiniTutorialController::SkipIfRunning();
}

void MiniCharaLeaveView::OnBulkLeave() {
  Bulk().isOn = !Bulk().isOn;
  // Cleared in both directions: bulk mode starts at zero, and no rows remain selected once it is
  // off.
  Bulk().rows.clear();
  ShowSelection();
}

void MiniCharaLeaveView::OnBulkLeaveDecision() {
  if (Bulk().rows.empty()) return;
  // A cancelled confirmation doesn't call back, so the selection survives it.
  Instantiate<MiniIkkatsuWakareConfirmWindow>(&baseWindow->GetDetailsParent())
      .Init(Bulk().rows, {*this, [this](bool haveLeft) { BulkLeaveDecisionCallback(haveLeft); }});
}

void MiniCharaLeaveView::BulkLeaveDecisionCallback(bool leaveFlag) {
  Bulk().rows.clear();
  if (leaveFlag) {
    auto& display = *Manager::Store().homeScreenDisplayInfo;
    // Keeps the show status but forgets the remembered row, which may belong to a character that
    // has just left.
    display.SetPartyScreen(display.party_show_status, noRow);
    baseWindow->RefreshInPlace();
  }
  ShowSelection();
}

void MiniCharaLeaveView::ShowSelection() {
  bulkLeaveTabButton->SetTab(Bulk().isOn);
  bulkLeaveDecisionButton->object.SetActive(Bulk().isOn);
  Dim(*bulkLeaveDecisionButton, Bulk().rows.empty());
  hint->SetText(Bulk().isOn ? fmt::format("{}/{}", Bulk().rows.size(), Bulk().limit) : "");
  baseWindow->RedrawCells();
}

void MiniCharaLeaveView::Describe(Description& d) {
  using T = MiniCharaLeaveView;
  d.Members<&T::baseWindow, &T::bulkLeaveTabButton, &T::bulkLeaveDecisionButton, &T::hint, &T::OnBulkLeave,
            &T::OnBulkLeaveDecision>();
}

}  // namespace party
