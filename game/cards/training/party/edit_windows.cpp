/*
 * Lets the player fill party slots, either in the draft directly or through callbacks.
 * IkuData().editPartnerNo names the slot that a tapped card fills, and PartnerNo::None stands for
 * the scenario card. The multi window writes each choice into the draft, then moves on to the next
 * slot and redraws; the simple window hands one choice to its opener and closes, sometimes after
 * PartnerKyaraChangeCheckWin has compared the old and new cards. The window for automatic
 * formation hands on the chosen terms and remembers them in the store.
 */
#include "cards/training/party/edit_windows.h"

#include "cards/training/detail/card_portrait.h"
#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/card_abilities.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/player/tutorial_util.h"
#include "figures/filters/filter_window.h"
#include "framework/windows/dialog.h"
#include "util/colours.h"

namespace party {

using namespace Manager;

static PartyDraft& Draft() { return IkuData().party; }
static bool IsInTutorial() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei); }

void ConfirmLeavingOtherParties(int rowId, Callback<> onOk) {
  Dialog::Confirm(
      "確認",
      MasterOf(rowId).name +
          "は\n既に他パーティにセットされています。\n本当にシナリオカードにセットしますか?\n\n"
          "<color=#ff1568>※シナリオカードにセットすると、\n自動的に他パーティからこのカードが外されます。\n</color>",
      std::move(onOk))
      .Show();
}

// ---- IkuseiCardEditMultiWindow

void IkuseiCardEditMultiWindow::Init(Callback<> closeCallback) {
  const auto longClick = [this](IkuseiCardInfo card) { LongClickCard(card); };
  for (const Ref<IkuseiCardContent>& slot : slots)
    slot->Init({[this](IkuseiCardInfo card) { ClickPartyCard(card); }, longClick});
  // The selected tab is read from the draft, so there is no second copy of the open party's number
  // to keep in step.
  partyTabs->Bind([](int tab) { return IkuseiPartyNo(tab) == Draft().openIkuseiPartyNo; },
                  [this](int tab) { SetPartyTab(tab); });
  IkuData().InitMultiWinSelectFrame();
  const auto close = [closeCallback] {
    // Cleared before closeCallback runs, so the callback already finds the window marked as
    // closed.
    IkuData().isOpenMultiWin = false;
    closeCallback();
  };
  cardAllView->Init([this](IkuseiCardInfo card) { ClickCard(card); }, longClick, Unowned{close}, true,
                    {*this, [this] { RedrawParty(false); }});
}

void IkuseiCardEditMultiWindow::Open() {
  // Set before the list opens and draws, so the model is already in multi-window mode when its
  // cells are built.
  IkuData().isOpenMultiWin = true;
  cardAllView->Open();
  RedrawParty(false);
}

void IkuseiCardEditMultiWindow::SetPartyTab(int tabIdx) {
  // The tutorial stays on the first party.
  if (tabIdx != 0 && IsInTutorial()) return;
  Draft().SetIkuseiOpenNo(tabIdx);
  // Another party is shown now, so the list is told to reset its scroll position; the other
  // redraws in this window leave it alone.
  RedrawParty(true);
}

// Draws the slots, the bonus totals and the list from the model, so call it after each change to
// the draft or to editPartnerNo. Cell i shows allSlots[i], so the cells must be in that order and
// no more numerous; there must also be a text for each total that GetCurrentParamValue returns.
void IkuseiCardEditMultiWindow::RedrawParty(bool needResetScroll) {
  for (size_t i = 0; i < slots.size(); ++i) {
    IkuseiCardContent& cell = *slots[i];
    const IkuseiCardInfo entry = IkuData().ConversionPartyCardInfo(Draft().CardAt(allSlots[i]), allSlots[i]);
    cell.SetInfo(entry);
    cell.ShowCardIcon();
    cell.SetCardStateIcon(entry.isTraining, false, false);
    cell.ShowOwnedCard(Store().shibori_info->bonus_sort,
                       entry.isEventCard && !Draft().IsActiveEventEffect(entry.rowId));
    // The frame marks the slot that the next tap fills.
    cell.SetSingleSelectFrame(allSlots[i] == IkuData().editPartnerNo);
  }
  for (size_t i = 0; const int total : Draft().GetCurrentParamValue())
    bonusParamTexts[i++]->SetText(fmt::format("{}%", total));
  cardAllView->RedrawContentLoop(needResetScroll);
}

void IkuseiCardEditMultiWindow::ClickPartyCard(IkuseiCardInfo slot) {
  // The scenario slot can't be picked by hand in the tutorial.
  if (slot.partnerNo == PartnerNo::None && IsInTutorial()) return;
  IkuData().ChangeMultiWinSelectFrame(slot.partnerNo);
  RedrawParty(false);
}

// A tap on the scenario card while a partner slot is being edited is turned round: if the slot
// holds card 7, card 7 is put forward as the scenario card and passes the same checks as if it had
// been tapped. An empty slot gives noCard, which ChooseScenarioCard refuses with a window, since
// the party would lose its scenario card.
void IkuseiCardEditMultiWindow::ClickCard(IkuseiCardInfo card) {
  const PartnerNo slot = IkuData().editPartnerNo;
  if (slot == PartnerNo::None) return ChooseScenarioCard(card.rowId);
  if (IkuData().IsScenarioCard(card.rowId)) {  // the scenario card and the slot's card change places
    if (!IsInTutorial()) ChooseScenarioCard(Draft().RowIdAt(slot));
    return;
  }
  Draft().SetPartyPartnerCard(Draft().openIkuseiPartyNo, slot, card.rowId);
  GoToNextSlot();
}

// The checks go from the strictest to the mildest: no card, a banned card, then a card that
// another party contains, which needs the player's consent. In the tutorial that last question
// isn't asked and the tap has no effect.
void IkuseiCardEditMultiWindow::ChooseScenarioCard(int rowId) {
  if (rowId == noCard) return IkuseiCardListView::OpenCancelScenarioExitWin();
  if (NeedCheckWindowBanCard(rowId)) return IkuseiCardListView::OpenScenarioBanCardWin(MasterOf(rowId).name);
  if (!Draft().NeedCheckWindowSetScenarioCard(rowId)) return MakeScenarioCard(rowId);
  if (IsInTutorial()) return;
  ConfirmLeavingOtherParties(rowId, {*this, [this, rowId] { MakeScenarioCard(rowId); }});
}

void IkuseiCardEditMultiWindow::MakeScenarioCard(int rowId) {
  Draft().SetScenarioCard(rowId, true);
  GoToNextSlot();
}

void IkuseiCardEditMultiWindow::GoToNextSlot() {
  // The slot moves on before the redraw, which draws the frame from it. onCardPlaced comes last,
  // so its receiver sees the finished state.
  IkuData().UpdateMultiWinSelectFrame();
  RedrawParty(false);
  onCardPlaced();
}

void IkuseiCardEditMultiWindow::LongClickCard(IkuseiCardInfo card) {
  ShowShosai(card.rowId, {*this, [this] { RedrawParty(false); }});
}

void IkuseiCardEditMultiWindow::Describe(Description& d) {
  using T = IkuseiCardEditMultiWindow;
  d.Members<&T::cardAllView, &T::slots, &T::partyTabs, &T::bonusParamTexts>();
}

// ---- IkuseiCardEditSimpleWindow

void IkuseiCardEditSimpleWindow::Init(Callback<int> onScenario, Callback<PartnerNo, int> onPartner,
                                      Callback<> onClose) {
  setScenario = std::move(onScenario);
  setPartner = std::move(onPartner);
  closeCallback = std::move(onClose);
  const auto showDetails = [this](IkuseiCardInfo card) {
    ShowShosai(card.rowId, {*this, [this] { cardAllView->RedrawContentLoop(false); }});
  };
  // closeCallback is copied here, not moved, because Choose passes it on again.
  cardAllView->Init([this](IkuseiCardInfo card) { ClickCard(card); }, showDetails, closeCallback, true);
}

void IkuseiCardEditSimpleWindow::Open(PartnerNo editPartnerNo) {
  // ClickCard and Choose read the slot from the model, not from this window, so it must be set
  // before a card can be tapped.
  IkuData().editPartnerNo = editPartnerNo;
  cardAllView->Open();
}

// Decides whether a tap is ignored, refused, passed on at once or compared first. With card 7 in a
// partner slot, tapping 7 does nothing, tapping 9 opens the comparison, and tapping an entry
// without a card passes on noCard. An empty slot takes 9 without a question, and Partner_5 skips
// the comparison too.
void IkuseiCardEditSimpleWindow::ClickCard(IkuseiCardInfo card) {
  const PartnerNo slot = IkuData().editPartnerNo;
  const int current = Draft().RowIdAt(slot);
  if (card.rowId == current) return;
  if (slot == PartnerNo::None) return Choose(card.rowId);
  const bool isPartnerSlot = slot != PartnerNo::Partner_5;
  if (IkuData().IsScenarioCard(card.rowId)) {
    if (isPartnerSlot && IsInTutorial()) return;
    // Moving the scenario card into an empty slot would leave nothing to take its place, so this
    // is refused.
    if (current < 0) return IkuseiCardListView::OpenCancelScenarioExitWin();
  }
  if (!isPartnerSlot || current == noCard || card.rowId == noCard) return Choose(card.rowId);
  // Choose reads editPartnerNo again when the player agrees, so the slot must not change while the
  // comparison is open.
  Instantiate<PartnerKyaraChangeCheckWin>(&WindowLayer(object))
      .Init({*this, [this](int rowId) { Choose(rowId); }}, current, card.rowId);
}

void IkuseiCardEditSimpleWindow::Choose(int rowId) {
  const PartnerNo slot = IkuData().editPartnerNo;
  // The choice is delivered before the list closes, so closeCallback runs with the choice already
  // made.
  slot == PartnerNo::None ? setScenario(rowId) : setPartner(slot, rowId);
  cardAllView->Close(closeCallback, true);
}

