// Opens the card screens for callers that have no party model of their own: each function makes a fresh model
// (IkuData()) and opens a screen below the caller, with which it ends.
#pragma once

#include "data/cards/my_card_parties.h"
#include "engine/component.h"

namespace party {

// A Callback<int> gets the chosen or grown card's row id, or else -1.
class PartnerKyaraViewWindow : public Component {
 public:
  // actual_party_row_ids begins with the scenario card; selected_card_id is the row id of the card in the slot now.
  // show_check_win: asks the player before that card is replaced.
  void InitParty(Callback<int> callback, std::span<const int> actual_party_row_ids, int selected_card_id,
                 bool show_check_win);
  // home_select: the choice of the home card hides the home screen's controls; the caller shows them again.
  void InitIchiran(Callback<int> callback, bool home_select);
  void InitWakareWin(Callback<int> callback);
  void InitKyokaSelect(Callback<int> callback);
  void InitKyoykaWin(int selected_kyara_row_id, Callback<int> callback);
  // onTapCardPreClose runs before the callback when the player chooses a card. onTapBackDefault runs in place of the
  // callback when they choose the usual look. The callback gets the character, the card and the costume's id.
  void InitKisekaeWin(Manager::CharaId charaId, Callback<> onTapBackDefault, Callback<> onTapCardPreClose,
                      Callback<Manager::CharaId, Manager::CardId, int> callback);
  void CloseWithoutCallback();

 private:
  Callback<> Reports(Callback<int> callback);
  void OpenChoice(const std::string& title, Callback<int> callback, std::function<void(int rowId)> tap,
                  Callback<> opened = {});
  void SelectCard(int rowId, bool show_check_win);
  void CompleteSelection(int rowId);

  Ref<class IkuseiCardListView> list;
  int selected_id = -1;
};

// Edits the caller's parties. The callback gets them, the scenario card's row id, and the index of the party
// that was shown last.
class PartnerKyaraMultiEditWin : public Component {
 public:
  using Parties = std::vector<Manager::MyCardParties::Info>;
  void Init(Callback<const Parties&, int, int> callback, Parties party_info, int scenario_card_row_id,
            int selected_party);
  // Adds an explanation of this window to the running guide. The player chooses the scenario card, the guide the
  // others.
  void AddTutorialInfoPass();

 private:
  Ref<class IkuseiCardEditMultiWindow> editor;
};

}  // namespace party
