#include "popup/popup_manager.h"

#include "framework/features.h"

namespace Manager {

static const KnownComponent<PopupManager> known;

using enum PopupManager::PopupType;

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

::Task<> PopupManager::SetPopup(Json data, bool show_popup) {
  const Json user = data.Has("user") ? data["user"] : Json();
  for (const auto& [type, key, isOfUser] : keys) {
    const Json& place = isOfUser ? user : data;
    if (place.Has(key)) cacheData[type].push_back(place[key]);
  }
  static bool isTold = false;
  if (show_popup && !cacheData.empty() && !std::exchange(isTold, true))
    Debug::LogWarning("popups are kept, but can't be shown yet");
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
