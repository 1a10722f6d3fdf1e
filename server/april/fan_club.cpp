// The April game of 2025. Its coins are given here, and spent on gifts through blogs and live streams; each step of the
// gauge that gifts fill sends a present once.
#include "data/april/af2025_tables.h"
#include "data/master/rows.h"
#include "server/april/season.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/paid.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

// The coins a player has given, kept from visit to visit. Send raises sent and sentTo by the same
// amounts, so sent stays the sum of sentTo. Coins given in live streams are missing from
// sentThrough, whose sum can therefore be lower.
struct FanClub {
  static constexpr auto savedAs = "fan_club";
  bool isMember = false;
  DateTime lastAllowance;
  int sent = 0;                            // coins
  std::map<int, int> sentTo, sentThrough;  // by character, by blog post
  Paid paid;
  MemberList<&FanClub::isMember, &FanClub::lastAllowance, &FanClub::sent, &FanClub::sentTo, &FanClub::sentThrough,
             &FanClub::paid>
      members;
};

// The first visit brings 120 coins, a later day with a visit 80.
constexpr int firstCoins = 120, coinsADay = 80;

const AF2025GlobalTable& Constants(const Call& call) { return call.Master<AF2025GlobalTable>(); }
ItemID Coin(const Call& call) { return ItemID(Constants(call).CostItemId); }

// ---- replies

Json ByText(const std::map<int, int>& counts) {
  // Object keys must be text in JSON: 40 coins for id 12 become "12": 40.
  Json json = Json::Object();
  for (const auto& [id, count] : counts) json.Set(std::to_string(id), count);
  return json;
}

// The title of the character who got most coins; none while these are too few.
std::optional<int> DisplayTitle(const Call& call) {
  constexpr int titleOfNobody = 2500;  // sheet 48 has one for each of the cast behind it
  const auto& counts = call.State<FanClub>().sentTo;
  // The map is ordered by id and max_element keeps the first of equals, so a tie goes to the lower
  // id.
  const auto most = std::ranges::max_element(counts, {}, &std::pair<const int, int>::second);
  // The test for end has to come first, as nobody has got coins yet in a new club and there is no
  // element to read.
  if (most == counts.end() || most->second < Constants(call).TitleDisplayMinCount) return {};
  // Character 7 in the lead gives title 2507.
  return titleOfNobody + most->first;
}

// Whatever is missing counts as zero or none for the client.
void ReplyStanding(Call& call) {
  // This reads the coins, totals and title as they are now, so endpoints call it after everything
  // that changes them.
  const FanClub& club = call.State<FanClub>();
  call.Reply(fmt::format("items/{}", int(Coin(call))), call.State<Items>().Count(Coin(call)));
  call.Reply("total_consumed_cost_count", club.sent);
  call.Reply("consumed_count_per_char", ByText(club.sentTo));
  call.Reply("consumed_count_per_blog", ByText(club.sentThrough));
  if (const auto title = DisplayTitle(call)) call.Reply("display_title_id", *title);
}

// ---- coins

void GiveAllowance(Call& call) {
  FanClub& club = call.State<FanClub>();
  // One allowance a day, however often the game is opened; days without a visit aren't made up
  // for.
  if (club.lastAllowance == DayOf(call.now)) return;
  club.lastAllowance = DayOf(call.now);
  call.Grant(Coin(call), club.isMember ? coinsADay : firstCoins);
}

// Expects club.sent to hold the new total already and `before` the one from before the gifts; the
// two bound what Take looks at.
void PaySteps(Call& call, int before) {
  const auto& table = call.Master<AF2025RewardTable>();
  std::vector<Paid::Step> steps;
  // Ids count from 1. An id without a row is skipped, and a row without a reward group goes in
  // with group 0.
  for (int id = 1; id <= table.GetRewardCount(); ++id)
    if (const auto* step = table.GetRewardInfo(id))
      steps.push_back({step->needCount, RewardGroupId(step->rewardGroupId.value_or(0))});
  FanClub& club = call.State<FanClub>();
  for (const Paid::Step& step : club.paid.Take(std::move(steps), before, club.sent))
    SendPresents(call, step.group, "ファンクラブからのお礼",
                 fmt::format("ギフトが{}に届いた記念の品です。", step.need));
}

// Titles add up: if the lead passes from character 3 to character 5, the player gets 2505 and
// keeps 2503. The check stops a title from being granted again at the next gift.
void GiveTitle(Call& call) {
  const std::optional<int> title = DisplayTitle(call);
  if (title && !call.State<Collections>().titles.contains(*title))
    call.Grant({.type = RewardType::title, .id = *title, .count = 1});
}

// Takes the coins for all characters in one payment, then records them, then gives what the new
// totals earn. PaySteps and GiveTitle read the state, so both have to follow the recording.
void Send(Call& call, const std::map<int, int>& coinsTo) {
  int64_t cost = 0;
  for (const auto& [chara, coins] : coinsTo) cost += coins;
  // A live watched without gifts ends here, with no payment and no look at steps or titles.
  if (cost == 0) return;
  call.Pay(Coin(call), cost);
  FanClub& club = call.State<FanClub>();
  for (const auto& [chara, coins] : coinsTo) club.sentTo[chara] += coins;
  // exchange stores the new total and returns the old one: with 90 sent and a cost of 30, PaySteps
  // gets 90 as `before` and finds 120 in club.sent.
  PaySteps(call, std::exchange(club.sent, club.sent + int(cost)));
  GiveTitle(call);
}

