// CaulisPartyPicker: where the player chooses a party of the Caulis event: its places with their figures, above the
// list of characters. Its owner says who may join, and how the server learns of the party when the editor is left.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"
#include "resources/held_edits.h"

namespace party {
class EventBonusBadge;
class FigureStand;
}  // namespace party

namespace Home {

// The party's event bonus is the largest of its members'.
struct CountedBonus {
  float bonus = 0;
  int place = -1;  // the first member who has it; -1: nobody has any
};
float EventBonusOf(int rowId);
CountedBonus BestBonusOf(const std::vector<int>& rows);

class CaulisPartyPicker : public Component {
 public:
  // Prepares the list's model for this party and the chosen place.
  using Lister = std::function<void(party::PartyMiniCharaDataManager&, const std::vector<int>& rows, int place)>;

  void Init(std::vector<int> rows, int place, Lister lister);
  void Close(Callback<> closed);  // and destroys the view
  void SelectPlace(int place);
  void SetRows(std::vector<int> rows);  // and goes on to the first empty place
  const std::vector<int>& Rows() const { return rows_; }
  int RowAt(int place) const { return rows_.at(size_t(place)); }
  int SelectedPlace() const { return place_; }
  party::PartyMiniCharaBaseWindow& List() const;
  void OnDisable() override;
  static void Describe(Description& d);

  bool countsBonuses = true;  // else the members' event bonuses aren't shown
  Callback<> onChanged;       // the party or the chosen place
  Callback<int> onJoined;     // somebody was chosen
  std::function<void(const std::vector<int>& rows, Callback<> then)> send;
  Callback<> onSaved;  // by the back button

 private:
  void ChooseCharacter(int rowId);
  void Redraw();
  void Save(Callback<> then);

  std::vector<Ref<Object>> places;
  std::vector<Ref<party::FigureStand>> figures;
  std::vector<Ref<party::EventBonusBadge>> bonuses;
  Ref<Object> selectEffect;

  Lister lister_;
  std::vector<int> rows_;
  std::vector<int> offered_;  // to the server: it has this party, or has refused it
  int place_ = 0;
  Manager::HeldEdits heldEdits_{*this, [this] { Save({}); }};
};

}  // namespace Home
