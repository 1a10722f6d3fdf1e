/*
 * Edits a party as a list of row ids by place. rows_ is the working copy and offered_ the party
 * last loaded or sent, so comparing them tells whether there is anything to save. Changes to the
 * rows end in Redraw, which updates the list, figures and badges and then calls onChanged.
 */
#include "caulis/party/party_picker.h"

#include "cards/awakened/character_views.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/mission/my_mini.h"
#include "framework/controls/z8_button.h"
#include "net/api_manager.h"

namespace Home {

using namespace Awakened;
using Manager::Store;

static const KnownComponent<CaulisPartyPicker> knownCaulisPartyPicker;

// ---- event bonuses

float EventBonusOf(int rowId) {
  // The test for noRow comes first, so an empty place is never looked up.
  return rowId != noRow && Store().eventEffective->isMissionCharaEvent(rowId) ? Owned(rowId)->special_bonus : 0;
}

CountedBonus BestBonusOf(const std::vector<int>& rows) {
  CountedBonus best;
  // Only a larger bonus replaces the best, so the earliest place wins a tie: 10, 20, 20 gives
  // place 1.
  for (int place = 0; place < int(rows.size()); ++place)
    if (const float bonus = EventBonusOf(rows[size_t(place)]); bonus > best.bonus) best = {bonus, place};
  return best;
}

// ---- the picker

void CaulisPartyPicker::Init(std::vector<int> rows, int place, Lister lister) {
  rows_ = offered_ = std::move(rows);
  place_ = place;
  lister_ = std::move(lister);
  party::PartyScreenManager::InitPartyKakuseiScreenData();
  lister_(*party::MiniData(), rows_, place_);
  List().Init({*this, [this](int rowId) { ChooseCharacter(rowId); }}, {*this, [this] { Save(onSaved); }});
  for (int i = 0; i < int(places.size()); ++i) {
    places[size_t(i)]->SetActive(i < int(rows_.size()));
    Z8Button& button = *places[size_t(i)]->Get<Z8Button>();
    button.OnClick.Add(*this, [this, i] { SelectPlace(i); });
    button.OnLongClick.Add(*this, [this, i] { List().ShowDetails(RowAt(i)); });
  }
  if (rows_.size() == 1) places[0]->SetAnchoredPosition({0, places[0]->AnchoredPosition().y});
  Redraw();
  List().Open();
}

void CaulisPartyPicker::SelectPlace(int place) {
  place_ = place;
  Redraw();
}

void CaulisPartyPicker::SetRows(std::vector<int> rows) {
  rows_ = std::move(rows);
  const auto empty = std::ranges::find(rows_, noRow);
  // After a place is filled, the selection moves to the first empty one, so the player can go on
  // choosing.
  if (RowAt(place_) != noRow && empty != rows_.end()) place_ = int(empty - rows_.begin());
  Redraw();
}

// If the character is already in the party, they swap places with the selected member.
void CaulisPartyPicker::ChooseCharacter(int rowId) {
  if (rowId != noRow && List().Model().rules.isMasked(*Owned(rowId))) return;
  std::vector<int> rows = rows_;
  // Must come before the next write, or the new entry would be replaced too. With 5, 8, 9 and
  // place 0 selected, choosing 9 gives 5, 8, 5 and then 9, 8, 5.
  if (rowId != noRow) std::ranges::replace(rows, rowId, RowAt(place_));
  rows[size_t(place_)] = rowId;
  if (rowId != noRow) onJoined(rowId);
  SetRows(std::move(rows));
}

void CaulisPartyPicker::Redraw() {
  // The list's model needs the current rows before its cells are redrawn below.
  lister_(List().Model(), rows_, place_);
  const int counted = BestBonusOf(rows_).place;
  for (int i = 0; i < int(rows_.size()); ++i) {
    const auto character = Owned(RowAt(i));
    figures[size_t(i)]->Show(character->card_id);
    figures[size_t(i)]->object.SetLocalScale(i == place_ ? 1 : 0.8f);
    bonuses[size_t(i)]->Show(*character, countsBonuses && EventBonusOf(RowAt(i)) > 0);
    bonuses[size_t(i)]->SetCounted(i == counted);
  }
  selectEffect->SetParent(*places[size_t(place_)]);
  selectEffect->SetAsFirst();  // behind the figure
  List().RedrawCells();        // keeps the order of the cells until the player sorts or filters them
  onChanged();
}

party::PartyMiniCharaBaseWindow& CaulisPartyPicker::List() const {
  return *object.Get<party::PartyMiniCharaBaseWindow>();
}

// ---- leaving

void CaulisPartyPicker::Save(Callback<> then) {
  if (rows_ == offered_) return then();
  // Set before sending, so that OnDisable doesn't send the same party again.
  offered_ = rows_;
  send(offered_, std::move(then));
}

// Home's tabs can close the editor without its back button, so the party is saved here too.
void CaulisPartyPicker::OnDisable() {
  // Either manager may already be gone when the game shuts down.
  if (Manager::DataManager::Instance() && Manager::ApiManager::Instance()) Save({});
}

void CaulisPartyPicker::Close(Callback<> closed) { List().Close(std::move(closed)); }

void CaulisPartyPicker::Describe(Description& d) {
  using T = CaulisPartyPicker;
  d.Members<&T::places, &T::figures, &T::bonuses, &T::selectEffect>();
}

}  // namespace Home
