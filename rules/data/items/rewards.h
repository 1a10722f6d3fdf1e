// Rewards: the one form in which everything that the game gives is described.
#pragma once

#include "core/member_list.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Json;
class Sheet;

namespace Manager {

enum class RewardType : int32_t {
  none,
  item,
  partnerKyara,  // a training card
  missionKyara,
  exp = 5,
  stamina_limit_up,
  background,
  title,
  phonograph_voice,
  bgm,
  special_illust,
  special_voice,
};

struct RewardInfo {
  RewardType type{};
  int id = 0;  // the id of the item, card, background ..., depending on the type
  int count = 0;
  int phonograph_id = 0;  // for a voice of the phonograph: the same as id
  MemberList<&RewardInfo::type, &RewardInfo::id, &RewardInfo::count, &RewardInfo::phonograph_id> members;

  // Defined in game/, which looks into the tables of all kinds:
  std::string GetName() const;
  std::string GetManaShopName() const;  // the texts in the mana-stone shop, which sells only items and titles
  std::string GetManaShopDescription() const;

  bool operator==(const RewardInfo&) const = default;
};

struct RewardSpriteNames {
  std::string icon, frame, count_frame;  // only items have frames
};

std::string IconNameOf(const RewardInfo& info);  // the name of the reward's picture; defined in game/

struct RewardGroup {
  std::vector<RewardInfo> info;
  RewardGroupId id{};  // none for a group that isn't from the table
  int count() const { return int(info.size()); }
};

class RewardGroupTable {
 public:
  RewardGroupTable() = default;
  explicit RewardGroupTable(const Sheet& sheet);

  const RewardGroup& GetInfo(RewardGroupId id) const { return dict.Get(id); }
  RewardGroupId GetRewardGroupId(const RewardGroup& group) const { return group.id; }
  const RewardGroup& GetPhonographReward(PhonographId phonographId) const;  // the group that begins with this voice
  OrderedMap<RewardGroupId, RewardGroup> GetRewardsByType(RewardType type) const;
  // Icon and frame. Defined in game/.
  static std::pair<std::string, std::string> GetRewardIconFileName(const RewardInfo& info);
  static int GetIdColumnIndex(RewardType type);  // the sheet's column that holds the ids of this type

 private:
  OrderedMap<RewardGroupId, RewardGroup> dict;
};

// The fortune slips (omikuji) that some draws bring, with their rewards.
class RewardLotteryTable {
 public:
  struct Info {
    int id = 0;
    int reward_lottery_group_id = 0;
    std::string name;
    int lottery_rarity = 0;  // how lucky the slip is; chooses its animation and picture
    RewardGroupId reward_group_id{};
    int lottery_rate = 0;  // its weight in the draw
  };

  RewardLotteryTable() = default;
  explicit RewardLotteryTable(const Sheet& sheet);
  const Info& GetSingleRewardLottery(int id) const;
  std::vector<Info> GetGroup(int groupId) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager
