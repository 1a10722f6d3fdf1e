/*
 * Shows the open party's slots and tabs and turns the player's choices into changes of the party
 * draft. A tap on a slot opens a selection window, whose callback goes to one of the setters;
 * these change the draft and then call the shared data's ViewUpdate, which redraws the screen. The
 * draft comes from IkuData and is the one state that the slots, the tabs and the name field work
 * on, so nothing here keeps its own copy of the party. Init has to run before the other methods of
 * the party area and the tabs, because it sets their data pointer.
 */
#include "training/partner/party_area.h"
#include "framework/controls/usable.h"

#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/party/edit_windows.h"
#include "cards/training/party/partner_friend_controller.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/markup.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "training/entry/scenario_card_select_window.h"

using namespace Manager;
using namespace party;

static const KnownComponent<CardSlotButton> knownSlot;
static const KnownComponent<PartnerCard24Party> knownParty;
static const KnownComponent<PartnerCard24PartySelect> knownTabs;

namespace {

PartyDraft& Draft() { return IkuData().party; }

void CardOnLongClick(int rowId) {
  // An empty slot passes noCard, which has no details to show.
  if (rowId != noCard) ShowShosai(rowId, {});
}

void ShowCardDetail(const MyCardInfo& card) {
  if (IsCard(card)) Store().ShowCardShosai(card.card_id, card.exp, card.limit_break_count, true, false, false);
}

}  // namespace

// ---- small parts

void CardSlotButton::Init(const MyCardInfo& card, PartnerNo slot, std::function<void()> onClick,
                          std::function<void()> onLongClick) {
  // All parties share the scenario card, so it belongs to any run.
  const bool isTraining =
      slot == PartnerNo::None && IsCard(card) ? Store().user_training_data->IsIkusei() : Draft().IsTrainingOpenParty();
  // A friend's card is not among the player's own rows, so its ban is looked up by card id. Own
  // cards are looked up by row, and the test for row_id >= 0 keeps negative marker values out of
  // that lookup.
  const bool isBanned =
      card.row_id == friendsCard ? IsPartnerBan(card.card_id) : card.row_id >= 0 && IkuData().IsBanCard(card.row_id);
  mask->SetActive(isTraining || isBanned);
  trainingIcon->SetActive(isTraining);
  banIcon->SetActive(isBanned);
  // Init runs again at each refresh. Without clearing, the old handlers would stay and one tap
  // would open several windows.
  cardButton->OnClick.Clear();
  cardButton->OnLongClick.Clear();
  // While the card is in training a tap does nothing, but a long press still opens the details.
  if (!isTraining) cardButton->OnClick.Add(*this, std::move(onClick));
  cardButton->OnLongClick.Add(*this, std::move(onLongClick));

  // Returns before the level and bonus marks are set, since an empty slot has no card to take them
  // from.
  if (!IsCard(card)) return face->ShowPicture(emptyCardSprite);
  face->ShowCard(card.card_id);
  face->SetLv(true, card.level);
  const bool isEventCard = EventEffective().IsCardEvent(int(card.card_id));
  // The limit break count is passed only for the player's own event cards; a friend's card and
  // cards outside the event get 0. The last argument is true for an event card whose effect is not
  // active in the draft.
  face->ShowBonusMarks(card.card_id, isEventCard && card.row_id != friendsCard ? card.limit_break_count : 0,
                       isEventCard && !Draft().IsActiveEventEffect(card.row_id));
}

void CardSlotButton::Describe(Description& d) {
  using T = CardSlotButton;
  d.Members<&T::face, &T::cardButton, &T::mask, &T::trainingIcon, &T::banIcon, &T::emptyCardSprite>();
}

void PartnerCard24Window::Open() { window->Open(); }

// ---- the slots

void PartnerCard24Party::Init(PartnerCard24Data& shared) {
  data = &shared;
  for (const auto& button : {autoPartnerButton, multiPartnerButton}) button->object.SetActive(!data->IsTutorialSpot());
}

