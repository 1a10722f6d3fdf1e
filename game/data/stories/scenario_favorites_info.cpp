/*
 * Combines the server's list of favourites with additions and deletions that haven't been sent. A
 * story is shown as a favourite if it is on the list or added, and not deleted. Toggle records
 * only real differences from the list, so two presses on a star cancel out. UpdateInfo replaces
 * the list alone; once the server has taken the changes, ResetSaveDict must follow, or the
 * additions would count twice towards the limit.
 */
#include "data/stories/scenario_favorites_info.h"

#include "data/master/rows.h"
#include "data/reply.h"

namespace Manager::HomeData {

using Changes = ScenarioFavoritesInfo::Changes;

static void Withdraw(Changes& changes, StoryType type, int id) {
  std::vector<int>* ids = changes.Find(type);
  if (!ids) return;
  std::erase(*ids, id);
  // IsChangeFavorite only tests whether the maps are empty, so a type left with an empty list
  // would look like a change to send.
  if (ids->empty()) changes.erase(type);
}

static int CountOf(const Changes& changes) {
  int count = 0;
  for (const auto& [type, ids] : changes) count += int(ids.size());
  return count;
}

void ScenarioFavoritesInfo::UpdateInfo(const Json& data) {
  favoriteList = Reply::ToList(Reply::ItemsOf(data, "scenario_favorites"), [](const Json& story) {
    return Favorite{StoryType(story.Int("type")), story.Int("id")};
  });
}

bool ScenarioFavoritesInfo::IsFavorite(StoryType type, int id) const {
  return Contains(favoriteList, Favorite{type, id});
}

void ScenarioFavoritesInfo::SetAddFavorite(StoryType type, int id) { AddIfMissing(addDict[type], id); }
void ScenarioFavoritesInfo::RemoveAddFavorite(StoryType type, int id) { Withdraw(addDict, type, id); }
bool ScenarioFavoritesInfo::IsAddFavorite(StoryType type, int id) const { return Contains(addDict.Get(type), id); }

void ScenarioFavoritesInfo::SetDeleteFavorite(StoryType type, int id) { AddIfMissing(deleteDict[type], id); }
void ScenarioFavoritesInfo::RemoveDeleteFavorite(StoryType type, int id) { Withdraw(deleteDict, type, id); }
bool ScenarioFavoritesInfo::IsDeleteFavorite(StoryType type, int id) const {
  return Contains(deleteDict.Get(type), id);
}

void ScenarioFavoritesInfo::ResetSaveDict() {
  addDict.clear();
  deleteDict.clear();
}

bool ScenarioFavoritesInfo::IsActualFavorite(StoryType type, int id) const {
  return (IsFavorite(type, id) || IsAddFavorite(type, id)) && !IsDeleteFavorite(type, id);
}

bool ScenarioFavoritesInfo::IsLimitFavorite() const {
  // The sum is right as long as additions aren't on the list and deletions are, which Toggle
  // ensures. For example, 48 on the list, 3 added and 1 deleted make 50.
  return int(favoriteList.size()) + CountOf(addDict) - CountOf(deleteDict) >= maxFavorites;
}

std::optional<bool> ScenarioFavoritesInfo::Toggle(StoryType type, int id) {
  const bool isOnServer = IsFavorite(type, id);
  if (IsActualFavorite(type, id)) {
    // A favourite on the server needs a deletion to be sent, while one that was only added here
    // just loses its addition.
    isOnServer ? SetDeleteFavorite(type, id) : RemoveAddFavorite(type, id);
    return false;
  }
  // Checked only on the way to a new favourite, so stories can still be removed from a full list.
  // No change is recorded here.
  if (IsLimitFavorite()) return {};
  isOnServer ? RemoveDeleteFavorite(type, id) : SetAddFavorite(type, id);
  return true;
}

}  // namespace Manager::HomeData