void IkuseiCardEditSimpleWindow::Describe(Description& d) { d.Members<&IkuseiCardEditSimpleWindow::cardAllView>(); }

// ---- PartnerKyaraChangeCheckWin

void PartnerKyaraChangeCheckWin::Init(Callback<int> onAccept, int row_id1, int row_id2) {
  accepted = std::move(onAccept);
  select_id = row_id2;
  const MyCardInfo cards[] = {OwnedCard(row_id1), OwnedCard(row_id2)};
  for (size_t i = 0; i < std::size(cards); ++i) {
    const auto& kind = MasterOf(cards[i].row_id);
    portraits[i]->Show(kind);
    Lv_text[i]->SetText(fmt::format("Lv. {}/{}", cards[i].level, cards[i].MaxLevel()));
    Limit_text[i]->SetText(fmt::format("{}/{}", cards[i].limit_break_count, kind.release));
  }
  // The index doubles as the SortBonus value, so the three columns of texts must follow the order
  // of that enum. Going from 10% to 15% shows ↑5% in pink, the reverse ↓5% in blue, and no change
  // 0% in black.
  for (size_t i = 0; i < surplus_text.size(); ++i) {
    const int before = BonusRateOf(cards[0], SortBonus(i)), after = BonusRateOf(cards[1], SortBonus(i));
    card1_param_text[i]->SetText(fmt::format("{}%", before));
    card2_param_text[i]->SetText(fmt::format("{}%", after));
    surplus_text[i]->SetText(fmt::format("{}{}%",
                                         after > before   ? "↑"
                                         : after < before ? "↓"
                                                          : "",
                                         std::abs(after - before)));
    surplus_text[i]->SetColour(after > before   ? Util::pink_color
                               : after < before ? Util::blue_color
                                                : Util::black_color);
  }
  MoveAnchoredXTo(*arrow, arrow->AnchoredPosition().x + 10, 0.35).SetLoops(-1, Loop::BackAndForth);
  SetUp({});
}

void PartnerKyaraChangeCheckWin::Accept() {
  // The callback is moved out before it is called, so the window hands over its card no more than
  // once.
  std::exchange(accepted, {})(select_id);
  Close();
}

void PartnerKyaraChangeCheckWin::Describe(Description& d) {
  using T = PartnerKyaraChangeCheckWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::portraits, &T::Lv_text, &T::Limit_text, &T::card1_param_text, &T::card2_param_text, &T::surplus_text,
            &T::arrow, &T::Accept>();
}

// ---- PartnerKyaraAutoHenseiWin

static std::tuple<SortBonus&, bool&> LastTerms(bool isCardParty) {
  // The tuple holds references into the store: Init copies the remembered terms out of it, and
  // Accept assigns through it to remember new ones. Cards and awakened characters have separate
  // terms.
  if (isCardParty) return {Store().auto_hensei_card_prioritize, Store().auto_hensei_card_event_bonus};
  return {Store().auto_hensei_mini_prioritize, Store().auto_hensei_mini_event_bonus};
}

void PartnerKyaraAutoHenseiWin::Init(bool forCards, Callback<SortBonus, bool> onSelect, AutoHenseiView view,
                                     Callback<> onClose) {
  isCardParty = forCards;
  select_call_back = std::move(onSelect);
  std::tie(selected_bonus, eventBonus) = LastTerms(isCardParty);
  // Chips up to pride stand for the bonus of the same number; the one after them stands for all.
  const auto bonusOf = [](int chip) { return chip <= int(SortBonus::pride) ? SortBonus(chip) : SortBonus::all; };
  bonusChips->Bind([=, this](int chip) { return bonusOf(chip) == selected_bonus; },
                   [=, this](int chip) { selected_bonus = bonusOf(chip); });
  // Chip 1 turns the preference for event bonuses on, chip 0 turns it off.
  eventChips->Bind([this](int chip) { return eventBonus == (chip == 1); },
                   [this](int chip) { eventBonus = chip == 1; });
  sub_title->SetText(view == AutoHenseiView::card ? "パートナーボーナス" : "パラメータ");
  SetUp(std::move(onClose));
}

void PartnerKyaraAutoHenseiWin::OfferEventBonus(bool isOffered) { eventChips->object.Parent()->SetActive(isOffered); }

void PartnerKyaraAutoHenseiWin::Accept() {
  LastTerms(isCardParty) = std::tie(selected_bonus, eventBonus);
  // The store keeps the wish itself, but the receiver gets it only while an event is running or
  // being prepared. With the preference on and no event, true is stored and false is passed, so
  // the wish is still there for the next event.
  std::exchange(select_call_back, {})(selected_bonus, eventBonus && Store().event_info->IsEventHoldOrPreparation());
  Close();
}

void PartnerKyaraAutoHenseiWin::Describe(Description& d) {
  using T = PartnerKyaraAutoHenseiWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::sub_title, &T::bonusChips, &T::eventChips, &T::Accept>();
}

}  // namespace party
