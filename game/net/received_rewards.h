// Stores the rewards of a reply: the steps that the records of shops, presents and tasks share.
#pragma once

#include "core/json.h"
#include "data/items/rewards.h"
#include "engine/task.h"

namespace Manager::ReceivedRewards {

std::vector<RewardInfo> Parse(const Json::ItemList& received_items);
std::vector<RewardInfo> Parse(const Json& reply, std::string_view key);  // none if the reply lacks the key

// Adds received rewards, such as backgrounds, to their collections. Items and cards come in members of their own.
void Collect(const Json& reply);

void AddCardsAndAlbum(const Json& character_cards);  // which may be empty
void UpdateParams(const Json& reply);                // from "user_params", if it has them

// The rewards beyond a maximum, which went to the present box. PresentInfo::UpdateFromReply stores it without a word.
bool HasOverflow(const Json& reply);
void StoreOverflowWithNotice(const Json& reply, std::string_view what = "アイテム");
Task<> TellOfOverflow(std::string what = "アイテム");  // ends with the notice
std::string OverflowNotice(std::string_view what = "アイテム");

}  // namespace Manager::ReceivedRewards
