// Stores the rewards of a reply. The records of shops, presents and tasks share these steps.
#pragma once

#include "core/json.h"
#include "data/items/rewards.h"
#include "engine/task.h"

namespace Manager::ReceivedRewards {

std::vector<RewardInfo> Parse(const Json::ItemList& received_items);
std::vector<RewardInfo> Parse(const Json& reply, std::string_view key);  // none if the reply lacks the key

// Adds received rewards, such as backgrounds, to the player's collections. Items and cards are in other members of the
// reply.
void Collect(const Json& reply);

void AddCardsAndAlbum(const Json& character_cards);  // character_cards may be empty
void UpdateParams(const Json& reply);                // the player's rank, stamina and limits, if the reply has them

// Rewards that exceed the player's maximum go to the present box. PresentInfo::UpdateFromReply stores them without
// telling the player. `what` names the kind of the rewards in the notice's text.
bool HasOverflow(const Json& reply);
void StoreOverflowWithNotice(const Json& reply, std::string_view what = "アイテム");
Task<> TellOfOverflow(std::string what = "アイテム");  // shows the notice, and ends when the player has closed it
std::string OverflowNotice(std::string_view what = "アイテム");

}  // namespace Manager::ReceivedRewards
