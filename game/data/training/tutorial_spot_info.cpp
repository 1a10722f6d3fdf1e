/*
 * Reads the tutorial spot's goals and parties from JSON and turns a party's cards into the types
 * that the player's own cards and parties use. Each party is stored under its goal and looked up
 * by it. The cards and party built here share one special row id in place of real ones.
 */
#include "data/training/tutorial_spot_info.h"

#include "data/cards/my_card.h"
#include "data/master/get_struct.h"
#include "data/reply.h"

namespace Manager {

using Party = TutorialSpotPartyInfo::TutorialSpotParty;

TutorialGoalStatus::TutorialGoalStatus(const Json& array) {
  for (const Json& goal : array.Items())
    info_list.push_back({TrainingTutorialGoalId(goal.Int("id")), goal.Bool("get_reward_flag")});
}

// The pointer leads into info_list, so it is valid only until that list changes.
const TutorialGoalStatus::Info* TutorialGoalStatus::FindById(TrainingTutorialGoalId id) const {
  const auto found = std::ranges::find(info_list, id, &Info::id);
  return found == info_list.end() ? nullptr : &*found;
}

static Party::Card ToCard(const Json& json) {
  return {.card_id = json.Int("card_id"),
          .slot_type = Party::Card::SlotTypeStatus(json.Int("slot_type")),
          .exp = json.Int("exp"),
          .level = json.Int("level"),
          .max_level = json.Int("max_level"),
          .commu_bonus_rates = Reply::ToList(json["commu_bonus_rates"]),
          .card_limit_break = json.Int("card_limit_break")};
}

static Party ToParty(const Json& json) {
  Party party{.tutorial_goal_id = TrainingTutorialGoalId(json.Int("tutorial_goal_id"))};
  size_t free = 0;
  for (const Json& one : json["cards"].Items()) {
    const Party::Card card = ToCard(one);
    // The friend's card goes to the last slot wherever it stands in the reply, and the others fill
    // the slots from 0 in their order. Own, friend, own thus become slots 0, 4 and 1. The check
    // below keeps the write inside the array.
    const size_t slot = card.slot_type == Party::Card::SlotTypeStatus::Friend ? party.cards.size() - 1 : free++;
    if (slot >= party.cards.size()) throw JsonError("\"cards\" holds too many partners");
    party.cards[slot] = card;
  }
  return party;
}

TutorialSpotPartyInfo::TutorialSpotPartyInfo(const Json& array) {
  if (array.IsNull()) return;
  for (const Json& json : array.Items()) {
    const Party party = ToParty(json);
    tutorialSpotParties[party.tutorial_goal_id] = party;
  }
}

const Party& TutorialSpotPartyInfo::operator[](TrainingTutorialGoalId goal) const {
  return DebugErrorUtil::GetStruct(tutorialSpotParties, goal);
}

std::shared_ptr<MyCardInfo> Party::Card::GetInfo() const {
  // A slot that the reply didn't fill keeps card_id 0 and ends here. Otherwise each call makes a
  // new object, so changes to it don't reach the party.
  if (card_id <= 0) return nullptr;
  return std::make_shared<MyCardInfo>(MyCardInfo{.row_id = TutorialSpotPartyRowId,
                                                 .card_id = CardId(card_id),
                                                 .exp = exp,
                                                 .level = level,
                                                 .max_level = max_level,
                                                 .limit_break_count = card_limit_break,
                                                 .commu_bonus_rates = commu_bonus_rates});
}

MyCardParties::Info Party::GetPartyInfo() const {
  MyCardParties::Info info{.name = "100", .party_num = int(party::IkuseiPartyNo::TutorialSpot)};
  // All slots get the same id, so it can't tell the cards apart; they come from the party's
  // operator[].
  info.cards_row_ids.fill(TutorialSpotPartyRowId);
  return info;
}

}  // namespace Manager
