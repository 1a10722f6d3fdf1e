// Which cards each view lists, and the state of their cells.

#include "cards/training/model/party_ikusei_data_manager.h"
#include "core/contains.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/user_training_data.h"
#include "util/conversions.h"

namespace party {

using namespace Manager;
using Mode = KyaraViewMode;
using Cards = MyCard::Cards;

static const UserTrainingData& Training() { return *Store().user_training_data; }

// In these views IsPhonograph can guard a card, and limit breaks are marked whatever the sort
// order. Elsewhere IsPhonograph is false even for the card with that row id.
static bool ViewUsesCardsUp() {
  const Mode view = PartyIkuseiDataManager::View();
  return view == Mode::wakare || view == Mode::kyoka || view == Mode::kyoka_select;
}

// The test for a negative id keeps the -1 of an empty cell from matching a home id that is -1 as
// well.
bool IsHomeCharacter(int rowId) { return rowId >= 0 && rowId == Training().home_card_id; }
bool IsLendCharacter(int rowId) { return rowId >= 0 && rowId == Training().lend_card_id; }
bool IsPhonograph(int rowId) { return ViewUsesCardsUp() && rowId == Store().main_info->phonograph_card_row_id; }

// Any one reason is enough. The row id must belong to an owned card, as OwnedCard looks it up
// before anything else.
bool IsGuarded(int rowId) {
  const MyCardInfo& card = OwnedCard(rowId);
  return card.lock_ || card.favorite || IsHomeCharacter(rowId) || IsLendCharacter(rowId) || IsPhonograph(rowId);
}

static bool IsFullGrown(const MyCardInfo& card) {
  const auto& kind = Store().character_card_table->GetInfo(card.card_id);
  // The cap depends on the card's table entry alone. The card's own limit_break_count plays no
  // part, so reaching a lower cap for the present doesn't make it full grown.
  return card.level >= kind.LevelCap(kind.release);
}
bool IsFullGrowCard(int rowId) { return IsFullGrown(OwnedCard(rowId)); }

// ---- the lists

// Moves the cards that pass the test out of the list; both keep their order.
static Cards Extract(Cards& cards, const std::function<bool(const MyCardInfo&)>& test) {
  const auto moved = std::ranges::stable_partition(cards, [&](const MyCard::Card& card) { return !test(*card); });
  // The test is negated above, so the cards that stay come first and the moved ones form the tail.
  // With rows 4, 7 and 9 and a test for 7, the list keeps 4 and 9. The tail must be copied before
  // erase removes it.
  Cards extracted(moved.begin(), moved.end());
  cards.erase(moved.begin(), moved.end());
  return extracted;
}
// Gives an empty list if no card has this row id, so an unset slot simply adds nothing to the
// joined list.
static Cards Extract(Cards& cards, int rowId) {
  return Extract(cards, [rowId](const MyCardInfo& card) { return card.row_id == rowId; });
}

static Cards Sorted(Cards cards) { return Store().shibori_info->SortInfo(std::move(cards)); }

static Cards Joined(std::initializer_list<Cards> lists) {
  Cards all;
  for (const Cards& list : lists) all.insert(all.end(), list.begin(), list.end());
  return all;
}

// Begins with a default card, then come the scenario card, the open party, the friend's card and
// the rest. Each Extract takes its cards out of the remainder, so a card that fits two groups
// appears once, in the earlier one. Only the rest goes through SortInfo. The members keep the
// order of GetAll, not that of their slots.
Cards PartyIkuseiDataManager::PartnerCandidates() const {
  Cards others = Store().my_card->GetAll();
  const Cards scenario = Extract(others, party.scenarioCardRowId);
  const Cards members =
      Extract(others, [this](const MyCardInfo& card) { return Contains(party.OpenParty(), card.row_id); });
  const Cards support = Extract(others, party.friendCardInfo.row_id);
  return Joined({{std::make_shared<MyCardInfo>()}, scenario, members, support, Sorted(others)});
}

Cards PartyIkuseiDataManager::GrowthMaterials() const {
  Cards others = Store().my_card->GetAll();
  const Cards target = Extract(others, growth.growTargetCardRowId);
  // Without a target there is nothing to grow, and target[0] below would not exist. Taking the
  // target out also keeps it from being offered as its own material.
  if (target.empty()) return {};
  // Copies of the target lead the list while it can still break its limit. Once its count equals
  // max_limitbreak_count, they stay among the others.
  const Cards copies = Extract(others, [&](const MyCardInfo& card) {
    return card.card_id == target[0]->card_id && target[0]->limit_break_count != max_limitbreak_count;
  });
  return Joined({Sorted(copies), Sorted(others)});
}

Cards PartyIkuseiDataManager::GrowthTargets() const {
  Cards cards = Store().my_card->GetAll();
  // During this tutorial the list holds just the one card the player is meant to pick.
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::CardSeichou) &&
      TutorialUtil::DoingCardSeichouKobetsuTutorial)
    return Extract(cards, GetTutorialHighRarityCardRowId());
  // Barred cards go to the end instead of being left out. The test matches the kyoka_select case
  // of GetIsUnTouchable, so change both together, or cards that can't be tapped will stand among
  // those that can.
  const Cards barred =
      Extract(cards, [this](const MyCardInfo& card) { return IsTrainingPartyCard(card.row_id) || IsFullGrown(card); });
  return Joined({Sorted(cards), barred});
}

