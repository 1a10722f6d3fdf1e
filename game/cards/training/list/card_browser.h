// Screens that consist of a list of all training cards, and a button that buys more slots.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "engine/component.h"

namespace party {

class IkuseiCardListView;

class CardBrowser : public Component {
 public:
  void Init(Callback<> closeCallback);
  virtual void Open();
  static void Describe(Description& d);

 protected:
  virtual void CardClick(IkuseiCardInfo cardInfo) { LongCardClick(cardInfo); }
  void LongCardClick(IkuseiCardInfo cardInfo);

  Ref<IkuseiCardListView> cardAllView;

 private:
  void OpenCharacterExpandWin();
  void RedrawCardCount();

  Ref<Object> characterExpandButton;
};

// A tap opens a card's details.
class PartnerIchiranWindow : public CardBrowser {};

// A tap opens the window that grows the card, as a sibling of this one.
class SelectGrowTargetCardWindow : public CardBrowser {
 public:
  void Open() override;

 private:
  void CardClick(IkuseiCardInfo cardInfo) override;
  void OpenSelectGrowItemWindow();
};

}  // namespace party
