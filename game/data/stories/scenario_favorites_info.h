// ScenarioFavoritesInfo: the player's favourite stories. The server keeps the list; changes are collected here and sent
// together with ScenarioFavoritesAPI.
#pragma once

#include "core/ordered_map.h"
#include "data/stories/story_types.h"

class Json;

namespace Manager::HomeData {

class ScenarioFavoritesInfo {
 public:
  struct Favorite {
    StoryType type{};
    int id = 0;
    bool operator==(const Favorite&) const = default;
  };
  using Changes = OrderedMap<StoryType, std::vector<int>>;  // story ids by type, without empty lists
  static constexpr int maxFavorites = mostFavoriteStories;

  ScenarioFavoritesInfo() = default;
  explicit ScenarioFavoritesInfo(const Json& data) { UpdateInfo(data); }

  // ---- the server's list
  void UpdateInfo(const Json& data);  // keeps the pending changes
  const std::vector<Favorite>& GetFavoriteList() const { return favoriteList; }
  bool IsFavorite(StoryType type, int id) const;

  // ---- pending changes. Toggle makes them; a Remove... function withdraws one that hasn't been sent
  void SetAddFavorite(StoryType type, int id);
  void RemoveAddFavorite(StoryType type, int id);
  bool IsAddFavorite(StoryType type, int id) const;
  void SetDeleteFavorite(StoryType type, int id);
  void RemoveDeleteFavorite(StoryType type, int id);
  bool IsDeleteFavorite(StoryType type, int id) const;
  const Changes& GetAddFavoriteDict() const { return addDict; }
  const Changes& GetDeleteFavoriteDict() const { return deleteDict; }
  bool IsChangeFavorite() const { return !addDict.empty() || !deleteDict.empty(); }
  void ResetSaveDict();  // forgets the changes, once the server has them

  // ---- the server's list with the pending changes, as the player sees it
  bool IsActualFavorite(StoryType type, int id) const;
  bool IsLimitFavorite() const;  // whether the list is full
  // Handles a press on a story's star. Returns whether it is a favourite now, or nothing when there is no room for it.
  std::optional<bool> Toggle(StoryType type, int id);
  static constexpr std::string_view noRoomText =
      "お気に入り数が上限に達しているため\nお気に入りに登録することができません";

 private:
  std::vector<Favorite> favoriteList;
  Changes addDict, deleteDict;
};

}  // namespace Manager::HomeData
