// MiniPartyDraft: the working copy of the disaster parties. The store's parties change only with the server's reply.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "engine/callback.h"

namespace party {

class MiniPartyDraft {
 public:
  void CopyDummyPartyInfo();  // from the store; no party is the current one then

  // ---- the current party
  int PartyCount() const { return int(dummyPartyinfo.GetAll().size()); }
  int GetActualPartyTab() const { return actualPartyTab + 1; }  // its number; 0: none
  void SetActualPartyTab(int index);                            // and keeps it on this device
  void OpenLeaderSlot();                                        // of the first party, which editors show next;
                                                                // until it is filled, the leader stays in what is saved
  int LoadTabNum() const;                                       // that index, or the first if it has no party

  Awakened::Slots& Rows() { return dummyPartyinfo.GetPartyRowIds(GetActualPartyTab()); }
  std::string& Name() { return dummyPartyinfo.GetPartyInfo(GetActualPartyTab()).name; }
  bool Holds(int rowId) { return rowId != Awakened::noRow && std::ranges::count(Rows(), rowId); }
  bool CheckAllSetCards() { return !std::ranges::count(Rows(), Awakened::noRow); }

  struct EventBonus {
    float specialBonusNum = 0;
    int maxSpecialBonusCharaIndex = -1;  // the first slot that has it
  };
  EventBonus BestEventBonus();
  std::vector<int> GetParams() { return SumOf(Rows()); }
  static std::vector<int> SumOf(std::span<const int> rows);  // of each parameter

  void SelectionAuto(Manager::SortBonus bonus, bool isEventBonus);

  // ---- saving
  std::vector<int> GetChangePartyTabList() const;
  void CallPartyUpdateApi(Callback<> call = {}) const;  // call: once all is saved, which may be at once

 private:
  Manager::MyMiniParties ForSaving() const;

  Manager::MyMiniParties dummyPartyinfo;
  int actualPartyTab = -1;
  int heldLeader = Awakened::noRow;  // from when their slot was opened
};

}  // namespace party
