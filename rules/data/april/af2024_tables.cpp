/*
 * Loads the tables of a card game: constants, help pages, spoken lines, the dealer's odds and the
 * payment rates. The coins earned so far determine the member rank, which sets the highest stake,
 * and also select the dealer's odds. A missing line or rate opens an error window and yields an
 * empty line or 0, so the caller goes on with that value.
 */
#include "data/april/af2024_tables.h"

#include "core/random.h"
#include "data/april/constants_sheet.h"
#include "data/master/catalogue.h"
#include "data/master/get_struct.h"
#include "data/master/rows.h"

namespace Af2024 {

using Manager::SheetOf, Manager::Seasonal;
static const SheetOf<Seasonal<GlobalTable>> constantSheet(166);
static const SheetOf<Seasonal<InGame::HitProbTable>> hitSheet(167);
static const SheetOf<Seasonal<HelpTable>> helpSheet(168);
static const SheetOf<Seasonal<TextTable>> lineSheet(169);
static const SheetOf<Seasonal<InGame::ReturnRate>> rateSheet(170);

// ---- constants

GlobalTable::GlobalTable(const Sheet& sheet) {
  // The numbers passed below are the constants' own numbers in the sheet. They have gaps (2, 3 and
  // 13 to 15 aren't read), so a running count can't replace them.
  const Manager::ConstantsSheet constants(sheet);
  FirstGetCoin = constants.GetValue(1);
  BetMinCoin = constants.GetValue(4);
  BetMaxCoinRankOne = constants.GetValue(5);
  BetMaxCoinRankTwo = constants.GetValue(6);
  BetMaxCoinRankThree = constants.GetValue(7);
  SpecialBetRates = {constants.GetValue(8), constants.GetValue(9), constants.GetValue(10)};
  Rank2CoinBorderline = constants.GetValue(11);
  Rank3CoinBorderline = constants.GetValue(12);
  CoinID = Manager::ItemID(constants.GetValue(16));
  CoinTwoEffectCoin = constants.GetValue(17);
  CoinThreeEffectCoin = constants.GetValue(18);
}

MemberRank GlobalTable::GetMemberRank(int total_earned_coin_count) const {
  // The higher border is tested first, because a count that reaches it reaches the lower one, too.
  // With borders of 100 and 500, 99 gives One, 100 gives Two and 500 gives Three.
  if (total_earned_coin_count >= Rank3CoinBorderline) return MemberRank::Three;
  return total_earned_coin_count >= Rank2CoinBorderline ? MemberRank::Two : MemberRank::One;
}

int GlobalTable::GetBetMaxCoin(MemberRank rank) const {
  if (rank == MemberRank::Three) return BetMaxCoinRankThree;
  return rank == MemberRank::Two ? BetMaxCoinRankTwo : BetMaxCoinRankOne;
}

// ---- help

HelpTable::HelpTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    helpTable[row[0].As<HelpType>()].push_back(
        {.no = row[2].Optional(), .image_name = row[3].Optional(), .help_kyousei = row[4].Optional()});
}

std::vector<HelpTable::HelpInfo> HelpTable::GetHelpInfo(HelpType type) const {
  return Manager::SortedBy(DebugErrorUtil::GetStruct(helpTable, type), &HelpInfo::no);
}

// ---- lines

TextTable::TextTable(const Sheet& sheet) {
  // An empty await_time becomes -1, which makes the line wait for the end of its voice.
  for (const Row& row : sheet.Rows())
    textTable.push_back({.type = row[0],
                         .chara_id = row[1],
                         .message = row[2].Optional(),
                         .voice_name = row[3].Optional(),
                         .await_time = row[4].Or(-1.f)});
}

TextTable::TextInfo TextTable::GetTextInfo(AF2024TextType textType, Manager::CharaId charaId) const {
  const auto lines = Manager::RowsWith(textTable, &TextInfo::type, textType, &TextInfo::chara_id, charaId);
  // Int excludes its upper bound, so the index stays within the list, which must not be empty
  // here.
  if (!lines.empty()) return lines[Random::Shared().Int(0, int(lines.size()))];
  Manager::CurrentSurroundings().openErrorWindow(fmt::format("TextTable:Not Found {} {}", int(textType), int(charaId)));
  return {};
}

std::vector<std::string> TextTable::GetVoiceList(Manager::CharaId charaId) const {
  std::vector<std::string> names =
      Manager::ColumnOf(Manager::RowsWith(textTable, &TextInfo::chara_id, charaId), &TextInfo::voice_name);
  // Lines without a voice have an empty name. A voice that several lines use stays in the list
  // several times.
  std::erase(names, "");
  return names;
}

namespace InGame {

// ---- odds

HitProbTable::HitProbTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    infos.push_back({.coin_max = row[0].Optional(), .card_max = row[1].Optional(), .prob = row[2].Optional()});
}

std::vector<HitProbTable::Info> HitProbTable::GetGroup(int coin) const {
  // Takes the first row whose limit isn't below coin, so the sheet must list coin_max in ascending
  // order. With limits 100, 100 and 500, 100 coins give the first two rows, and 101 the third.
  const auto level = std::ranges::find_if(infos, [&](const Info& row) { return row.coin_max >= coin; });
  // Above the highest limit, the rows with coin_max 0 are returned, if there are any.
  return Manager::RowsWith(infos, &Info::coin_max, level == infos.end() ? 0 : level->coin_max);
}

ReturnRate::ReturnRate(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) {
    const std::pair key(row[0].Or(Stage::Normal), row[1].Or(ResultType::WinLose));
    // The first rate for a pair of stage and result stays; a second row for it is reported as an
    // error.
    if (!dict.emplace(key, row[3].Optional()).second) row[1].Fail("is there twice");
  }
}

int ReturnRate::GetRate(Stage stage, ResultType resultType) const {
  const auto rate = dict.find({stage, resultType});
  if (rate != dict.end()) return rate->second;
  Manager::CurrentSurroundings().openErrorWindow(
      fmt::format("Not found ReturnRate : {} {}", int(stage), int(resultType)));
  // With a rate of 0, GetPayout returns 0 for any stake.
  return 0;
}

}  // namespace InGame

}  // namespace Af2024
