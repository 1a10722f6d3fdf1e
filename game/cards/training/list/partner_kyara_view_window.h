// Two entrances to the card screens for hosts that have no party model of their own. Each makes a fresh IkuData(),
// opens a screen below itself, and goes with that screen. No screen uses them at present.
#pragma once

#include "data/cards/my_card_parties.h"
#include "engine/component.h"

namespace party {

// Each callback gets the chosen or grown card's row id, or else -1.
class PartnerKyaraViewWindow : public Component {
 public:
  // actual_party_row_ids begins with the scenario card; selected_card_id fills the slot now.
  void InitParty(Callback<int> callback, std::span<const int> actual_party_row_ids, int selected_card_id,
                 bool show_check_win);
  // The choice of the home card hides the home screen's controls; the host shows them again.
  void InitIchiran(Callback<int> callback, bool home_select);
  void InitWakareWin(Callback<int> callback);
  void InitKyokaSelect(Callback<int> callback);
  void InitKyoykaWin(int selected_kyara_row_id, Callback<int> callback);
  // onTapCardPreClose runs before the callback when a card is chosen, onTapBackDefault in its place for the usual look.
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

// Edits the host's parties and hands them back with the scenario card and the party that was shown last.
class PartnerKyaraMultiEditWin : public Component {
 public:
  using Parties = std::vector<Manager::MyCardParties::Info>;
  void Init(Callback<const Parties&, int, int> callback, Parties party_info, int scenario_card_row_id,
            int selected_party);
  // Lets the guide that is on the screen explain the window. The player places the scenario card, the guide the rest.
  void AddTutorialInfoPass();

 private:
  Ref<class IkuseiCardEditMultiWindow> editor;
};

}  // namespace party
