// CaulisPartyPicker: the editor with which the player forms a party for the Caulis event: the party's places and
// figures, above the list of characters. Its owner decides who may join, and sends the party to the server.
#pragma once

#include "cards/awakened/list/party_mini_chara_base_window.h"
#include "resources/held_edits.h"

namespace party {
class EventBonusBadge;
class FigureStand;
}  // namespace party

namespace Home {

// Only the largest event bonus in the party counts.
struct CountedBonus {
  float bonus = 0;
  int place = -1;  // the first member with that bonus; -1 if nobody has one
};
float EventBonusOf(int rowId);  // in per cent
CountedBonus BestBonusOf(const std::vector<int>& rows);

class CaulisPartyPicker : public Component {
 public:
  // Sets up the model of the character list for this party and the selected place.
  using Lister = std::function<void(party::PartyMiniCharaDataManager&, const std::vector<int>& rows, int place)>;

  void Init(std::vector<int> rows, int place, Lister lister);
  void Close(Callback<> closed);  // closes and destroys the editor
  void SelectPlace(int place);
  void SetRows(std::vector<int> rows);  // also selects the first empty place
  const std::vector<int>& Rows() const { return rows_; }
  int RowAt(int place) const { return rows_.at(size_t(place)); }
  int SelectedPlace() const { return place_; }
  party::PartyMiniCharaBaseWindow& List() const;
  void OnDisable() override;
  static void Describe(Description& d);

  bool countsBonuses = true;  // false: hides the members' event bonuses
  Callback<> onChanged;       // runs when the party or the selected place has changed
  Callback<int> onJoined;     // gets the row id of a character whom the player has added
  // Sends the party to the server, then runs `then`.
  std::function<void(const std::vector<int>& rows, Callback<> then)> send;
  Callback<> onSaved;  // runs after the back button has saved the party

 private:
  void ChooseCharacter(int rowId);
  void Redraw();
  void Save(Callback<> then);

  std::vector<Ref<Object>> places;
  std::vector<Ref<party::FigureStand>> figures;
  std::vector<Ref<party::EventBonusBadge>> bonuses;
  Ref<Object> selectEffect;

  Lister lister_;
  std::vector<int> rows_;     // the party as it is shown
  std::vector<int> offered_;  // the party that the server already has or has refused; Save sends only a different one
  int place_ = 0;
  Manager::HeldEdits heldEdits_{*this, [this] { Save({}); }};
};

}  // namespace Home
