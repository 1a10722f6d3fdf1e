#include "popup/popup_manager.h"

#include "framework/features.h"
#include "framework/not_yet.h"

namespace Manager {

static const KnownComponent<PopupManager> known;

using enum PopupManager::PopupType;

namespace {

struct PopupKey {
  PopupManager::PopupType type;
  std::string_view key;
  bool isOfUser = false;  // it stands in the reply's "user"
};

constexpr PopupKey keys[] = {
    {Highscore, "highscore_rewards"},
    {Spot, "spot"},
    {Story, "story"},
    {EventVoteResult, "event_vote_result"},
    {Title, "!title"},
    {OldMissionSageClass, "sage_league_status", true},
    {SageLeague, "sage_league", true},
    {PracticeWinner, "practice_winner", true},
    {ExchangeItem, "exchange_item_info", true},
    {PopupManager::PopupType::Task, "!task"},
    {RankPack, "rankup_packs"},
    {CaulisExploreReward, "caulis_explore_reward", true},
    {TaskCaulisReceived, "!taskCaulisReceived"},
    {LastEventLeague, "last_event_league", true},
};

}  // namespace

::Task<> PopupManager::SetPopup(Json data, bool show_popup) {
  const Json user = data.Has("user") ? data["user"] : Json();
  for (const auto& [type, key, isOfUser] : keys) {
    const Json& place = isOfUser ? user : data;
    if (place.Has(key)) cacheData[type].push_back(place[key]);
  }
  if (data.Has("!task")) NotYet("the task popups, which pass their progress to IraiInfo::CheckIraiProgress");
  if (show_popup && !cacheData.empty()) NotYet("the popup windows and PushPopup");
  co_return;
}

std::vector<Json> PopupManager::GetData(PopupType type) const {
  const auto found = cacheData.find(type);
  return found == cacheData.end() ? std::vector<Json>() : found->second;
}

}  // namespace Manager

void Features::QueuePopups(Json reply, bool showNow) {
  Manager::PopupManager& popups = *Manager::PopupManager::Instance();
  popups.StartTask(popups.SetPopup(std::move(reply), showNow));
}
