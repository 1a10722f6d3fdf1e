/*
 * Loads the stored parties into a draft, lets the screens edit it and sends back what differs.
 * Load has to run before the edits, because it overwrites the slots, the scenario card and the
 * friend slot. Changes to partner slots go through the SetPartyPartnerCard that takes one slot,
 * which moves cards between slots so that a card isn't in a party twice. The scenario card and the
 * friend slot are shared by the parties, so changing them or switching parties can empty slots
 * elsewhere. Card records are looked up in the store by row id when they are needed; a friend's
 * card is the exception and is kept as a copy.
 */
#include "cards/training/model/party_draft.h"

#include "core/text.h"
#include "data/cards/card_abilities.h"
#include "data/data_manager.h"
#include "data/social/friend_info.h"
#include "data/training/user_training_data.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/party_api.h"
#include "resources/word_checker.h"
#include "util/conversions.h"
#include "util/storage/settings.h"

namespace party {

using namespace Manager;

// Negative row ids never count as held; otherwise one empty slot would match another.
static bool Holds(const PartyDraft::Slots& slots, int rowId) { return rowId >= 0 && std::ranges::count(slots, rowId); }
static IkuseiPartyNo ValidPartyNo(int no) { return IkuseiPartyNo(no >= 0 && no < partyCount ? no : 0); }

// The static record outlives the call, so the reference stays good even when the lookup finds no
// such row.
const MyCardInfo& OwnedCard(int rowId) {
  static const MyCardInfo none;
  const MyCard::Card card = Store().my_card->GetCardInfo(rowId);
  return card->row_id == noCard ? none : *card;
}

const CharacterCardTable::Info& MasterOf(int rowId) {
  return Store().character_card_table->GetInfo(OwnedCard(rowId).card_id);
}

// The bans are those that StartChoices::SetResinId stored for the chosen spot, so the answer
// changes with the spot. A ban can name the character or the single card.
bool IsPartnerBan(CardId id) {
  const UserTrainingData& training = *Store().user_training_data;
  return id != CardId::none && training.HasBanKyara() &&
         training.CheckBanKyara(Store().character_card_table->GetInfo(id).chara_id, id);
}

bool NeedCheckWindowBanCard(int rowId) { return MasterOf(rowId).ban_scenario_card_flag; }

void PartyDraft::Load() {
  openIkuseiPartyNo = ValidPartyNo(Util::LoadInt(Util::PPKeys::LAST_IKUSEI_PARTY_NO, 0));
  scenarioCardRowId = Store().user_training_data->scenario_card_row_id;
  SetFriendCard(noCard);
  partyRowIdListDic.fill(MyCardParties::NullPartners());
  // Stored numbers start at 1. A 0 wraps to a huge index and is skipped like any other number out
  // of range. Parties that the store lacks keep the empty slots from the fill above.
  for (const MyCardParties::Info& stored : Store().my_card_parties->GetAll())
    if (const size_t index = size_t(stored.party_num - 1); index < partyCount) {
      partyRowIdListDic[index] = stored.cards_row_ids;
      partyNameDic[index] = stored.name;
    }
}

int PartyDraft::RowIdAt(PartnerNo slot) const {
  if (slot == PartnerNo::None) return scenarioCardRowId;
  return slot == PartnerNo::Partner_5 ? friendCardInfo.row_id : OpenParty().at(size_t(slot));
}

// A friend's card isn't in the player's collection, so its copy is used. The player's own card in
// the friend slot is looked up again, which picks up changes made since it was placed.
MyCardInfo PartyDraft::CardAt(PartnerNo slot) const {
  return RowIdAt(slot) == friendsCard ? friendCardInfo : OwnedCard(RowIdAt(slot));
}

// ---- editing

void PartyDraft::SetIkuseiOpenNo(int openNo) {
  openIkuseiPartyNo = ValidPartyNo(openNo);
  // The friend slot stays when the party changes, so the player's own card in it may already be a
  // partner in the newly opened party. A friend's card has a negative id and stays.
  if (Holds(OpenParty(), friendCardInfo.row_id)) SetFriendCard(noCard);
  Util::SaveInt(Util::PPKeys::LAST_IKUSEI_PARTY_NO, int(openIkuseiPartyNo));
  Util::Save();
}

std::optional<std::string> CheckPartyName(const std::string& name) {
  if (WordChecker::CheckAlertWords(name, WordChecker::TextType::PartyName)) return {};
  std::u16string units = Strings::ToUtf16(name).substr(0, maxPartyNameLength);
  // With a limit of 15 units, a pair that starts at the 15th loses its second half; the name then
  // keeps 14 units.
  if (units.back() >= 0xd800 && units.back() < 0xdc00) units.pop_back();  // half of a surrogate pair
  std::string kept = Strings::FromUtf16(units);
  if (kept != name) Dialog::Alert("確認", "パーティ名は15文字以内で入力してください").Show();
  return kept;
}

void PartyDraft::SetPartyName(const std::string& partyName) {
  if (const auto kept = CheckPartyName(partyName)) partyNameDic[size_t(openIkuseiPartyNo)] = *kept;
}

// If 7 is the scenario card and the open party holds 9, choosing 9 with swipeCard puts 7 into 9's
// slot. Other parties that hold 9 get an empty slot there. Choosing noCard leaves the partners
// alone.
void PartyDraft::SetScenarioCard(int rowId, bool swipeCard) {
  const int former = std::exchange(scenarioCardRowId, rowId);
  if (rowId == noCard) return;
  for (int no = 0; no < partyCount; ++no) {
    const Slots& slots = partyRowIdListDic[size_t(no)];
    const bool swaps = swipeCard && IkuseiPartyNo(no) == openIkuseiPartyNo;
    if (const auto held = std::ranges::find(slots, rowId); held != slots.end())
      SetPartyPartnerCard(IkuseiPartyNo(no), PartnerNo(held - slots.begin()), swaps ? former : noCard);
  }
  if (friendCardInfo.row_id == rowId) SetFriendCard(noCard);
}

// Placing a card trades places: with 5 and 8 in the first two slots, putting 8 into the first
// gives 8 and 5. A card taken from the friend slot sends the displaced one there. A displaced
// friend's card can't move to a partner slot, so that slot becomes empty instead. Placing noCard
// just empties the target. Party numbers out of range are ignored.
void PartyDraft::SetPartyPartnerCard(IkuseiPartyNo partyNo, PartnerNo partnerNo, int rowId) {
  if (size_t(partyNo) >= partyCount) return;
  Slots& slots = partyRowIdListDic[size_t(partyNo)];
  const bool toFriendSlot = partnerNo == PartnerNo::Partner_5;
  const int displaced = toFriendSlot ? friendCardInfo.row_id : slots.at(size_t(partnerNo));
  if (rowId == displaced) return;
  if (rowId != noCard && rowId == friendCardInfo.row_id)
    SetFriendCard(displaced);
  else if (Holds(slots, rowId))
    *std::ranges::find(slots, rowId) = displaced == friendsCard ? noCard : displaced;
  if (toFriendSlot)
    SetFriendCard(rowId);
  else
    slots[size_t(partnerNo)] = rowId;
}

// Slots beyond the end of the list aren't set directly, but can change when a listed card is taken
// from them. A fifth id would go to the friend slot.
void PartyDraft::SetPartyPartnerCard(IkuseiPartyNo partyNo, std::span<const int> rowIds) {
  for (int slot = 0; const int rowId : rowIds) SetPartyPartnerCard(partyNo, PartnerNo(slot++), rowId);
}

// A row that isn't owned, noCard included, empties the slot. The lender's id has to be cleared
// here, or it would be sent along with an own card.
void PartyDraft::SetFriendCard(int rowId) {
  useFriendId.clear();
  friendCardInfo = OwnedCard(rowId);
}

void PartyDraft::SetFriendCard(const std::string& friendId) {
  const auto& lender = Store().training_friend_info->GetSingleInfo(friendId);
  if (friendId.empty() || lender.card_id == CardId::none) return SetFriendCard(noCard);
  useFriendId = friendId;
  friendCardInfo = ForeignCard(friendsCard, lender.card_id, lender.exp, lender.limit_break_count);
}

bool PartyDraft::CanClearParty() const { return OpenParty() != MyCardParties::NullPartners(); }
// Empties the partner slots one by one; the scenario card and the friend slot stay.
void PartyDraft::ClearParty() { SetPartyPartnerCard(openIkuseiPartyNo, MyCardParties::NullPartners()); }

// ---- the open party

bool PartyDraft::IsTrainingOpenParty() const {
  const UserTrainingData& training = *Store().user_training_data;
  return training.IsIkusei() && Util::PartyNoToClient(training.party_id) == openIkuseiPartyNo;
}

bool PartyDraft::FullCardPartyEdit() const {
  const auto filled = std::ranges::count_if(OpenParty(), [](int rowId) { return rowId >= 0; });
  // One card is taken off for the scenario card: a player with three cards has a full party with
  // two partners.
  return scenarioCardRowId != noCard && filled == std::min(Store().my_card->GetCardCount() - 1, partnerCount);
}

bool PartyDraft::IsNoNullParty() const {
  return std::ranges::any_of(allSlots, [this](PartnerNo slot) { return RowIdAt(slot) == noCard; });
}

bool PartyDraft::NeedCheckWindowSetScenarioCard(int setRowId) const {
  // Compares addresses, not contents, so another party with the same cards as the open one still
  // counts.
  return std::ranges::any_of(partyRowIdListDic,
                             [&](const Slots& slots) { return &slots != &OpenParty() && Holds(slots, setRowId); });
}

std::vector<std::string> PartyDraft::GetBanCardNamesOpenParty() const {
  std::vector<std::string> names;
  for (const PartnerNo slot : allSlots) {
    const auto& kind = Store().character_card_table->GetInfo(CardAt(slot).card_id);
    if (slot == PartnerNo::None ? kind.ban_scenario_card_flag : IsPartnerBan(kind.id)) names.push_back(kind.name);
  }
  return names;
}

std::array<int, 5> PartyDraft::GetCurrentParamValue() const {
  std::array<int, 5> totals{};
  // Skips the scenario card and includes the friend slot. The index is cast to SortBonus, so its
  // first five values must keep the order of the totals.
  for (const PartnerNo slot : allSlots | std::views::drop(1)) {
    const MyCardInfo card = CardAt(slot);
    for (size_t i = 0; i < totals.size(); ++i) totals[i] += BonusRateOf(card, SortBonus(i));
  }
  return totals;
}

// ---- saving

PartyDraft::Change PartyDraft::CheckPartyChange() const {
  Change change{.scenarioChanged = scenarioCardRowId != Store().user_training_data->scenario_card_row_id};
  for (const MyCardParties::Info& stored : Store().my_card_parties->GetAll()) {
    const size_t index = size_t(stored.party_num - 1);
    if (index < partyCount && (partyNameDic[index] != stored.name || partyRowIdListDic[index] != stored.cards_row_ids))
      change.parties.push_back({partyNameDic[index], stored.party_num, partyRowIdListDic[index]});
  }
  change.changed = change.scenarioChanged || !change.parties.empty();
  return change;
}

bool PartyDraft::CallPartyUpdateApi(Callback<> callback) const {
  const Change change = CheckPartyChange();
  if (!change.changed && Store().my_card->changed_card_rowids.empty()) return false;
  Debug::Log("party changed");
  // No value means unchanged, whereas noCard as a value means that the scenario slot was emptied.
  const auto scenarioCard = change.scenarioChanged ? std::optional(scenarioCardRowId) : std::nullopt;
  ApiManager::Instance()->Post(TrainingPartyUpdateApi(change.parties, scenarioCard), std::move(callback));
  return true;
}

}  // namespace party
