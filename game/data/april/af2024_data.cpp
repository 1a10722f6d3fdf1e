/*
 * Turns the server's replies into the game's state and the player's member card. The info reply
 * sets the flags, status and coins and also goes through the path of a result reply, which
 * rebuilds the whole card. Global must be filled before either call, because the rank and the
 * coin's id come from it.
 */
#include "data/april/af2024_data.h"

#include "core/json.h"
#include "core/text.h"
#include "resources/scene_manager.h"

namespace Af2024 {

static int CountIn(const Json& value) {
  if (const auto count = Strings::ToInt(value.ToText())) return *count;
  throw JsonError("a count of coins or games is no number");
}

// Adds up the counts whose key lies from first to last, both included, so it relies on the order
// of ResultType's values. A key that is no number is skipped, but a count that is none throws.
static int GamesWith(const Json& results, ResultType first, ResultType last) {
  int games = 0;
  for (const auto& [type, count] : results.Members())
    if (const auto number = Strings::ToInt(type); number && *number >= int(first) && *number <= int(last))
      games += CountIn(count);
  return games;
}

// The rank is computed from TotalEarnedCoinCount, which must stay declared before UserMemberRank
// in the class, as members are initialised in that order.
MemberCardInfo::MemberCardInfo(const Json& data, const GlobalTable& constants)
    : UserName(data.String("user_name", "")),
      TotalAccumulatedCoinCount(data.Int("total_accumulated_coin_count", 0)),
      TotalEarnedCoinCount(data.Int("total_earned_coin_count", 0)),
      UserMemberRank(constants.GetMemberRank(TotalEarnedCoinCount)) {
  if (data.Has("total_result")) {
    const Json& results = data["total_result"];
    TotalWinNum = GamesWith(results, ResultType::NaturalBlackjackWin, ResultType::WinLose);
    TotalLoseNum = GamesWith(results, ResultType::LoseWin, ResultType::LoseLose);
    TotalDrawNum = GamesWith(results, ResultType::GameDraw, ResultType::GameDraw);
  }
  if (!data.Has("latest_play_record")) return;
  const Json& latest = data["latest_play_record"];
  // An empty record leaves char_id at 0, the sign that nothing has been played.
  if (latest.Members().empty()) return;
  LatestPlayRecord = {.char_id = Manager::CharaId(latest.Int("char_id", 0)),
                      .result_type = ResultType(latest.Int("result_type", 0)),
                      .coin_count_diff = latest.Int("coin_count_diff", 0)};
}

void Data::SetFromAf2024InfoAPI(const Json& data) {
  InitialFlag = data.Bool("initial_flag", false);
  InitialCoinGetWindowFlag = data.Bool("initial_coin_get_window_flag", false);
  TransferFlag = data.Bool("transfer_flag", false);
  Info.game_status = GameStatus(data.Int("game_status", int(GameStatus::Null)));

  const std::string coin = std::to_string(int(Global->CoinID));
  const bool hasCoins = data.Has("current_coin_count") && data["current_coin_count"].Has(coin);
  Info.currentCoinCount = hasCoins ? CountIn(data["current_coin_count"][coin]) : 0;
  // Has to come before the next line, which copies the total from the card that this call builds.
  SetFromAf2024ResultAPI(data);
  Info.totalEarnedCoinCount = MemberCard->TotalEarnedCoinCount;

  const bool isHome = Manager::SceneManager::Instance()->actualScene == "Home";
  Info.fromType = isHome ? InGameOpenFrom::Home : InGameOpenFrom::Title;
}

void Data::SetFromAf2024ResultAPI(const Json& data) {
  MemberCard.emplace(data["member_card_info"], *Global);
  Info.lastSelectCharaId = MemberCard->LatestPlayRecord.char_id;
}

}  // namespace Af2024
