// MiniPartyDraft: the editors' working copy of the disaster parties. The store's parties change only with the server's
// reply.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "data/mission/my_mini_parties.h"
#include "engine/callback.h"

namespace party {

class MiniPartyDraft {
 public:
  void CopyDummyPartyInfo();  // copies the store's parties; no party is the current one then

  // ---- the current party
  int PartyCount() const { return int(dummyPartyinfo.GetAll().size()); }
  int GetActualPartyTab() const { return actualPartyTab + 1; }  // the number of the current party, from 1; 0: none
  void SetActualPartyTab(int index);  // index: from 0. Also stores it on this device, for LoadTabNum
  // Empties the leader's slot of the first party, which editors show next. Until the slot is filled again, the saved
  // party keeps its leader.
  void OpenLeaderSlot();
  int LoadTabNum() const;  // the stored index, or 0 if it has no party

  Awakened::Slots& Rows() { return dummyPartyinfo.GetPartyRowIds(GetActualPartyTab()); }
  std::string& Name() { return dummyPartyinfo.GetPartyInfo(GetActualPartyTab()).name; }
  bool Holds(int rowId) { return rowId != Awakened::noRow && std::ranges::count(Rows(), rowId); }
  bool CheckAllSetCards() { return !std::ranges::count(Rows(), Awakened::noRow); }

  struct EventBonus {
    float specialBonusNum = 0;           // in per cent
    int maxSpecialBonusCharaIndex = -1;  // the first slot that has this bonus
  };
  EventBonus BestEventBonus();
  std::vector<int> GetParams() { return SumOf(Rows()); }
  static std::vector<int> SumOf(std::span<const int> rows);  // the sum of each parameter

  // Fills the current party with the characters whose parameter `bonus` is highest. isEventBonus: prefers those with an
  // event bonus.
  void SelectionAuto(Manager::SortBonus bonus, bool isEventBonus);

  // ---- saving
  // Returns the numbers, from 1, of the parties that differ from the saved ones.
  std::vector<int> GetChangePartyTabList() const;
  void CallPartyUpdateApi(Callback<> call = {}) const;  // `call` runs when all is saved, which may be at once

 private:
  Manager::MyMiniParties ForSaving() const;

  Manager::MyMiniParties dummyPartyinfo;
  int actualPartyTab = -1;
  int heldLeader = Awakened::noRow;  // the leader that OpenLeaderSlot has taken out
};

}  // namespace party
