/*
 * Shows the draws as rows of a looping list and hands the tapped one to the caller. Init passes
 * the rows a single function, which calls the caller's callback and then closes the window.
 */
#include "gacha/lobby/gacha_list_window.h"

#include "engine/description.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"

using Manager::GachaId;

static const KnownComponent<GachaListWindowContentLoop> knownGachaListWindowContentLoop;

// Function 0 is the only one in the list that GachaListWindowController::Init supplies.
void GachaListContent::Init(const FuncList& funcList) { button->OnClick.Add(Calls(funcList, 0)); }

void GachaListContent::SetContentInfo(GachaId gachaId, GachaId selectGachaId) {
  selectObj->SetActive(gachaId == selectGachaId);
  banner->ShowShort(gachaId);
}

void GachaListContent::Describe(Description& d) {
  using T = GachaListContent;
  LoopContent::Describe(d);
  d.Members<&T::button, &T::banner, &T::selectObj>();
}

void GachaListWindowController::Init(std::vector<GachaId> idList, Callback<GachaId> callBack, GachaId selectGachaId) {
  // callBack is captured by value because rows are tapped long after Init has returned.
  const auto choose = [this, callBack](GachaId id) {
    callBack(id);
    Close();
  };
  // Set before the list is filled, because ContentSetInfo reads it for each row.
  contentLoop->selectGachaId = selectGachaId;
  contentLoop->Init(std::move(idList), {choose});
  contentLoop->UpdateVerticalScrollbar(selectGachaId);
  window->Open();
}

void GachaListWindowController::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&GachaListWindowController::contentLoop>();
}
