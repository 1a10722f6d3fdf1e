/*
 * Chooses by weighted draw why a character recommends a training spot, and finds the phrase that
 * goes with a reason. The weights and the phrases come from separate sheets and are held in
 * separate tables. The draw first narrows the reasons down to those that the caller allows and
 * that have a positive weight, then draws an index into that shorter list and turns it back into a
 * reason. The phrase is a plain lookup by character and type.
 */
#include "data/home/recommend_spot_tables.h"

#include "data/master/catalogue.h"
#include "data/master/get_struct.h"
#include "data/master/rows.h"
#include "data/training/random_manager.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::recommend_spot_table> weightSheet(109);
static const SheetOf<&MasterTables::recommend_spot_speech_bubble_table> textSheet(110);

RecommendSpotTable::RecommendSpotTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], {.id = row[0], .lottery_rate = row[2]});
}

RecommendSpotType RecommendSpotTable::GetLotteryRecommendSpotType(
    const std::vector<RecommendSpotType>& targetRecommendSpotType) const {
  std::vector<Info> candidates;
  // Going through the table rather than the caller's list means that a kind listed twice still
  // counts once, and that one without a row is ignored.
  for (const auto& [type, info] : dict)
    if (info.lottery_rate > 0 && Contains(targetRecommendSpotType, type)) candidates.push_back(info);
  // This must come before the draw: Lottery falls back to index 0, which an empty list doesn't
  // have.
  if (candidates.empty()) return RecommendSpotType::None;
  // The index counts candidates, not rows of the table. If three allowed kinds have the weights
  // 30, 0 and 70, the draw is between 30 and 70, and index 1 means the third kind.
  return RecommendSpotType(candidates[size_t(Lottery(ColumnOf(candidates, &Info::lottery_rate)))].id);
}

int RecommendSpotTable::Lottery(const std::vector<int>& lotteryRateList) {
  // When the draw yields no index, a line is logged and 0 is returned, so callers need a list with
  // at least one entry to use the result.
  if (const auto index = RandomManager::Lottery(lotteryRateList)) return int(*index);
  Debug::Log("ここにはこない");
  return 0;
}

const RecommendSpotTable::Info& RecommendSpotTable::GetInfo(RecommendSpotType type) const {
  return DebugErrorUtil::GetStruct(dict, type);
}

RecommedSpotSpeechBubbleTable::RecommedSpotSpeechBubbleTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0)) list.push_back({.charaID = row[1], .type = row[2], .text = row[3]});
}

// Both the character and the type must match. Without such a row the text is empty.
const std::string& RecommedSpotSpeechBubbleTable::GetLotterySpeechBubbleText(CharaId charaID,
                                                                             RecommendSpotSpeechBubbleType type) const {
  return OrEmpty(FindRow(list, &Info::charaID, charaID, &Info::type, type)).text;
}

}  // namespace Manager
