/*
 * Holds the steps that battles against disasters and rivals share: building the party, counting
 * the mission, paying items, drawing charms and replying. ReplyMissionUser belongs at the end, as
 * it copies what the reply already holds.
 */
#include "server/mission/entry.h"

#include "data/items/item_tables.h"
#include "data/tasks/irai_table.h"
#include "server/awakened/characters.h"
#include "server/player/params.h"

namespace Server {

MissionCamp PartyCamp(const Call& call, int partyNo) {
  MissionCamp camp;
  // The camp is empty for the first row only, so that row gets the leader's skill.
  for (const int row : DisasterPartyRows(call, partyNo))
    camp.push_back(FighterOf(call, call.State<Characters>().Owned(row), camp.empty()));
  return camp;
}

void CountMission(Call& call, int partyNo) {
  for (const int row : DisasterPartyRows(call, partyNo)) ++call.State<Characters>().Owned(row).mission_join_count;
}

std::vector<ItemID> PayMissionItems(Call& call) {
  const auto items = call.Body<std::vector<ItemID>>("items");
  Require(items.size() <= itemsToTake, "too many items", WrongInput);
  // An item that is listed twice is paid and counted twice.
  for (const ItemID item : items) {
    Require(call.Master<ItemTable>(item).type == ItemType::mission, "the item doesn't help in battles", WrongInput);
    call.Pay(item, 1);
    call.Progress(IraiType::ForgingItemPlay, int(item));
  }
  return items;
}

std::vector<RewardInfo> DrawCharms(const Call& call, int count) {
  constexpr int first = 201, kinds = 5;
  std::vector<RewardInfo> charms;
  // The draws are independent, so a kind can come more than once.
  for (int i = 0; i < count; ++i)
    charms.push_back({.type = RewardType::item, .id = first + call.chance.Int(0, kinds), .count = 1});
  return charms;
}

void ReplyScore(Call& call, int& best, int score) {
  call.Reply("final_score", score);
  // Compared before best is raised, so a score that only equals it is no new record.
  call.Reply("high_score_flag", score > best);
  best = std::max(best, score);
}

void ReplyMissionUser(Call& call) {
  call.Reply("user/params", ParamsReply(call));
  call.Reply("user/items", call.reply.Has("items") ? call.reply["items"] : Json::Object());
}

}  // namespace Server
