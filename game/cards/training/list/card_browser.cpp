/*
 * Runs the screens built around the card list, where a tap either opens a card's details or picks
 * the card to grow. The list's tap callback goes through the virtual CardClick, so the growing
 * screen overrides that and Open and shares the rest. It hides itself while the growth window, its
 * sibling, is open, and returns through that window's close callback. Init has to come before
 * Open.
 */
#include "cards/training/list/card_browser.h"

#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/growth/select_grow_item_window.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/sale/card_expand_win.h"

namespace party {

// ---- CardBrowser

void CardBrowser::Init(Callback<> closeCallback) {
  cardAllView->Init([this](IkuseiCardInfo card) { CardClick(card); },
                    [this](IkuseiCardInfo card) { LongCardClick(card); }, std::move(closeCallback), true);
  // The count serves as a flag: 0 hides the button. RedrawCardCount tests it again after slots
  // were bought.
  characterExpandButton->SetActive(PartyIkuseiDataManager::MaxExpandCardCount());
}

void CardBrowser::Open() { cardAllView->Open(); }

void CardBrowser::LongCardClick(IkuseiCardInfo cardInfo) {
  ShowShosai(cardInfo.rowId, {*this, [this] { cardAllView->RedrawContentLoop(false); }});
}

void CardBrowser::OpenCharacterExpandWin() {
  if (!PartyIkuseiDataManager::MaxExpandCardCount()) return;
  Instantiate<CardExpandWin>(&WindowLayer(object)).InitCardExpand({*this, [this] { RedrawCardCount(); }});
}

void CardBrowser::RedrawCardCount() {
  cardAllView->RedrawContentLoop(false);
  characterExpandButton->SetActive(PartyIkuseiDataManager::MaxExpandCardCount());
}

void CardBrowser::Describe(Description& d) {
  using T = CardBrowser;
  d.Members<&T::cardAllView, &T::characterExpandButton, &T::OpenCharacterExpandWin>();
}

// ---- SelectGrowTargetCardWindow

void SelectGrowTargetCardWindow::Open() {
  if (!CardTutorialController::IsRunCardTutorial()) return cardAllView->Open();
  PartyIkuseiDataManager::DefaultShiboriInfo(Manager::KyaraViewMode::none);
  cardAllView->Open(
      {*this, [this] { CardTutorialController::Instance()->ContinueTutorial1(cardAllView->GetLoopVertical()); }});
}

void SelectGrowTargetCardWindow::CardClick(IkuseiCardInfo cardInfo) {
  GrowthSelection& growth = IkuData().growth;
  // Once a target is set, further taps do nothing, so a quick second tap can't open a second
  // window. The empty entry is no target.
  if (growth.growTargetCardRowId != noCard || cardInfo.rowId == noCard) return;
  growth.growTargetCardRowId = cardInfo.rowId;
  growth.openGrowItemTab = GrowItemTab::Card;
  IkuData().InitPartyGrowItemSelectView();
  OpenSelectGrowItemWindow();
}

void SelectGrowTargetCardWindow::OpenSelectGrowItemWindow() {
  auto& window = Instantiate<SelectGrowItemWindow>(object.Parent());
  window.Init({*this, [this] {
                 IkuData().InitPartyGrowView();
                 object.SetActive(true);
                 cardAllView->RefreshInPlace();
               }});
  // Hides this screen only when the new window is open, so that no gap shows between them.
  window.Open({*this, [this] { object.SetActive(false); }});
}

}  // namespace party
