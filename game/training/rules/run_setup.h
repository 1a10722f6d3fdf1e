// RunSetup: the data with which a run begins, and the cards that take part in it.
#pragma once

#include "data/training/run_values.h"

namespace Manager {
struct MyCardInfo;
struct UserTrainingData;
}  // namespace Manager

namespace Ikusei {

// All cards of this party are lent to the player.
constexpr int tutorialSpotPartyId = int(party::IkuseiPartyNo::TutorialSpot);

using PartyCards = std::vector<std::shared_ptr<Manager::MyCardInfo>>;
PartyCards OwnPartyCards(int partyId);  // in the order of the slots, without the friend's card
PartyCards PartnersOf(const Manager::UserTrainingData& run);

struct RunSetup {
  struct Card {
    CardId card_id{};
    int level = 0;
    std::vector<int> commu_bonus_rates;  // in per cent, from Passion to Pride
  };

  // Reads the start of the run that the server has accepted. Throws std::runtime_error if the tutorial's party lacks a
  // card.
  static RunSetup FromStore();

  ResinId resin_id{};
  Card scenario_card;
  std::vector<Card> partners;                          // the cards in the party's filled slots, then the friend's card
  std::vector<IkuPartId> part_id;                      // the run begins with the first of them
  std::vector<int> scenario_card_params, commu_level;  // from Passion to Pride
  std::vector<ItemID> use_items;                       // ids below 1 stand for empty slots
};

}  // namespace Ikusei
