/*
 * Keeps the client's copy of the player's progress in step with the server's replies, and holds
 * the fixed layout and the names of the cast. The info reply starts from a blank TopInfo, while
 * blog and live replies are merged into what is there. Coins take their own path, since they are
 * kept in TopInfo, in Info and in the player's items. GlobalTable must be filled before a reply is
 * handled, as it gives the coin's item id.
 */
#include "data/april/af2025_data.h"

#include "core/contains.h"
#include "core/json.h"
#include "data/april/af2025_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace AF2025 {

// ---- the player

// Reads a member whose keys are ids and whose values are counts. Either may be written as a text.
static std::map<int, int> CountsIn(const Json& reply, std::string_view member) {
  // Keys and counts go through std::stoi, which throws if the text doesn't begin with a number.
  std::map<int, int> counts;
  if (!reply.Has(member)) return counts;
  for (const auto& [id, count] : reply[member].Members()) counts[std::stoi(id)] = std::stoi(count.ToText());
  return counts;
}

void BlogTmpData::SaveTmpLikeBlogCommentIds(int commentId) {
  if (!Contains(TmpLikeBlogCommentIds, commentId)) TmpLikeBlogCommentIds.push_back(commentId);
}

void TopInfo::UpdateCostItem(const Json& reply, int coin) {
  CostItemHaveCount = CountIn(CountsIn(reply, "items"), coin);
  CostItemCount = reply.Int("total_consumed_cost_count", 0);
}

// The counts are totals that replace the old ones; a character that the reply leaves out keeps its
// count. The key -1 stands for no character and is skipped.
void TopInfo::UpdateCostItemPerCharacter(const Json& reply) {
  constexpr int nobody = -1;
  for (const auto& [character, count] : CountsIn(reply, "consumed_count_per_char"))
    if (character != nobody) CostItemPerCharacter[character] = count;
}

void TopInfo::UpdateBlogGifts(const Json& reply) {
  for (const auto& [blog, count] : CountsIn(reply, "consumed_count_per_blog"))
    if (blog > 0) BlogGifts[blog] = count;
}

// A reply without the member takes the title away, whereas counts per character or blog survive
// their absence.
void TopInfo::UpdateDisplayTitle(const Json& reply) {
  DisplayTitleId = reply.Has("display_title_id") ? std::optional(reply.Int("display_title_id")) : std::nullopt;
}

// ---- the cast

constexpr std::array<std::array<int, 7>, 3> rows{{
    {14, 5, 10, 18, 9, 6, 4},
    {2, 1, 3, 11, 7, 21, 20},
    {8, 16, 13, 12, 15, 17, 19},
}};

// Character 11 is the fourth entry of the second row, which gives {2, 4}.
std::pair<int, int> CharacterTable::GetCharacterInfo(int characterId) {
  for (int group = 0; group < std::ssize(rows); ++group)
    for (int place = 0; place < std::ssize(rows[group]); ++place)
      if (rows[group][place] == characterId) return {group + 1, place + 1};
  return {0, 0};
}

std::vector<int> CharacterTable::GetDisplayOrderSortCharacterIdList(int groupId) {
  if (groupId < 1 || groupId > std::ssize(rows)) return {};
  return {rows[groupId - 1].begin(), rows[groupId - 1].end()};
}

static const std::string& MasterName(int characterId) {
  return Store().chara_info_table->GetCharaInfo(CharaId(characterId)).chara_name;
}

// Also works before the name table is filled, but the painter then goes by his master name.
std::string CharacterTable::GetCharacterDisplayName(int characterId) const {
  const auto found = characterDisplayNameTable.find(characterId);
  return found == characterDisplayNameTable.end() ? MasterName(characterId) : found->second;
}

void CharacterTable::InitCharacterDisplayNameTable() {
  constexpr int painter = 13;
  for (int id = 1; id <= ALL_CHARACTER_COUNT; ++id) characterDisplayNameTable[id] = MasterName(id);
  // Has to follow the loop, which sets the master name for this id too.
  characterDisplayNameTable[painter] = "月夜の絵師";  // the name with which he signs his posts
}

// ---- replies

void Data::SetFromAF2025InfoAPI(const Json& reply) {
  InitialFlag = reply.Bool("initial_flag", false);
  // Also drops the likes and voice plays in TmpBlogs that haven't been sent.
  TopInfo = {};
  TopInfo.PlayerName = reply.String("player_name", "");
  UpdateAll(reply);
  const bool isHome = SceneManager::Instance()->actualScene == "Home";
  Info.TopType = isHome ? AF2025Util::TopType::Home : AF2025Util::TopType::Title;
}

void Data::SetFromAF2025BlogAPI(const Json& reply) { UpdateAll(reply); }

// Leaves BlogGifts untouched, unlike the other two replies.
void Data::SetFromAF2025LiveAPI(const Json& reply) {
  UpdateCoins(reply);
  TopInfo.UpdateCostItemPerCharacter(reply);
  TopInfo.UpdateDisplayTitle(reply);
}

void Data::UpdateAll(const Json& reply) {
  UpdateCoins(reply);
  TopInfo.UpdateCostItemPerCharacter(reply);
  TopInfo.UpdateBlogGifts(reply);
  TopInfo.UpdateDisplayTitle(reply);
}

void Data::UpdateCoins(const Json& reply) {
  TopInfo.UpdateCostItem(reply, GlobalTable->CostItemId);
  Info.CurrentCoinCount = TopInfo.CostItemHaveCount;
  if (reply.Has("items")) Store().my_item->UpdateItemInfo(reply);
}

}  // namespace AF2025
