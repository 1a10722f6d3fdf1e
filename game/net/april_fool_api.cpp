/*
 * Turns the moves and results of the April games into request bodies, and their replies into data
 * that the games can read. A constructor builds the whole body before the record is posted;
 * ApiRequest::FillStore later hands the parsed reply to SetResponse, before the caller's callback
 * runs. Some replies fill members of the record itself, others go to the data store, and the one
 * to AF2024ResultAPI does both. Most members are read with a fallback, so a reply that lacks them
 * still counts as valid.
 */
#include "net/april_fool_api.h"

#include "core/json.h"
#include "core/text.h"
#include "data/april/af2023_user_info.h"
#include "data/april/af2024_data.h"
#include "data/april/af2025_data.h"
#include "data/data_manager.h"

namespace Manager {

// ---- 2020 to 2023

AprilScoreAPI::AprilScoreAPI(std::string_view path, CharaId id, int score)
    : IAPI(path, Json::Object({{"char_id", int(id)}, {"score", score}})) {}

// If before_title turns a failed connection into a success, the callback runs without SetResponse,
// and is_high_score keeps its initial false.
void AprilScoreAPI::SetResponse(const Json& api_data) { is_high_score = api_data.Bool("high_score_flag", false); }

void AF2021InfoAPI::SetResponse(const Json& api_data) { highScore = api_data.Int("high_score", 0); }

AF2022ResultAPI::AF2022ResultAPI(CharaId charaId, int stageId, bool winFlag)
    : IAPI("game/aF2022Result",
           Json::Object({{"char_id", int(charaId)}, {"stage_id", stageId}, {"win_flag", winFlag}})) {}

void AF2023InfoAPI::SetResponse(const Json& api_data) {
  // Builds the member's name from the level, so record(2) reads "best_record_level_2". A level
  // without a record yields 0.
  const auto record = [&](int level) { return api_data.Int(fmt::format("best_record_level_{}", level), 0); };
  Store().af2023_user_info->SetRecord(record(1), record(2), record(3));
}

// With dont_show_popup, SuccessConnect still queues the reply's popups, but tells
// Features::QueuePopups not to show them at once.
AF2023ResultAPI::AF2023ResultAPI(CharaId charaId, int stageId, int clearMilliseconds)
    : IAPI("game/aF2023Result",
           Json::Object({{"char_id", int(charaId)}, {"stage_id", stageId}, {"clear_time", clearMilliseconds}}),
           dont_show_popup) {}

void AF2023ResultAPI::SetResponse(const Json& api_data) {
  // A missing flag is passed on as false, so the store is told after each game, not only after a
  // record.
  Store().af2023_user_info->SetNewRecordFlag(api_data.Bool("new_record_flag", false));
}

// ---- 2024

Af2024InfoAPI::Af2024InfoAPI(bool isShowFirstCoinWindow)
    : IAPI("game/aF2024Info", Json::Object({{"initial_coin_get_window_flag", isShowFirstCoinWindow}})) {}

void Af2024InfoAPI::SetResponse(const Json& api_data) { Store().Af2024Data->SetFromAf2024InfoAPI(api_data); }

// Begins an ordinary hand. The same bet goes out under two names, base_bet_coin_count and
// bet_coin_count.
AF2024GameStartAPI::AF2024GameStartAPI(CharaId CharaId, int BaseBetCoinCount, std::string_view GenerateCardSeed)
    : IAPI("game/aF2024GameStart",
           Json::Object({{"char_id", int(CharaId)},
                         {"base_bet_coin_count", BaseBetCoinCount},
                         {"bet_coin_count", BaseBetCoinCount},
                         {"generate_card_seed", GenerateCardSeed}}),
           dont_show_popup) {}

// Sends neither a character nor a bet, only the rate and the seed; the path is that of an ordinary
// hand.
AF2024GameStartAPI::AF2024GameStartAPI(int SpecialBetRate, std::string_view GenerateCardSeed)
    : IAPI("game/aF2024GameStart",
           Json::Object({{"special_bet_rate", SpecialBetRate}, {"generate_card_seed", GenerateCardSeed}}),
           dont_show_popup) {}

// The reply's counts are keyed by the coin's id, but there is only one kind of coin.
static int TheCoinCount(const Json& api_data, std::string_view name) {
  // An empty object has to be caught here too, because std::prev below needs at least one member.
  if (!api_data.Has(name) || api_data[name].Members().empty()) return 0;
  // Takes the last member whatever its key is: {"7": 120} yields 120.
  const auto count = Strings::ToInt(std::prev(api_data[name].Members().end())->second.ToText());
  // In an accepted reply, this error passes through FillStore to ApiRequest::Run, which shows
  // fatal error 1113.
  return count ? *count : throw JsonError(fmt::format("{} is no number", name));
}

void AF2024GameStartAPI::SetResponse(const Json& api_data) {
  CoinCountAfterBet = TheCoinCount(api_data, "coin_count_after_bet");
  TotalEarnedCoinCount = api_data.Int("total_earned_coin_count", 0);
  PlayerNaturalBlackjackFlag = api_data.Bool("player_natural_blackjack_flag", false);
  CharacterNaturalBlackjackFlag = api_data.Bool("character_natural_blackjack_flag", false);
}

AF2024ResultAPI::AF2024ResultAPI(int resultType, std::string_view PlayRecord)
    : IAPI("game/aF2024Result", Json::Object({{"result_type", resultType}, {"play_record", PlayRecord}}),
           dont_show_popup) {}

void AF2024ResultAPI::SetResponse(const Json& api_data) {
  Store().Af2024Data->SetFromAf2024ResultAPI(api_data);
  CoinCountAfterResult = TheCoinCount(api_data, "coin_count_after_result");
}

// ---- 2025

static AF2025::Data& FanClub() { return *Store().AF2025Data; }

void Af2025InfoAPI::SetResponse(const Json& api_data) { FanClub().SetFromAF2025InfoAPI(api_data); }

// Makes a list with one object for each gift: character 5 with gift 2 becomes {"char_id": 5,
// "gift_id": 2}. Without gifts the list is empty, but still sent.
static Json GiftsOf(const AF2025::LiveData& live) {
  Json gifts = Json(Json::ItemList());
  for (const auto& [chara, gift] : live.giftData) gifts.Add(Json::Object({{"char_id", chara}, {"gift_id", gift}}));
  return gifts;
}

static Json ChoicesOf(const AF2025::LiveData& live) {
  Json choices = Json::Object();
  // The keys count from 1, in the order of choiceData: the choices 2, 0, 1 become {"1": 2, "2": 0,
  // "3": 1}.
  for (int number = 0; const int choice : live.choiceData) choices.Set(std::to_string(++number), choice);
  return choices;
}

// Reads everything it needs from live at once and keeps no reference to it.
Af2025LiveAPI::Af2025LiveAPI(const AF2025::LiveData& live)
    : IAPI("game/aF2025Live",
           Json::Object({{"live_id", live.playingId}, {"gifts", GiftsOf(live)}, {"script_choices", ChoicesOf(live)}}),
           dont_show_popup) {}

void Af2025LiveAPI::SetResponse(const Json& api_data) { FanClub().SetFromAF2025LiveAPI(api_data); }

AF2025ShareAPI::AF2025ShareAPI(AF2025::AF2025Util::AF2025Share state)
    : IAPI("game/aF2025Share", Json::Object({{"share_screen_type", state}}), dont_show_popup) {}

AF2025BlogAPI::AF2025BlogAPI(int blog_id, bool is_like_blog, const std::vector<int>& like_blog_comment_ids,
                             int voice_play_count, int cost_item_count)
    : IAPI("game/aF2025Blog") {
  // The base constructor gets only the path, because two members of the body depend on the counts.
  Json body = Json::Object(
      {{"blog_id", blog_id}, {"like_blog_flag", is_like_blog}, {"like_blog_comment_ids", like_blog_comment_ids}});
  // A count of 0 is left out, not sent as 0: with no voice played and 3 coins sent, the body has
  // cost_item_count but no voice_play_count.
  if (voice_play_count > 0) body.Set("voice_play_count", voice_play_count);
  if (cost_item_count > 0) body.Set("cost_item_count", cost_item_count);
  senddata = body.Write();
}

void AF2025BlogAPI::SetResponse(const Json& api_data) { FanClub().SetFromAF2025BlogAPI(api_data); }

// ---- 2026

void AF2026InfoAPI::SetResponse(const Json& api_data) {
  HighScore = api_data.Int("high_score", 0);
  TotalStickCount = api_data.Int("total_stick_count", 0);
  // Only the member's absence marks a first play. PreviousCharaId can't tell, since its fallback
  // 21 looks like an id that the server has sent.
  IsFirstPlay = !api_data.Has("previous_char_id");
  PreviousCharaId = CharaId(api_data.Int("previous_char_id", 21));
}

AF2026ResultAPI::AF2026ResultAPI(CharaId charaId, int score, int stickCount, int skillCount)
    : IAPI("game/aF2026Result",
           Json::Object(
               {{"char_id", int(charaId)}, {"score", score}, {"stick_count", stickCount}, {"skill_count", skillCount}}),
           dont_show_popup) {}

void AF2026ResultAPI::SetResponse(const Json& api_data) {
  IsHighScore = api_data.Bool("high_score_flag", false);
  // A game that earned no title may come without the member; SyougouIdList then stays empty.
  if (!api_data.Has("title_ids")) return;
  for (const Json& title : api_data["title_ids"].Items()) SyougouIdList.push_back(title.Int());
}

}  // namespace Manager
