// What the client knows of the April game of 2025 while that is on: the characters' fan club, its blogs and live
// streams.
#pragma once

#include <map>

#include "data/characters/character_info_table.h"
#include "data/record.h"
#include "util/ids.h"

class Json;

namespace Manager {
class AF2025BlogTable;
class AF2025GlobalTable;
class AF2025LiveDataInfoTable;
class AF2025LiveGiftDataTable;
class AF2025RewardTable;
class AF2025ShareDataTable;
}  // namespace Manager

namespace AF2025 {

namespace AF2025Util {
enum class TopType : int32_t { Title, Home };
enum class AF2025Share : int32_t { None, Top, Blog, Live };  // the screen that is shared
}  // namespace AF2025Util

constexpr int ALL_CHARACTER_COUNT = Manager::mainCharaCount;

struct Info {
  int CurrentCoinCount = 0;
  bool IsOpenTop = false;         // its top screen is open
  AF2025Util::TopType TopType{};  // where the game was entered
};

// What the player does in a blog post: the server learns of it later, all at once.
struct BlogTmpData {
  bool TmpLikeBlogFlag = false;
  std::vector<int> TmpLikeBlogCommentIds;  // in the order of liking
  int TmpVoicePlayCount = 0;

  void SaveTmpLikeBlogCommentIds(int commentId);  // once
  bool IsHaveTmpData() const { return TmpLikeBlogFlag || !TmpLikeBlogCommentIds.empty() || TmpVoicePlayCount > 0; }
};

// What the player has and has done, as the server tells it.
struct TopInfo {
  std::string PlayerName;
  int CostItemHaveCount = 0;  // coins
  int CostItemCount = 0;      // coins sent since the beginning
  std::map<int, int> CostItemPerCharacter, BlogGifts;
  std::optional<int> DisplayTitleId;

  int TmpBlogId = 0;                    // the open post; 0: none is
  std::map<int, BlogTmpData> TmpBlogs;  // by post, until it is reported
  BlogTmpData& TmpData() { return TmpBlogs[TmpBlogId]; }

  int GetCostItemPerCharacter(int characterId) const { return CountIn(CostItemPerCharacter, characterId); }
  int GetBlogGifts(int blogId) const { return CountIn(BlogGifts, blogId); }

  void UpdateCostItem(const Json& reply, int coin);
  void UpdateCostItemPerCharacter(const Json& reply);
  void UpdateBlogGifts(const Json& reply);
  void UpdateDisplayTitle(const Json& reply);

 private:
  static int CountIn(const std::map<int, int>& counts, int id) { return counts.contains(id) ? counts.at(id) : 0; }
};

// The three rows of the top screen, with the names that the club uses.
class CharacterTable {
 public:
  static std::pair<int, int> GetCharacterInfo(int characterId);  // group and place in it, from 1; zeros for others
  static std::vector<int> GetDisplayOrderSortCharacterIdList(int groupId);
  std::string GetCharacterDisplayName(int characterId) const;
  void InitCharacterDisplayNameTable();

 private:
  std::map<int, std::string> characterDisplayNameTable;
};

struct Data {
  AF2025::Info Info;
  AF2025::TopInfo TopInfo;
  AF2025::CharacterTable CharacterTable;
  bool InitialFlag = false;   // the player has never been in the club
  int Af2025ReadStoryId = 0;  // the live that its scene is to play

  // Filled only if this exists when the master data is loaded.
  Table<Manager::AF2025GlobalTable> GlobalTable;
  Table<Manager::AF2025RewardTable> RewardTable;
  Table<Manager::AF2025LiveGiftDataTable> LiveGiftDataTable;
  Table<Manager::AF2025BlogTable> BlogTable;
  Table<Manager::AF2025LiveDataInfoTable> LiveDataInfoTable;
  Table<Manager::AF2025ShareDataTable> ShareDataTable;

  void SetFromAF2025InfoAPI(const Json& reply);
  void SetFromAF2025BlogAPI(const Json& reply);
  void SetFromAF2025LiveAPI(const Json& reply);

 private:
  void UpdateAll(const Json& reply);
  void UpdateCoins(const Json& reply);  // also those of the item list
};

// A live that is being watched: what the server learns of it at its end.
struct LiveData {
  static constexpr int CHOICE_DATA_DEFAULT = 0;
  struct LiveGiftData {
    int charaid = 0, giftid = 0;
  };

  int playingId = 0;
  int hasCoin = 0;  // what the gifts so far leave
  std::vector<LiveGiftData> giftData;
  std::vector<int> choiceData;  // the answers, from 0

  int GetLastChoiceData() const { return choiceData.empty() ? CHOICE_DATA_DEFAULT : choiceData.back(); }
};

}  // namespace AF2025
