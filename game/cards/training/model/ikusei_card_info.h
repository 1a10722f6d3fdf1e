// IkuseiCardInfo: one entry of a list of training cards, or one slot of a party.
#pragma once

#include "util/ids.h"

namespace party {

enum class PartnerNo : int32_t;

struct IkuseiCardInfo {
  int rowId = -1;  // -1: the entry that empties a slot; -2: a friend's card
  Manager::CardId cardId{};
  PartnerNo partnerNo{-1};    // the slot, if the entry stands for one
  bool isTraining = false;    // the card takes part in the current run
  bool isPartnerBan = false;  // the card is banned at the chosen spot
  bool isEventCard = false;
  bool isLimitBreak = false;  // the list shows the card's limit breaks
};

// These tell whether an owned card must not be sold or used up. Parties are checked elsewhere.
bool IsHomeCharacter(int rowId);
bool IsLendCharacter(int rowId);
bool IsPhonograph(int rowId);  // the phonograph's card; always false outside the lists that sell or use up cards
bool IsGuarded(int rowId);     // any of these three, locked, or a favourite

bool IsFullGrowCard(int rowId);  // the card has its highest level after all limit breaks

}  // namespace party
