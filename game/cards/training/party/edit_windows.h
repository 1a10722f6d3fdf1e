// The windows that put cards into the parties of IkuData(). The screen that opens them saves the parties.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "framework/windows/home_game_window.h"

class CardPortrait;
class ChipGroup;
class Text;

namespace party {

class IkuseiCardContent;
class IkuseiCardListView;

// Asks the player for confirmation if the new scenario card is a partner in another party.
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

// The list of cards for one slot. Its opener gets the choice. closeCallback runs twice: when the window begins to
// close, and when it has closed.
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
  void Init(Callback<int> accepted, int row_id1, int row_id2);  // accepted gets row_id2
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

enum class AutoHenseiView : int32_t { card, mini_kyara };

// Asks what an automatic formation shall favour, for parties of training cards or of awakened characters.
class PartnerKyaraAutoHenseiWin : public HomeGameWindow {
 public:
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