void PartnerCard24Party::ViewUpdate() {
  IkuData().OpenPartyEditWindow();
  const int scenarioCard = Draft().scenarioCardRowId;
  scanarioCardButton->Init(
      OwnedCard(scenarioCard), PartnerNo::None, [this] { OpenScenarioWin(); },
      [scenarioCard] { CardOnLongClick(scenarioCard); });

  // Slot i shows Partners[i] and edits PartnerNo(i), so Partners needs at least as many elements
  // as partnerCards.
  for (size_t i = 0; i < partnerCards.size(); ++i) {
    const MyCardInfo& card = data->Partners[i];
    const auto no = PartnerNo(i);
    // At a tutorial spot a tap only explains that the party is fixed. The long press there uses a
    // copy of the card itself instead of its row in the player's collection.
    if (data->IsTutorialSpot())
      partnerCards[i]->Init(
          card, no, [this] { Instantiate<PartnerCard24Window>(data->popupParent.Get()).Open(); },
          [card] { ShowCardDetail(card); });
    else
      partnerCards[i]->Init(
          card, no, [this, no] { no == PartnerNo::Partner_5 ? OpenFriendCardWin() : OpenIkuseiCardWin(no); },
          [rowId = card.row_id] { CardOnLongClick(rowId); });
  }
  for (const auto& button : {autoPartnerButton, multiPartnerButton}) SetUsable(*button, !Draft().IsTrainingOpenParty());
}

// ---- the windows

void PartnerCard24Party::Report(TutorialPhase phase) const {
  // The ready screen sets onPhase, while the party form doesn't, so it may be empty here.
  if (data->onPhase) data->onPhase(phase);
}

void PartnerCard24Party::OpenScenarioWin() {
  IkuData().OpenScenarioSelectWindow();
  auto& window = Instantiate<ScenarioCardSelectWindow>(data->windowParent.Get());
  // The temporary choice is reset before the refresh, so that the slots are drawn without it. The
  // window is destroyed last, because the callbacks it was given hold this lambda.
  const auto leave = [this, &window] {
    Draft().dummyScenarioCardRowId = noCard;
    data->ViewUpdate();
    Destroy(window.object);
  };
  window.Init({window, leave}, {window, leave}, true);
  window.Open({});
}

void PartnerCard24Party::OpenIkuseiCardWin(PartnerNo partnerNo) {
  Report(TutorialPhase::OpenCardSelectWin);
  auto& window = Instantiate<IkuseiCardEditSimpleWindow>(data->windowParent.Get());
  // The list can also pick a new scenario card. That choice doesn't come from a partner slot, so
  // swap is false.
  window.Init({*this, [this](int rowId) { SetScenarioCard(rowId, false); }},
              {*this, [this](PartnerNo slot, int rowId) { SetPartnerCard(slot, rowId); }}, {});
  window.Open(partnerNo);
}

void PartnerCard24Party::OpenFriendCardWin() {
  Report(TutorialPhase::OpenFriendWin);
  Instantiate<PartnerFriendController>(data->popupParent.Get())
      .Init({*this, [this](const std::string& friendId) { SetFriend(friendId); }}, {});
}

void PartnerCard24Party::OpenAutoPartyWindow() {
  Report(TutorialPhase::OpenAutoEdit);
  const auto form = [this](SortBonus bonus, bool prefersEventBonus) {
    Draft().AutoEditParty({bonus, prefersEventBonus});
    data->ViewUpdate();
  };
  Instantiate<PartnerKyaraAutoHenseiWin>(data->popupParent.Get()).Init(true, {*this, form}, AutoHenseiView::card, {});
}

void PartnerCard24Party::OpenMultiEditPartyWindow() {
  Report(TutorialPhase::OpenMultiEditWin);
  auto& window = Instantiate<IkuseiCardEditMultiWindow>(data->windowParent.Get());
  window.Init({*this, [this] { data->ViewUpdate(); }});
  window.Open();
}

void PartnerCard24Party::OpenClearPartyWindow() {
  // The clear button is disabled under the same conditions, but the test is repeated here so that
  // the rule holds whoever calls this method.
  if (Draft().IsTrainingOpenParty() || !Draft().CanClearParty()) return;
  const auto clear = [this] {
    Draft().ClearParty();
    data->ViewUpdate();
  };
  // The player can edit the party's name, so its tags are escaped to keep them from acting as
  // markup in the message.
  Dialog::Confirm("確認",
                  fmt::format("「{}」\nの編成をクリアします。\nよろしいですか？", EscapeTags(Draft().OpenPartyName())),
                  {*this, clear})
      .Show();
}

// ---- the player's choices

void PartnerCard24Party::SetFriend(const std::string& friendId) {
  if (friendId.empty()) return OpenIkuseiCardWin(PartnerNo::Partner_5);
  Draft().SetFriendCard(friendId);
  data->ViewUpdate();
}

