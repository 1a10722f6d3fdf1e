// IkuseiCardInfo: one entry of a list of training cards, or one slot of a party.
#pragma once

#include "util/ids.h"

namespace party {

enum class PartnerNo : int32_t;

struct IkuseiCardInfo {
  int rowId = -1;  // -1: the empty entry; -2: a friend's card
  Manager::CardId cardId{};
  PartnerNo partnerNo{-1};    // the slot that it stands for
  bool isTraining = false;    // it is in the run that is going on
  bool isPartnerBan = false;  // at the chosen spot
  bool isEventCard = false;
  bool isLimitBreak = false;  // this view shows its limit breaks
};

// What keeps an owned card from being sold or used up, apart from parties.
bool IsHomeCharacter(int rowId);
bool IsLendCharacter(int rowId);
bool IsPhonograph(int rowId);  // only in the views of sale and growth
bool IsGuarded(int rowId);     // any of these, locked, or a favourite

bool IsFullGrowCard(int rowId);  // at its cap after all limit breaks

}  // namespace party
