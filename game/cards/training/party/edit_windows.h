// The windows in which cards are put into the parties of IkuData(). Saving them is left to the screen that opens these.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "framework/windows/home_game_window.h"

class CardPortrait;
class ChipGroup;
class Text;

namespace party {

class IkuseiCardContent;
class IkuseiCardListView;

// Asks before a partner of another party becomes the scenario card.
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

// The list for one slot. It hands the choice to its opener, whose closeCallback runs as closing begins and as it ends.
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

// A slot's card beside the one that would replace it.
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

// Asks what an automatic formation is to favour, for parties of training cards and of awakened characters.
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
