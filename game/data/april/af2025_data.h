// What the client knows of the April game of 2025, a fan club with blogs and live streams of the characters. It exists
// only during the game's season.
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
enum class AF2025Share : int32_t { None, Top, Blog, Live };  // the screen of which the player shares a picture
}  // namespace AF2025Util

constexpr int ALL_CHARACTER_COUNT = Manager::mainCharaCount;

struct Info {
  int CurrentCoinCount = 0;
  bool IsOpenTop = false;         // whether the game's top screen is open
  AF2025Util::TopType TopType{};  // where the game was entered
};

// What the player has done in a blog post. It is sent to the server later, all at once.
struct BlogTmpData {
  bool TmpLikeBlogFlag = false;
  std::vector<int> TmpLikeBlogCommentIds;  // in the order of liking
  int TmpVoicePlayCount = 0;

  void SaveTmpLikeBlogCommentIds(int commentId);  // ignores a comment that is liked already
  bool IsHaveTmpData() const { return TmpLikeBlogFlag || !TmpLikeBlogCommentIds.empty() || TmpVoicePlayCount > 0; }
};

// The player's items and progress in the game, as the server reports them.
struct TopInfo {
  std::string PlayerName;
  int CostItemHaveCount = 0;  // coins
  int CostItemCount = 0;      // coins sent since the beginning
  // The coins that the player has sent, by the id of the character, and by the id of the blog post.
  std::map<int, int> CostItemPerCharacter, BlogGifts;
  std::optional<int> DisplayTitleId;  // the title that the player bears in the club

  int TmpBlogId = 0;                    // the blog post that is open, or 0
  std::map<int, BlogTmpData> TmpBlogs;  // by the post's id, until it has been sent
  BlogTmpData& TmpData() { return TmpBlogs[TmpBlogId]; }

  int GetCostItemPerCharacter(int characterId) const { return CountIn(CostItemPerCharacter, characterId); }
  int GetBlogGifts(int blogId) const { return CountIn(BlogGifts, blogId); }

  void UpdateCostItem(const Json& reply, int coin);  // coin: the item id of coins
  void UpdateCostItemPerCharacter(const Json& reply);
  void UpdateBlogGifts(const Json& reply);
  void UpdateDisplayTitle(const Json& reply);

 private:
  static int CountIn(const std::map<int, int>& counts, int id) { return counts.contains(id) ? counts.at(id) : 0; }
};

// The characters in the three rows of the top screen, and their names in the club.
class CharacterTable {
 public:
  // Returns the row and the position in it, both from 1; zeros for other characters.
  static std::pair<int, int> GetCharacterInfo(int characterId);
  static std::vector<int> GetDisplayOrderSortCharacterIdList(int groupId);  // the characters of a row, from 1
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
  int Af2025ReadStoryId = 0;  // id of the live stream that the next scene plays

  // The tables are only filled if this record exists when the master data is loaded.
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
  void UpdateCoins(const Json& reply);  // updates the coins here and in the player's items
};

// What the player has done in the current live stream. It is sent to the server when the stream ends.
struct LiveData {
  static constexpr int CHOICE_DATA_DEFAULT = 0;
  struct LiveGiftData {
    int charaid = 0, giftid = 0;
  };

  int playingId = 0;
  int hasCoin = 0;  // the coins that are left after the gifts so far
  std::vector<LiveGiftData> giftData;
  std::vector<int> choiceData;  // the answers, from 0

  int GetLastChoiceData() const { return choiceData.empty() ? CHOICE_DATA_DEFAULT : choiceData.back(); }
};

}  // namespace AF2025
