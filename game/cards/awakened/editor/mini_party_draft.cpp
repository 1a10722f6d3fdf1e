/*
 * Keeps an editable copy of the player's ten-slot parties and works out what has to be sent to the
 * server. CopyDummyPartyInfo takes the copy and must come first; then SetActualPartyTab chooses
 * the party that the edits apply to. The store's parties stay untouched meanwhile, so comparing
 * them with the copy shows what has changed. CallPartyUpdateApi makes that comparison and posts
 * only if there is something to save.
 */
#include "cards/awakened/editor/mini_party_draft.h"

#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/filters/mission_shibori.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "util/storage/settings.h"

namespace party {

using namespace Awakened;
using namespace Manager;

void MiniPartyDraft::CopyDummyPartyInfo() {
  dummyPartyinfo = *Store().my_mini_parties;
  // No party is current now, so the editor's first OpenParty isn't mistaken for a tap on the open
  // tab.
  actualPartyTab = -1;
  heldLeader = noRow;
}

// ---- the current party

void MiniPartyDraft::SetActualPartyTab(int index) {
  // Counts from 0. The index goes into the settings at once, independently of whether the parties
  // are saved.
  actualPartyTab = index;
  Util::SaveInt(Util::PPKeys::LAST_MISSION_PARTY_NO, index);
  Util::Save();
}

// Makes the first party current to reach its slots, which also makes the editor open on it, and
// sets its leader aside for ForSaving. Afterwards no party is current again, or the editor would
// skip drawing the first tab.
void MiniPartyDraft::OpenLeaderSlot() {
  SetActualPartyTab(0);
  heldLeader = std::exchange(Rows()[leaderSlot], noRow);
  actualPartyTab = -1;
}

int MiniPartyDraft::LoadTabNum() const {
  const int index = Util::LoadInt(Util::PPKeys::LAST_MISSION_PARTY_NO, 0);
  // The remembered tab may not exist: index 4 with three parties gives 0.
  return index >= 0 && index < PartyCount() ? index : 0;
}

static float EventBonusOf(int rowId) { return IsMissionCharaEventStarted(rowId) ? Owned(rowId)->special_bonus : 0; }

MiniPartyDraft::EventBonus MiniPartyDraft::BestEventBonus() {
  EventBonus best;
  // On a tie the earlier slot wins: with 10, 30 and 30 in slots 0 to 2, slot 1 counts.
  for (int slot = 0; slot < slotCount; ++slot)
    if (const float bonus = EventBonusOf(Rows()[slot]); bonus > best.specialBonusNum) best = {bonus, slot};
  return best;
}

std::vector<int> MiniPartyDraft::SumOf(std::span<const int> rows) {
  std::vector<int> sums(parameterCount);
  // Adds parameter by parameter: {10, 20} and {1, 2} give {11, 22}.
  for (const int row : rows) std::ranges::transform(sums, Owned(row)->commu_bonus, sums.begin(), std::plus());
  return sums;
}

static std::vector<Candidate> CandidatesFor(SortBonus bonus) {
  std::vector<Candidate> candidates;
  for (const MyMini::Card& one : AllOwned()) {
    Candidate& candidate =
        candidates.emplace_back(Candidate{one->row_id, {}, ParameterOf(*one, bonus), FormOf(*one).rarity});
    // The order of memberPositions decides which flag is which, so it must match that of mayTake.
    // The event bonus stays 0 here; SelectionAuto fills it in if it is wanted.
    std::ranges::transform(memberPositions, candidate.mayTake.begin(),
                           [&](MissionCharaPosition position) { return MayTake(*one, position); });
  }
  return candidates;
}

void MiniPartyDraft::SelectionAuto(SortBonus bonus, bool isEventBonus) {
  // Without a criterion the party stays as it is.
  if (bonus == SortBonus::none) return;
  std::vector<Candidate> candidates = CandidatesFor(bonus);
  if (isEventBonus && Store().my_mini->CheckHasTokkouCard(MissionViewMode::ikkatsu_select))
    for (Candidate& candidate : candidates) candidate.eventBonus = EventBonusOf(candidate.row);
  Rows() = FormParty(std::move(candidates), Random::Shared());
}

// ---- saving

// While the tutorial has emptied the leader's slot, the former leader is saved.
MyMiniParties MiniPartyDraft::ForSaving() const {
  MyMiniParties parties = dummyPartyinfo;
  if (heldLeader == noRow) return parties;
  Slots& rows = parties.GetPartyRowIds(1);
  // The leader returns only if the slot is still empty and they stand nowhere else in the party.
  // If the player has put them into slot 4, slot 0 stays empty, as they would otherwise appear
  // twice. Only the copy changes, so the editor goes on showing the empty slot.
  if (rows[leaderSlot] == noRow && !std::ranges::count(rows, heldLeader)) rows[leaderSlot] = heldLeader;
  return parties;
}

std::vector<int> MiniPartyDraft::GetChangePartyTabList() const {
  std::vector<int> changed;
  // Compares what would be saved, not the draft itself, so a leader set aside for the tutorial
  // doesn't count as a change.
  const MyMiniParties parties = ForSaving();
  for (const MyMiniParties::Info& party : parties.GetAll()) {
    const MyMiniParties::Info& stored = Store().my_mini_parties->GetPartyInfo(party.party_num);
    if (party.name != stored.name || party.cards_row_ids != stored.cards_row_ids) changed.push_back(party.party_num);
  }
  return changed;
}

void MiniPartyDraft::CallPartyUpdateApi(Callback<> call) const {
  const std::vector<int> changed = GetChangePartyTabList();
  // Characters changed in the details need saving too, even if no party differs. With neither, the
  // callback runs immediately and no request is sent.
  if (changed.empty() && Store().my_mini->changed_card_rowids.empty()) return call();
  ApiManager::Instance()->Post(DisaseterPartyUpdateApi(ForSaving(), changed), std::move(call));
}

}  // namespace party
