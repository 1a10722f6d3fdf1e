/*
 * Reads the open training spots and their best runs from a reply and answers questions about them.
 * The constructor fills resin_info in the order of the reply, and the other methods only read it.
 * TpCostOf alone also turns to the master table, for spots that the reply didn't list.
 */
#include "data/training/ikusei_select_info.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/reply.h"
#include "data/training/resin_tables.h"

namespace Manager::HomeData {

static IkuseiSelectInfo::HighScore ToHighScore(const Json& json) {
  IkuseiSelectInfo::HighScore best{.ranking = json.Int("ranking"),
                                   .update_time = Reply::ToDate(json["updated_time"]),
                                   .kakusei_chara = MissionCharaId(json.Int("result_mission_char_id")),
                                   .score = json.Int("score")};
  // Both lists grow together, so the same index in card_id and card_level means the same party
  // member.
  for (const Json& member : json["party_members"].Items()) {
    best.card_id.push_back(CardId(member.Int("card_id")));
    best.card_level.push_back(member.Int("level"));
  }
  return best;
}

IkuseiSelectInfo::IkuseiSelectInfo(const Json& reply) {
  for (const Json& json : reply["resins"].Items()) {
    ResinInfo spot{.id = ResinId(json.Int("id")), .tp_cost = json.Int("tp_cost"), .campaign = json.Int("campaign")};
    for (const Json& best : json["highscores"].Items()) spot.highscore_info.push_back(ToHighScore(best));
    // The key may be absent, and the list then stays empty.
    if (json.Has("aquired_highscore_reward_numbers"))
      spot.aquired_highscore_reward_numbers = Reply::ToList(json["aquired_highscore_reward_numbers"]);
    resin_info.push_back(std::move(spot));
  }
}

const IkuseiSelectInfo::ResinInfo& IkuseiSelectInfo::GetResinInfo(ResinId id) const {
  return FirstWith(resin_info, &ResinInfo::id, id);
}

int IkuseiSelectInfo::TpCostOf(ResinId id) const {
  // Uses the pointer rather than GetResinInfo, whose empty result has a tp_cost of 0 and would
  // make an unlisted spot look free.
  const ResinInfo* spot = FindRow(resin_info, &ResinInfo::id, id);
  return spot ? spot->tp_cost : Store().resin_table->GetInfo(id).tp_cost;
}

std::vector<ResinId> IkuseiSelectInfo::GetOpenResin() const {
  std::vector<ResinId> ids;
  for (const ResinInfo& spot : resin_info) ids.push_back(spot.id);
  return ids;
}

// A subset of GetOpenResin in the same order.
std::vector<ResinId> IkuseiSelectInfo::GetCampaingResin() const {
  std::vector<ResinId> ids;
  for (const ResinInfo& spot : resin_info)
    if (spot.campaign > 0) ids.push_back(spot.id);
  return ids;
}

}  // namespace Manager::HomeData
