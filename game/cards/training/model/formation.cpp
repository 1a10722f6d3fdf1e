// Cards that the game chooses by itself, and the event bonus of a party.

#include "cards/training/model/card_rules.h"
#include "cards/training/model/party_draft.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/events/event_info.h"
#include "data/filters/card_keys.h"
#include "data/player/tutorial_util.h"
#include "data/shops/passes.h"

namespace party {

using namespace Manager;
using Sorter::descending;
using CardOrder = Sorter::Order<MyCard::Card>;

// ---- event bonuses

static bool IsCaulisType() {
  using enum EventType;
  // These three event types share one rule: a friend's card has a cap of its own in them.
  const EventType type = Store().event_info->GetEventType();
  return type == continuousBattle || type == CaulisEvent || type == ReplayCaulisEvent;
}

static float OrdinaryCap() { return OrdinaryCap(Store().valid_passes_info->IsEventLimitedPass()); }

namespace {
struct CaulisCaps {
  float party, friendsCard;
};
}  // namespace
static CaulisCaps CapsOfCaulis() {
  const CaulisGlobalTable& constants = *Store().caulisGlobalTable;
  return {float(constants.GetCaulisTokkouLimit()), float(constants.GetCaulisFriendTokkouLimit())};
}

// An empty slot gives 0. Both lookups take the same arguments, so isAuto just picks the member
// function to call. The friend's cap applies to a friend's card in the Caulis types alone: with a
// cap of 20, a friend's 30 counts as 20, while 30 on the player's own card stays 30.
float GetTokkouValue(const MyCardInfo& info, bool isAuto) {
  if (info.row_id == noCard) return 0;
  const bool isFriends = info.row_id == friendsCard;
  const auto bonus = isAuto ? &EventEffective::GetCardBonusEventStarted : &EventEffective::GetCardBonus;
  const float value = std::invoke(bonus, *Store().eventEffective, int(info.card_id), info.limit_break_count, isFriends);
  return isFriends && IsCaulisType() ? std::min(value, CapsOfCaulis().friendsCard) : value;
}

float GetEventCardValue(const MyCardInfo& info) {
  const EventEffective& events = *Store().eventEffective;
  return events.IsCardEvent(int(info.card_id)) ? events.GetCardBonus(int(info.card_id), info.limit_break_count, false)
                                               : 0;
}

// Goes through the open party with the scenario card first. Empty slots and cards without a bonus
// give 0 and are left out. The last field is true for a card whose event is in preparation and
// hasn't started.
static std::vector<EventBonus> BonusesOf(const PartyDraft& draft) {
  const EventEffective& events = *Store().eventEffective;
  std::vector<EventBonus> bonuses;
  for (const PartnerNo slot : allSlots) {
    const MyCardInfo card = draft.CardAt(slot);
    const int id = int(card.card_id);
    if (const float value = GetTokkouValue(card, false); value > 0)
      bonuses.push_back({card.row_id, value, !events.IsCardEventStarted(id) && events.IsCardEventPreparation(id)});
  }
  return bonuses;
}

float PartyDraft::GetTotalTokkouValue() const {
  return CappedTotal(BonusesOf(*this), Store().event_info->IsCaulisEvent() ? CapsOfCaulis().party : OrdinaryCap());
}

bool PartyDraft::IsActiveEventEffect(int rowId) const {
  return CountsUnderCap(BonusesOf(*this), rowId, IsCaulisType() ? CapsOfCaulis().party : OrdinaryCap());
}

// ---- formation

static std::vector<int> FirstRowIds(const MyCard::Cards& cards, size_t count) {
  std::vector<int> rowIds;
  for (const MyCard::Card& card : cards | std::views::take(count)) rowIds.push_back(card->row_id);
  return rowIds;
}

static int FirstRowIdBy(MyCard::Cards cards, const CardOrder& order) {
  Sorter::SortBy(cards, order);
  return cards.empty() ? noCard : cards.front()->row_id;
}

// Earlier keys decide first, so rarity matters only between cards with the same rate, and tieBreak
// only when level is equal too.
static CardOrder BestFirst(AutoEditTerm term, Sorter::Key<MyCard::Card> tieBreak) {
  const auto hasBonus = [](const MyCard::Card& card) {
    return Store().eventEffective->IsCardEventStarted(int(card->card_id));
  };
  // Rounding to whole numbers, 12.5 to 1250000 for example, makes bonuses that differ by float
  // noise tie, so that the rate decides between them.
  const auto bonus = [](const MyCard::Card& card) { return std::llround(GetTokkouValue(*card, true) * 1e5); };
  CardOrder order{
      {CardKey::Rate(term.param), descending}, {CardKey::Rarity, descending}, {CardKey::Level, descending}, tieBreak};
  // The check looks at all owned cards, including those that the caller has filtered out.
  if (term.isEventBonus && std::ranges::any_of(Store().my_card->GetAll(), hasBonus))
    order.insert(order.begin(), {bonus, descending});
  return order;
}

void PartyDraft::AutoEditParty(AutoEditTerm term) { AutoEditParty(term, Random::Shared()); }

void PartyDraft::AutoEditParty(AutoEditTerm term, Random& random) {
  if (term.param == SortBonus::none) return;
  MyCard::Cards cards = Store().my_card->GetAll();
  // The scenario card must go, because SetPartyPartnerCard doesn't check whether a card is already
  // the scenario card.
  std::erase_if(cards,
                [this](const auto& card) { return card->row_id == scenarioCardRowId || IsPartnerBan(card->card_id); });
  // This pass decides who gets in. Cards that tie on all other keys are drawn at random, so
  // repeated calls can pick different ones.
  Sorter::SortBy(cards, BestFirst(term, {[&](const MyCard::Card&) { return random.Int(0, INT32_MAX); }}));
  cards.resize(std::min<size_t>(cards.size(), partnerCount));
  // The second pass only arranges the chosen cards, with the id in place of the random key, so
  // that tied cards don't change places from call to call.
  Sorter::SortBy(cards, BestFirst(term, {CardKey::Id}));
  SetPartyPartnerCard(openIkuseiPartyNo, FirstRowIds(cards, partnerCount));
}

// Unlike AutoEditParty, this draws nothing at random and doesn't leave out cards that are banned
// at the spot.
void PartyDraft::TutorialAutoHensei() {
  MyCard::Cards cards = Store().my_card->GetAll();
  std::erase_if(cards, [this](const auto& card) { return card->row_id == scenarioCardRowId; });
  SetPartyPartnerCard(openIkuseiPartyNo, FirstRowIds(RarestFirst(std::move(cards)), partnerCount));
}

// Looks at the stored parties, not at a draft, so unsaved edits don't count. If all permitted
// cards are in parties, it chooses among them all rather than return none. The row id as last key
// makes the result repeatable.
int PartyDraft::GetFillEmptyScenarioCardRowId() {
  using namespace CardKey;
  MyCard::Cards all = Store().my_card->GetAll();
  std::erase_if(all, [](const auto& card) { return NeedCheckWindowBanCard(card->row_id); });
  MyCard::Cards free = all;
  for (const MyCardParties::Info& stored : Store().my_card_parties->GetAll())
    std::erase_if(free, [&](const auto& card) { return std::ranges::count(stored.cards_row_ids, card->row_id); });
  const CardOrder weakest{{CardKey::Rarity}, {Level}, {Row}};
  const CardOrder strongest{{CardKey::Rarity, descending}, {Level, descending}, {Id}, {Row}};
  return FirstRowIdBy(free.empty() ? all : free,
                      TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei_spot ? weakest : strongest);
}

int GetTutorialHighRarityCardRowId() {
  MyCard::Cards cards = Store().my_card->GetAll();
  std::erase_if(cards, [](const auto& card) { return card->IsMaxLevel(); });
  return FirstRowIdBy(std::move(cards), {{CardKey::Rarity, descending}, {CardKey::Id}});
}

// Level and time of receipt matter only between copies of the same card, since the id is compared
// before them.
MyCard::Cards RarestFirst(MyCard::Cards cards) {
  using namespace CardKey;
  Sorter::SortBy(cards, {{CardKey::Rarity, descending}, {Id, descending}, {Level, descending}, {GetTime, descending}});
  return cards;
}

}  // namespace party