Cards PartyIkuseiDataManager::ListedCards() const {
  switch (View()) {
    case Mode::party:
      return PartnerCandidates();
    case Mode::kyoka:
      return GrowthMaterials();
    case Mode::kyoka_select:
      return GrowthTargets();
    case Mode::ichiran:
    case Mode::wakare:
      return Sorted(Store().my_card->GetAll());
    case Mode::party_scenario: {
      Cards others = Store().my_card->GetAll();
      // The card picked so far leads the list, whatever the sort order.
      const Cards chosen = Extract(others, party.dummyScenarioCardRowId);
      return Joined({chosen, Sorted(others)});
    }
    default:
      return {};
  }
}

// The entries hold the state of this moment, such as isTraining and isLimitBreak. After a change
// in the model the list has to be fetched again.
std::vector<IkuseiCardInfo> PartyIkuseiDataManager::GetDisplayPartyCard() const {
  std::vector<IkuseiCardInfo> entries;
  for (const MyCard::Card& card : ListedCards()) entries.push_back(ConversionPartyCardInfo(*card));
  return entries;
}

static bool IsShowLimitBreak(bool isEventCard, int limitBreakCount) {
  // A card without limit breaks gets no mark in any view. With two, it is marked in ichiran only
  // if the list is sorted by limit_count, and in the party views also if it is an event card.
  if (limitBreakCount < 1) return false;
  const bool isSortedByIt = Store().shibori_info->type_sort == SortType::limit_count;
  switch (PartyIkuseiDataManager::View()) {
    case Mode::party:
    case Mode::party_scenario:
      return isEventCard || isSortedByIt;
    case Mode::ichiran:
      return isSortedByIt;
    default:
      return ViewUsesCardsUp();
  }
}

IkuseiCardInfo PartyIkuseiDataManager::ConversionPartyCardInfo(const MyCardInfo& card, PartnerNo no) const {
  const bool isEventCard = Store().eventEffective->IsCardEvent(int(card.card_id));
  return {.rowId = card.row_id,
          .cardId = card.card_id,
          .partnerNo = no,
          .isTraining = IsTrainingPartyCard(card.row_id),
          .isPartnerBan = IsPartnerBan(card.card_id),
          .isEventCard = isEventCard,
          .isLimitBreak = IsShowLimitBreak(isEventCard, card.limit_break_count)};
}

std::string PartyIkuseiDataManager::GetCharacterCount() const {
  if (View() == Mode::kyoka) return "";
  return fmt::format("{}/{}", Store().my_card->GetCardCount(), Store().main_info->max_character_cards);
}

bool PartyIkuseiDataManager::MaxExpandCardCount() {
  // True while the player's limit can still be raised. With both numbers at 300 it is false.
  return Store().main_info->max_character_cards < Store().global_info->MAX_HasCard;
}

// ---- membership: while parties are edited, in the draft; otherwise in the stored parties

bool PartyIkuseiDataManager::IsScenarioCard(int rowId) const {
  // An empty slot may hold noCard too, and would otherwise match an empty cell.
  if (rowId == noCard) return false;
  if (View() == Mode::party_scenario) return rowId == party.dummyScenarioCardRowId;
  return rowId == (View() == Mode::party ? party.scenarioCardRowId : Training().scenario_card_row_id);
}

bool PartyIkuseiDataManager::IsPartnerCard(IkuseiPartyNo partyNo, int rowId) const {
  if (rowId == noCard || View() == Mode::party_scenario) return false;
  // Reads the draft, where at() throws for a party number out of range. The friend's card counts
  // as a member of whichever party is asked about.
  if (View() == Mode::party)
    return Contains(party.partyRowIdListDic.at(size_t(partyNo)), rowId) || rowId == party.friendCardInfo.row_id;
  const auto& support = Training().support_card;
  // While a training runs, its support card counts for every party number, unless it is a
  // friend's. The pointer is tested before its row id is read.
  return Contains(Store().my_card_parties->GetInfo(partyNo).cards_row_ids, rowId) ||
         (Training().IsIkusei() && support && !Training().support_isFriend && support->row_id == rowId);
}

