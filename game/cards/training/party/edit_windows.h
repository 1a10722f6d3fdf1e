// The windows in which the player puts training cards into parties. They edit the current party model (IkuData(), see
// party_ikusei_data_manager.h); the screen that opens them saves it.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "framework/windows/home_game_window.h"

class CardPortrait;
class ChipGroup;
class Text;

namespace party {

class IkuseiCardContent;
class IkuseiCardListView;

// Asks whether the card shall become the scenario card, which removes it from all other parties. onOk runs if the
// player agrees. Call it only for a card that another party contains.
void ConfirmLeavingOtherParties(int rowId, Callback<> onOk);

// All slots of a party above the list: the player picks a slot, then taps cards.
class IkuseiCardEditMultiWindow : public Component {
 public:
  void Init(Callback<> closeCallback);
  void Open();
  void RedrawParty(bool needResetScroll);
  static void Describe(Description& d);

  Callback<> onCardPlaced;

 private:
  void SetPartyTab(int tabIdx);
  void ClickPartyCard(IkuseiCardInfo slot);
  void ClickCard(IkuseiCardInfo card);
  void LongClickCard(IkuseiCardInfo card);
  void ChooseScenarioCard(int rowId);
  void MakeScenarioCard(int rowId);
  void GoToNextSlot();

  Ref<IkuseiCardListView> cardAllView;
  std::vector<Ref<IkuseiCardContent>> slots;  // the scenario card, then the partners
  Ref<ChipGroup> partyTabs;
  std::vector<Ref<Text>> bonusParamTexts;
};

// The list of cards for one slot. It changes no party, but passes the chosen card's row id to setScenario or
// setPartner. closeCallback runs when the window begins to close and, after a choice, again when it has closed.
class IkuseiCardEditSimpleWindow : public Component {
 public:
  void Init(Callback<int> setScenario, Callback<PartnerNo, int> setPartner, Callback<> closeCallback);
  void Open(PartnerNo editPartnerNo);
  static void Describe(Description& d);

 private:
  void ClickCard(IkuseiCardInfo card);
  void Choose(int rowId);

  Ref<IkuseiCardListView> cardAllView;
  Callback<int> setScenario;
  Callback<PartnerNo, int> setPartner;
  Callback<> closeCallback;
};

// Shows a slot's card beside the one that would replace it.
class PartnerKyaraChangeCheckWin : public HomeGameWindow {
 public:
  // row_id1: the slot's card; row_id2: the new one, which `accepted` gets if the player agrees.
  void Init(Callback<int> accepted, int row_id1, int row_id2);
  static void Describe(Description& d);

 private:
  using HomeGameWindow::Init;
  void Accept();

  std::vector<Ref<CardPortrait>> portraits;
  std::vector<Ref<Text>> Lv_text, Limit_text, card1_param_text, card2_param_text, surplus_text;
  Ref<Object> arrow;
  Callback<int> accepted;
  int select_id = -1;
};

enum class AutoHenseiView : int32_t { card, mini_kyara };  // the heading: partner bonuses, or parameters

// Asks what an automatic formation shall favour, for parties of training cards or of awakened characters.
class PartnerKyaraAutoHenseiWin : public HomeGameWindow {
 public:
  // isCardParty: begins with the last choice for parties of training cards, otherwise with that for awakened
  // characters. select_call_back gets the chosen parameter, and whether cards or characters with an event bonus are
  // preferred.
  void Init(bool isCardParty, Callback<Manager::SortBonus, bool> select_call_back, AutoHenseiView view,
            Callback<> closeCallback);
  void OfferEventBonus(bool isOffered);
  static void Describe(Description& d);

 private:
  using HomeGameWindow::Init;
  void Accept();

  Ref<Text> sub_title;
  Ref<ChipGroup> bonusChips, eventChips;
  bool isCardParty = true, eventBonus = false;
  Manager::SortBonus selected_bonus = Manager::SortBonus::none;
  Callback<Manager::SortBonus, bool> select_call_back;
};

}  // namespace party
