// Following other players, and finding them.
#include "server/daily/friends.h"

#include "core/shuffle.h"
#include "data/master/global_info.h"
#include "data/master/rows.h"
#include "data/tasks/irai_table.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"

namespace Server {

namespace {

// Keeps the friend ids that a player follows, and shows other players through searches,
// suggestions and the list at Home. Only ids are saved, so WithId looks each player up anew, and
// finding nobody counts as a deleted account. Searches, suggestions and lookups all pass through
// Shown, which filters by profile and builds the entries. The last two functions use the follows
// for borrowing cards.
constexpr size_t mostFound = 30, mostSuggested = 10;

using Ids = std::vector<std::string>;

struct Follows {
  static constexpr auto savedAs = "follows";
  Ids ids;  // the oldest first
  MemberList<&Follows::ids> members;
  bool Has(const std::string& id) const { return std::ranges::count(ids, id) > 0; }
};

using Sign = Players::Sign;

// Those who lend no card can't be shown.
Json::ItemList Shown(const Call& call, const std::vector<Player*>& others,
                     const std::function<bool(const Profile&)>& isWanted) {
  // The filter runs first, so entries are built only for wanted players. call.For makes each entry
  // from the other player's side.
  Json::ItemList found;
  for (Player* other : others)
    if (isWanted(other->State<Profile>()))
      if (std::optional<Json> entry = LenderReply(call.For(*other))) found.push_back(std::move(*entry));
  return found;
}

// Accepts every profile, so a followed player still appears after turning off being searchable.
Json::ItemList WithId(const Call& call, const std::string& friendId) {
  return Shown(call, FindOthers(call, Sign::FriendId, friendId), [](const Profile&) { return true; });
}

const Endpoint update("game/followUpdate", By::Player, [](Call& call) {
  Follows& follows = call.State<Follows>();
  call.State<Profile>().searchable_id = call.Body<bool>("searchable_id");
  call.State<Profile>().searchable_nickname = call.Body<bool>("searchable_nickname");
  // Removals come first and make room: with a full list, one request can swap one player for
  // another.
  for (const std::string& id : call.Body<Ids>("remove")) std::erase(follows.ids, id);
  for (const std::string& id : call.Body<Ids>("follow")) {
    // Keeps the ids unique and spares a known one the checks below.
    if (follows.Has(id)) continue;
    if (WithId(call, id).empty())
      call.ReplyAdd("account_deleted_users", id);
    else if (int(follows.ids.size()) >= call.Master<GlobalInfo>().MAX_followee)
      call.ReplyAdd("failed_users", id);
    else
      follows.ids.push_back(id);
  }
  // Reports the total, not the change.
  call.Reach(IraiType::friend_follow, int(follows.ids.size()));
});

// Tasks that are new count those who were followed before.
const Hook newTasks(When::LogIn,
                    [](Call& call) { call.Reach(IraiType::friend_follow, int(call.State<Follows>().ids.size())); });

const Endpoint search("game/userSearch", By::Player, [](Call& call) {
  // If both fields are sent, the id wins and the name is ignored.
  const bool isById = call.body.Has("friend_id");
  const auto wanted = call.Body<std::string>(isById ? "friend_id" : "player_name");
  Require(!wanted.empty(), "nothing to search for", WrongInput);
  Json::ItemList found =
      Shown(call, FindOthers(call, isById ? Sign::FriendId : Sign::PartOfName, wanted),
            [&](const Profile& other) { return isById ? other.searchable_id : other.searchable_nickname; });
  // The minimum keeps resize from padding a short list: 45 become 30, but 12 stay 12.
  found.resize(std::min(found.size(), mostFound));
  call.Reply("result", std::move(found));
});

const Endpoint suggest("game/userSuggest", By::Player, [](Call& call) {
  Json::ItemList strangers =
      Shown(call, call.Others(), [&](const Profile& other) { return !call.State<Follows>().Has(other.friend_id); });
  // Shuffled before the cut, or the same first ten would come up each time.
  Shuffle(strangers, call.chance);
  strangers.resize(std::min(strangers.size(), mostSuggested));
  call.Reply("result", std::move(strangers));
});

const Hook home(When::Home, [](Call& call) {
  Follows& follows = call.State<Follows>();
  // Sent first so that a player without friends still gets a list.
  call.Reply("user/friends", Json::ItemList());
  // The loop runs over the old list while the survivors go back into the emptied one, in the same
  // order.
  for (const std::string& id : std::exchange(follows.ids, {})) {  // deleted accounts drop out
    const Json::ItemList found = WithId(call, id);
    if (found.empty()) continue;
    follows.ids.push_back(id);
    call.ReplyAdd("user/friends", found.front());
  }
});

}  // namespace

std::vector<Player*> FollowedAndOthers(const Call& call) {
  std::vector<Player*> lenders = call.Others();
  for (const std::string& id : call.State<Follows>().ids)
    for (Player* followed : FindOthers(call, Sign::FriendId, id)) AddIfMissing(lenders, followed);
  return lenders;
}

int DrawPointsForBorrowing(const Call& call, const std::string& friendId) {
  const GlobalInfo& constants = call.Master<GlobalInfo>();
  return call.State<Follows>().Has(friendId) ? constants.AddGachaPoint_Followee : constants.AddGachaPoint_NonFollowee;
}

}  // namespace Server