bool PartyIkuseiDataManager::IsPartyMember(int rowId) const {
  if (IsScenarioCard(rowId)) return true;
  // While parties are edited, only the open one counts, so a card that sits in another party isn't
  // marked. In the other views membership in any party is enough.
  if (View() == Mode::party) return IsPartnerCard(party.openIkuseiPartyNo, rowId);
  return std::ranges::any_of(std::views::iota(0, partyCount),
                             [&](int no) { return IsPartnerCard(IkuseiPartyNo(no), rowId); });
}

bool PartyIkuseiDataManager::IsTrainingPartyCard(int rowId) const {
  if (!Training().IsIkusei()) return false;
  // In the party view IsPartnerCard would answer from the draft, which says nothing about the
  // party in training, so it is left out there.
  return IsScenarioCard(rowId) ||
         (View() != Mode::party && IsPartnerCard(Util::PartyNoToClient(Training().party_id), rowId));
}

bool PartyIkuseiDataManager::IsPartyMemberOnSingleSelectView(int rowId) const {
  if ((View() != Mode::party && View() != Mode::party_scenario) || rowId < 0 || isOpenMultiWin) return false;
  // With a slot being edited, only the card in that slot is marked. Without one, the mark goes to
  // the scenario card, and in the party view also to the one picked but not yet placed.
  if (editPartnerNo != PartnerNo::None) return rowId == party.RowIdAt(editPartnerNo);
  return IsScenarioCard(rowId) || (View() == Mode::party && rowId == party.dummyScenarioCardRowId);
}

// ---- what can be tapped

bool PartyIkuseiDataManager::IsSpare(int rowId) const {
  // The cards that may be given up in wakare or used up in kyoka. All three tests have to fail,
  // and the row id must be that of an owned card.
  return !IsGuarded(rowId) && !IsPartyMember(rowId) && !IsTrainingPartyCard(rowId);
}

bool PartyIkuseiDataManager::IsMask(const IkuseiCardInfo& info) const {
  // Must come first, since the tests below look the card up among the owned ones.
  if (info.rowId == noCard) return false;
  switch (View()) {
    case Mode::wakare:
    case Mode::kyoka_select:
      return GetIsUnTouchable(info.rowId);
    case Mode::kyoka:
      // When the selection is full, the unselected cards turn grey as well. GetIsUnTouchable
      // doesn't look at this limit in kyoka, so here grey and untouchable aren't the same.
      return !IsSpare(info.rowId) ||
             (growth.GrowCardRowIds().size() >= grow_item_select_limit && !GetMultiSelectState(info.rowId));
    case Mode::party:
    case Mode::party_scenario:
      return info.isTraining;
    default:
      return false;
  }
}

// At the highest level, only cards that can still break the level limit are worth selecting.
static bool IsWasted(const GrowthSelection& growth, int rowId) {
  // Works from the preview of the present selection, so the answer for a card can change with each
  // card that is selected.
  if (!growth.Preview().isMaxLevel || growth.Preview().isMaxLimitBreak) return false;
  const auto &target = MasterOf(growth.growTargetCardRowId), &material = MasterOf(rowId);
  // The material must be of the same character and at most one rarity below the target. For a
  // target of rarity 4, a 3 passes and a 2 is wasted. A rarer material gives a negative difference
  // and passes.
  return material.chara_id != target.chara_id || int(target.rarity) - int(material.rarity) > 1;
}

bool PartyIkuseiDataManager::GetIsUnTouchable(int rowId) const {
  switch (View()) {
    case Mode::party:
      // If the open party is in training, the whole list is locked, not just its members.
      return party.IsTrainingOpenParty() || IsTrainingPartyCard(rowId);
    case Mode::wakare:
      // At the limit, selected cards can still be tapped, or the player couldn't take one back.
      return !IsSpare(rowId) ||
             (farewell.WakareCardRowIds().size() >= wakare_select_limit && !GetMultiSelectState(rowId));
    case Mode::kyoka:
      // A selected card isn't tested for waste: it may be the very card that brings the preview to
      // the highest level, and must remain removable.
      return !IsSpare(rowId) || (!GetMultiSelectState(rowId) && IsWasted(growth, rowId));
    case Mode::kyoka_select:
      return IsTrainingPartyCard(rowId) || IsFullGrowCard(rowId);
    default:
      return false;
  }
}

// Gives the place in the selection, counted from 1, so that 0 can mean not selected and the result
// also serves as a yes or no. With rows 5, 9 and 2 selected, row 9 gives 2. Views other than these
// two have no selection.
int PartyIkuseiDataManager::GetMultiSelectState(int rowId) const {
  if (View() != Mode::kyoka && View() != Mode::wakare) return 0;
  const std::vector<int>& selected = View() == Mode::kyoka ? growth.GrowCardRowIds() : farewell.WakareCardRowIds();
  const auto found = std::ranges::find(selected, rowId);
  return found == selected.end() ? 0 : int(found - selected.begin()) + 1;
}

}  // namespace party
