// RunSetup: what a run begins with, and who takes part in it.
#pragma once

#include "data/training/run_values.h"

namespace Manager {
struct MyCardInfo;
struct UserTrainingData;
}  // namespace Manager

namespace Ikusei {

constexpr int tutorialSpotPartyId = int(party::IkuseiPartyNo::TutorialSpot);  // all its cards are lent

using PartyCards = std::vector<std::shared_ptr<Manager::MyCardInfo>>;
PartyCards OwnPartyCards(int partyId);  // in the order of the slots, without the support card
PartyCards PartnersOf(const Manager::UserTrainingData& run);

struct RunSetup {
  struct Card {
    CardId card_id{};
    int level = 0;
    std::vector<int> commu_bonus_rates;  // per cent, Passion to Pride
  };

  // From the start that the server has accepted. Throws std::runtime_error when the tutorial's party lacks a card.
  static RunSetup FromStore();

  ResinId resin_id{};
  Card scenario_card;
  std::vector<Card> partners;  // the party without its empty slots, then the friend's card
  std::vector<IkuPartId> part_id;
  std::vector<int> scenario_card_params, commu_level;
  std::vector<ItemID> use_items;  // ids below 1 are empty slots
};

}  // namespace Ikusei
