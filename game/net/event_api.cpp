/*
 * Turns event actions into request bodies and spreads each reply over the parts of the store that
 * it touches. Some parts are updated in place, while others, such as event_info and the bingo
 * card, are built anew so that nothing old remains. Votes and bingo draws also hand their result
 * to a callback, which runs after the store has been updated.
 */
#include "net/event_api.h"

#include "data/campaigns/collect_item_campaign.h"
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/event_info.h"
#include "data/events/event_vote_info.h"
#include "data/gacha/gacha_info.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/mission/my_mini.h"
#include "data/reply.h"

namespace Manager {

// Passes box_presents and deleted_present_ids on in one call, for replies that can change the
// present box.
static void TakePresents(const Json& api_data) {
  Store().present_info->UpdatePresent(api_data["box_presents"], api_data["deleted_present_ids"]);
}

MultipleReplayEventSelectApi::MultipleReplayEventSelectApi(MultipleReplayEventId eventId)
    : IAPI("game/multipleReplayEventSelect", Json::Object({{"multiple_replay_id", eventId}})) {}

void MultipleReplayEventSelectApi::SetResponse(const Json& api_data) {
  Store().gacha_info->UpdateInfo(api_data);
  Store().my_item->UpdateItemInfo(api_data);
  // Replaced as a whole, whereas the neighbouring parts merge the reply into what they hold.
  Store().event_info = EventInfo(api_data);
  Store().my_mini->UpdateBonuses(api_data);
}

void CollectItemCpInfoAPI::SetResponse(const Json& api_data) {
  Store().collectItemCpInfo = CollectItemCpInfo(api_data);
}

// ---- votes

EventVoteSelectApi::EventVoteSelectApi(int team_id)
    : IAPI("game/eventVoteSelect", Json::Object({{"team_no", team_id}})), save_team_id(team_id) {}

// The reply's content is ignored; the team comes from the request. Storing it here rather than in
// the constructor leaves the earlier choice in place until the reply is handled.
void EventVoteSelectApi::SetResponse(const Json&) { Store().event_vote_info->vote_chosen_team_no = save_team_id; }

EventVotePut::EventVotePut(Callback<std::vector<RewardInfo>> get_reard_callback)
    : IAPI("game/eventVotePut"), get_reard_callback(std::move(get_reard_callback)) {}

void EventVotePut::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  // A reply without vote_count sets the count to 0 instead of keeping the old one.
  Store().event_vote_info->vote_count = api_data.Int("vote_count", 0);
  get_reard_callback(Reply::ToList(Reply::ItemsOf(api_data, "drop_items"), DataManager::ParseRewardInfo));
}

// ---- boxes

EventBoxGachaRollAPI::EventBoxGachaRollAPI(int roll_count)
    : IAPI("game/eventBoxGachaRoll", Json::Object({{"roll_count", roll_count}})) {}

void EventBoxGachaRollAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  Store().event_boxgacha_info->UpdateEventBoxGahcaRollAPI(api_data);
  TakePresents(api_data);
}

void EventBoxGachaResetAPI::SetResponse(const Json& api_data) {
  Store().event_boxgacha_info->UpdateEventBoxResetAPI(api_data);
}

// ---- bingo

static void RenewCard(const Json& api_data, bool isSelect) {
  // Starting from a new object drops the state of the previous card before the reply is read.
  Store().bingoInfo = EventBingoInfo();
  Store().bingoInfo->UpdateBingoInfoAPI(api_data, isSelect);
}

void EventBingoInfoAPI::SetResponse(const Json& api_data) { RenewCard(api_data, false); }

EventBingoCardSelectAPI::EventBingoCardSelectAPI(std::string_view path, int bingo_rank, int bingo_card_id)
    : IAPI(path, Json::Object({{"bingo_stage", bingo_rank}, {"bingo_card_id", bingo_card_id}})) {}
EventBingoCardSelectAPI::EventBingoCardSelectAPI(int bingo_rank, int bingo_card_id)
    : EventBingoCardSelectAPI("game/eventBingoCardSelect", bingo_rank, bingo_card_id) {}
// Differs from the ordinary selection only in its path; body and reply handling are inherited.
BingoCardSelectForceAPI::BingoCardSelectForceAPI(int bingo_rank, int bingo_card_id)
    : EventBingoCardSelectAPI("debug/bingoCardSelectForce", bingo_rank, bingo_card_id) {}

void EventBingoCardSelectAPI::SetResponse(const Json& api_data) { RenewCard(api_data, true); }

// Sends just the argument that is set: (3, none) gives {"roll_count": 3}, and (none, 17) gives
// {"user_selected_num": 17}. Setting both gives an empty body.
static Json RollBody(int roll_count, int user_selected_num) {
  constexpr int none = EventBingoRollAPI::none;
  if (roll_count == none) return Json::Object({{"user_selected_num", user_selected_num}});
  return user_selected_num == none ? Json::Object({{"roll_count", roll_count}}) : Json();
}

EventBingoRollAPI::EventBingoRollAPI(int roll_count, int user_selected_num, Callback<BingoDraw> play_bingo_callback)
    : IAPI("game/eventBingoRoll", RollBody(roll_count, user_selected_num)),
      play_bingo_callback(std::move(play_bingo_callback)) {}

void EventBingoRollAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  BingoDraw draw{.numbers = Reply::ToList(api_data["draw_panel_nums"])};
  Store().bingoInfo->UpdateBingoRollAPI(api_data);
  TakePresents(api_data);
  const Json& featured = api_data["acquired_special_reward_id"];
  // A null id leaves featuredReward at -1, which callers read as no reward.
  if (!featured.IsNull()) draw.featuredReward = RewardGroupId(featured.Int());
  // JSON object keys are strings, so line "4" has to be converted to the number 4.
  for (const auto& [line, reward] : api_data["acquired_line_rewards"].Members())
    draw.lineRewards[Reply::ToId<int>(line)] = RewardGroupId(reward.Int());
  // Comes last so that the callback finds items, card and presents already up to date.
  play_bingo_callback(std::move(draw));
}

}  // namespace Manager