void PartnerCard24Party::SetPartnerCard(PartnerNo partnerNo, int rowId) {
  if (partnerNo == PartnerNo::Partner_5) return SetFriendCard(rowId);
  PartyDraft& draft = Draft();
  // Without the test for noCard, emptying a slot while no scenario card is set would count as
  // choosing the scenario card, as both values would be noCard.
  const bool isScenarioCard = rowId != noCard && rowId == draft.scenarioCardRowId;
  // Example: the scenario card is row 7 and this slot holds row 3. Choosing 7 makes 3 the scenario
  // card, and swap puts 7 in the slot. If the slot is empty there is nothing to exchange, so 7
  // moves into it below and the scenario card becomes noCard.
  if (const int former = draft.RowIdAt(partnerNo); isScenarioCard && former != noCard)
    return SetScenarioCard(former, true);
  draft.SetPartyPartnerCard(draft.openIkuseiPartyNo, partnerNo, rowId);
  if (isScenarioCard) draft.SetScenarioCard(noCard, false);
  data->ViewUpdate();
}

void PartnerCard24Party::SetFriendCard(int rowId) {
  PartyDraft& draft = Draft();
  // Example: the scenario card is row 7. If the slot holds the player's row 3, then 3 becomes the
  // scenario card and 7 goes to the slot. If it holds a friend's card, which can't be a scenario
  // card, the scenario card becomes noCard instead. The slot is filled in the callback, so it
  // changes only if the scenario card does.
  if (rowId != noCard && rowId == draft.scenarioCardRowId)  // the scenario card and the slot's card change places
    return SetScenarioCard(draft.useFriendCard() ? noCard : draft.friendCardInfo.row_id, false,
                           [rowId] { Draft().SetFriendCard(rowId); });
  if (rowId == noCard)
    draft.SetFriendCard(noCard);
  else
    draft.SetPartyPartnerCard(draft.openIkuseiPartyNo, PartnerNo::Partner_5, rowId);
  data->ViewUpdate();
}

void PartnerCard24Party::SetScenarioCard(int rowId, bool swap, const std::function<void()>& then) {
  if (NeedCheckWindowBanCard(rowId)) return IkuseiCardListView::OpenScenarioBanCardWin(MasterOf(rowId).name);
  // The confirmation can answer after this method has returned, so rowId, swap and then are
  // captured by value. Running then before the refresh lets the screen show both changes at once.
  const auto change = [=, this] {
    Draft().SetScenarioCard(rowId, swap);
    if (then) then();
    data->ViewUpdate();
  };
  if (!Draft().NeedCheckWindowSetScenarioCard(rowId)) return change();
  ConfirmLeavingOtherParties(rowId, {*this, change});
}

void PartnerCard24Party::Describe(Description& d) {
  using T = PartnerCard24Party;
  d.Members<&T::scanarioCardButton, &T::partnerCards, &T::autoPartnerButton, &T::multiPartnerButton,
            &T::OpenAutoPartyWindow, &T::OpenMultiEditPartyWindow>();
}

// ---- the tabs and the name

void PartnerCard24PartySelect::Init(PartnerCard24Data& shared) {
  data = &shared;
  const bool isFixed = data->IsTutorialSpot();
  TutorialSpotObject->SetActive(isFixed);
  partyNameEditText->object.SetActive(!isFixed);
  partyNameEditText->editingEnded.Add(*this, [this](const std::string& name) {
    Draft().SetPartyName(name);
    TextUpdate();
  });
  for (size_t i = 0; i < partyTabButtons.size(); ++i) {
    // A fixed party has only the first tab, and that tab gets no click handler.
    partyTabButtons[i]->object.SetActive(i == 0 || !isFixed);
    if (!isFixed) partyTabButtons[i]->Button().OnClick.Add(*this, [this, i] { SetParty(int(i)); });
  }
}

void PartnerCard24PartySelect::ViewUpdate() {
  // Tab 0 is the only visible one at a tutorial spot, whatever party number the draft has open.
  const size_t open = data->IsTutorialSpot() ? 0 : size_t(Draft().openIkuseiPartyNo);
  SelectTab(partyTabButtons, int(open));
  TextUpdate();
}

void PartnerCard24PartySelect::SetParty(int partyNo) {
  if (partyNo == int(Draft().openIkuseiPartyNo)) return;
  Draft().SetIkuseiOpenNo(partyNo);
  data->ViewUpdate();
}

void PartnerCard24PartySelect::TextUpdate() {
  // The name can't be edited while the open party is in training.
  partyNameEditText->object.Get<CanvasGroup>()->SetTakesTaps(!Draft().IsTrainingOpenParty());
  partyNameEditText->SetQuietly(Draft().OpenPartyName());
}

void PartnerCard24PartySelect::Describe(Description& d) {
  using T = PartnerCard24PartySelect;
  d.Members<&T::partyTabButtons, &T::partyNameEditText, &T::TutorialSpotObject>();
}
