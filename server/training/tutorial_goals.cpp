// The courtyard's goals, and the parties that they lend.
#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/training/tutorial_tables.h"
#include "server/endpoint.h"
#include "server/training/runs.h"

namespace Server {

// Five released SR cards in a row, others for each goal, at level 20.
std::vector<Card> PartyOfGoal(const Call& call, TrainingTutorialGoalId goal) {
  constexpr int level = 20;
  constexpr size_t size = 5;
  // The goal comes from the request, so it is looked up before it is used as a number: a goal of 0
  // would wrap round in the index below.
  Require(call.Master<TrainingTutorialGoalTable>().GetAllData().contains(goal), "no such goal", WrongInput);
  std::vector<CardId> ids = ReleasedCards(call);
  std::erase_if(ids, [&](CardId id) { return call.Master<CharacterCardTable>(id).rarity != Rarity::sr; });
  // The index below is taken modulo the number of cards, which must not be 0.
  Require(!ids.empty(), "there are no cards to lend");

  std::vector<Card> party;
  for (size_t slot = 0; slot < size; ++slot) {
    // Goal 2 starts at index 5, so its slot 3 is index 8; with six SR cards that wraps round to
    // index 2. With fewer than five cards, one party holds the same card more than once.
    Card& card = party.emplace_back(NewCard(call, ids[((size_t(goal) - 1) * size + slot) % ids.size()]));
    AddCardExp(call, card, call.Master<CardLevelTable>().GetExpOfLevel(level, int(Rarity::sr)));
  }
  return party;
}

namespace {

Json PartyReply(const Call& call, TrainingTutorialGoalId goal) {
  using Slot = TutorialSlotType;
  const std::vector<Card> party = PartyOfGoal(call, goal);
  Json::ItemList cards;
  // The last card goes to the friend's slot and the others are partners. It is recognised by its
  // address, so the loop must take the cards by reference: a copy would never match.
  for (const Card& card : party)
    cards.push_back(Json::Object({{"card_id", card.card_id},
                                  {"slot_type", &card == &party.back() ? Slot::Friend : Slot::Partner},
                                  {"exp", card.exp},
                                  {"level", card.level},
                                  {"max_level", card.max_level},
                                  {"commu_bonus_rates", card.commu_bonus_rates},
                                  {"card_limit_break", card.limit_break_count}}));
  return Json::Object({{"tutorial_goal_id", goal}, {"cards", cards}});
}

const Hook home(When::Home, [](Call& call) {
  Json::ItemList statuses, parties;
  const Training& training = call.State<Training>();
  // Until the player has seen the result that brings a reward, they don't have it.
  const auto hasReward = [&](TrainingTutorialGoalId goal) {
    // isGoalNew was set when the run started. A goal rewarded by an earlier run therefore stays
    // marked as rewarded, even while the result of a repeated run waits.
    const bool isUnseen = training.ended && training.ended->goal == goal && training.ended->isGoalNew;
    return training.rewardedGoals.contains(goal) && !isUnseen;
  };
  for (const auto& [id, goal] : call.Master<TrainingTutorialGoalTable>().GetAllData()) {
    statuses.push_back(Json::Object({{"id", id}, {"get_reward_flag", hasReward(id)}}));
    parties.push_back(PartyReply(call, id));
  }
  call.Reply("user/tutorial_goal_status", statuses);
  call.Reply("user/tutorial_spot_parties", parties);
});

}  // namespace

}  // namespace Server
