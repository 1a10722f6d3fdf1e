// The wardrobe, in which the player chooses what a character wears: the clothes of one of the player's cards, an
// unlocked costume, or their everyday clothes.
#pragma once

#include "util/ids.h"

class PartnerCostumeContentLoopVertical;
class SimpleCardListView;
class Toggle;
class Z8TabButton;
class Z8Window;

class MagicalHouseWearSelectWin : public Component {
 public:
  // onChosen receives a card or a costume, or neither for everyday clothes. It isn't called if the player goes back.
  void Init(Manager::CharaId chara, Callback<Manager::CardId, int> onChosen);
  static void Describe(Description& d);

 private:
  void InitCards();
  void ChangeTab(int index);
  void PartnerCardClick(Manager::CardId card);
  void ConfirmAdult();
  void CancelAdult();
  void Choose(Manager::CardId card, int costume);
  void ChooseDefault() { Choose(Manager::CardId::none, 0); }
  void Close();

  Ref<Z8Window> window, checkAdultWin;
  std::vector<Ref<Z8TabButton>> tabButtons;
  std::vector<Ref<Object>> tabContents;
  Ref<SimpleCardListView> cardListView;
  Ref<PartnerCostumeContentLoopVertical> costumeContentLoopVertical;
  Ref<Text> costumeCountText, cardNameText, winDescriptionText;
  Ref<Toggle> askNoMore;
  Manager::CharaId selectCharaId{};
  Manager::CardId askedCard{};
  Callback<Manager::CardId, int> closeCallback;
};
