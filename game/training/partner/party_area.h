// The part of the partner screen that shows and edits the open party.
#pragma once

#include "engine/asset.h"
#include "framework/windows/passing_window.h"
#include "training/partner/partner_card24.h"

class CardFace;
class InputField;
class Sprite;
class Z8Button;
class Z8TabButton;
namespace party {
enum class PartnerNo : int32_t;
}

class CardSlotButton : public Component {
 public:
  void Init(const Manager::MyCardInfo& card, party::PartnerNo slot, std::function<void()> onClick,
            std::function<void()> onLongClick);
  static void Describe(Description& d);

 private:
  Ref<CardFace> face;
  Ref<Z8Button> cardButton;
  Ref<Object> mask, trainingIcon, banIcon;
  Asset<Sprite> emptyCardSprite;
};

// Tells the player that this run's party can't be changed, because the courtyard's training goal provides it.
class PartnerCard24Window : public PassingWindow {
 public:
  void Open();
};

class PartnerCard24Party : public Component {
 public:
  void Init(PartnerCard24Data& shared);
  void ViewUpdate();
  void OpenClearPartyWindow();
  const std::vector<Ref<CardSlotButton>>& PartnerSlots() const { return partnerCards; }

  static void Describe(Description& d);

 private:
  void OpenScenarioWin();
  void OpenIkuseiCardWin(party::PartnerNo partnerNo);
  void OpenFriendCardWin();
  void OpenAutoPartyWindow();
  void OpenMultiEditPartyWindow();
  void Report(TutorialPhase phase) const;

  void SetFriend(const std::string& friendId);  // an empty id: the player wants to use a card of their own
  // rowId is the row of one of the player's cards, or noCard to empty the slot.
  void SetPartnerCard(party::PartnerNo partnerNo, int rowId);
  void SetFriendCard(int rowId);
  // Asks the player for confirmation if another party would lose the card. With `swap`, the former scenario card takes
  // the partner slot that the card leaves.
  void SetScenarioCard(int rowId, bool swap, const std::function<void()>& then = {});

  Ref<CardSlotButton> scanarioCardButton;
  std::vector<Ref<CardSlotButton>> partnerCards;
  Ref<Z8Button> autoPartnerButton, multiPartnerButton;
  PartnerCard24Data* data = nullptr;
};

// The tabs of the five parties, and the open one's name.
class PartnerCard24PartySelect : public Component {
 public:
  void Init(PartnerCard24Data& shared);
  void ViewUpdate();

  static void Describe(Description& d);

 private:
  void SetParty(int partyNo);
  void TextUpdate();

  std::vector<Ref<Z8TabButton>> partyTabButtons;
  Ref<InputField> partyNameEditText;
  Ref<Object> TutorialSpotObject;
  PartnerCard24Data* data = nullptr;
};