// ---- requests

const Hook home(When::Home, [](Call& call) { OfferAtHome(call, 2025); }, Hook::Last);

const Endpoint enter("game/aF2025Info", By::Player, [](Call& call) {
  RequireAprilGame(call, 2025);
  GiveAllowance(call);
  // No coins are spent by opening the game, so both ends are the present total.
  PaySteps(call, call.State<FanClub>().sent);
  // exchange returns the old value, so the condition holds at a player's first visit alone. It
  // must come after GiveAllowance, which still has to see false to give the first amount.
  call.TellIf(!std::exchange(call.State<FanClub>().isMember, true), "initial_flag");
  call.Reply("player_name", call.State<Profile>().player_name);
  ReplyStanding(call);
});

const Endpoint leaveBlog("game/aF2025Blog", By::Player, [](Call& call) {
  RequireAprilGame(call, 2025);
  const int id = call.Body<int>("blog_id");
  const auto& blogs = call.Master<AF2025BlogTable>();
  Require(blogs.IsBlogPost(id), "this post isn't published", WrongInput);
  call.Body<bool>("like_blog_flag");
  // The liked comments are checked against the post but not stored.
  for (const int comment : call.Body<std::vector<int>>("like_blog_comment_ids"))
    Require(AF2025BlogTable::IsCommentOf(id, comment), "a comment of another post", WrongInput);
  if (call.body.Has("voice_play_count")) call.Count("voice_play_count");
  if (call.body.Has("cost_item_count")) {
    const int coins = call.Count("cost_item_count", Constants(call).CostItemGiveMaxCountPerTime);
    // The coins go to the character of the post. Its row is dereferenced without a check, which
    // relies on the Require for the id above.
    Send(call, {{blogs.GetInfo(id)->characterId, coins}});
    call.State<FanClub>().sentThrough[id] += coins;
  }
  ReplyStanding(call);
});

// Finds a row by whichever id member the caller names, so lives and gifts share it. The result
// refers into the table; an unknown id refuses the call.
template <class Info>
const Info& RowOf(const std::vector<Info>& rows, int Info::* key, int id) {
  const Info* const row = FindRow(rows, key, id);
  Require(row != nullptr, "there is no such live or gift", WrongInput);
  return *row;
}

struct Gift {
  int char_id = 0, gift_id = 0;
  MemberList<&Gift::char_id, &Gift::gift_id> members;
};

const Endpoint watched("game/aF2025Live", By::Player, [](Call& call) {
  constexpr int mostGifts = 1000, answers = 3;
  RequireAprilGame(call, 2025);
  using Live = AF2025LiveDataInfoTable::AF2025LiveDataInfo;
  using Kind = AF2025LiveGiftDataTable::AF2025LiveGiftDataInfo;
  const Live& live = RowOf(call.Master<AF2025LiveDataInfoTable>().InfoList, &Live::live_id, call.Body<int>("live_id"));
  // There is no upper limit: a live stays open for gifts after its start.
  Require(live.start_time <= call.now, "this live hasn't begun", WrongInput);
  // A set, so that one lookup covers the streamer and both guests.
  const std::set cast{live.streaming_char_id, live.guest_char_id_1, live.guest_char_id_2};
  const auto gifts = call.Body<std::vector<Gift>>("gifts");
  Require(std::ssize(gifts) <= mostGifts, "too many gifts", WrongInput);
  std::map<int, int> coinsTo;
  for (const Gift& gift : gifts) {
    // The test above 0 matters if a guest's place holds 0: a gift to character 0 would otherwise
    // pass as one to the cast.
    Require(gift.char_id > 0 && cast.contains(gift.char_id), "a gift to somebody who isn't there", WrongInput);
    // Prices come from the table, not from the client. Gifts of 10 and 30 coins to character 4 add
    // up to 40 under one key.
    coinsTo[gift.char_id] += RowOf(call.Master<AF2025LiveGiftDataTable>().InfoList, &Kind::id, gift.gift_id).cost_num;
  }
  // Questions count from 1 and answers from 0 to 2. They are checked before Send, so a bad one
  // refuses the call while no coins have been taken.
  for (const auto& [number, answer] : call.Body<std::map<int, int>>("script_choices"))
    Require(number >= 1 && answer >= 0 && answer < answers, "an answer that there isn't", WrongInput);
  Send(call, coinsTo);
  ReplyStanding(call);
});

// Only checks the request; nothing is stored or given for sharing.
const Endpoint shared("game/aF2025Share", By::Player, [](Call& call) {
  RequireAprilGame(call, 2025);
  InRange(call, "share_screen_type", 1, 3);
});

}  // namespace

}  // namespace Server
