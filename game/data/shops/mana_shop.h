// The packs that the mana-stone shop offers the player now, and those that it will offer next.
#pragma once

#include "data/shops/mana_shop_tables.h"

namespace Home {
enum class ManaShopTabType : int32_t { NotChange = -1, Normal, Passes, Pack, Special };
}

namespace Manager {

class ManaShopPackInfo {
 public:
  struct Info {
    ManaShopId Id{};
    int Limit = 0;  // how many can still be bought
    bool IsRankUpType = false;
    DateTime StartTime, EndTime;
    // If the pack is a notice: the name under which the client reports it as seen (net/seen_replies.h).
    std::string notice;
  };

  ManaShopPackInfo() = default;
  explicit ManaShopPackInfo(const Json& packs);

  const std::vector<Info>& GetInfo() const { return list; }
  std::vector<Info> GetSortedInfo() const;  // in the order in which the shop shows them
  const Info& GetSingleInfo(ManaShopId id) const;

  // ---- new packs, about which the player must be notified. They are saved on the device until then
  void CheckNotification(const Json& packs);  // adds the new packs in the reply
  std::vector<Info> GetNotificationInfo() const;
  Info GetSingleNotificationInfo(ManaShopId id) const;
  void ClearNotification(ManaShopId id);
  void ForgetSoldOut();  // removes packs that the player has bought meanwhile, in the web store

 private:
  std::vector<Info> list;
};

// The packs that the player will be offered next, at most one of each kind, with the rank or log-in days that they
// need.
class NextPackInfo {
 public:
  struct RankUpInfo {
    ManaShopId Id{};
    int Rank = 0;
  };
  struct ArchiveInfo {
    ManaShopId Id{};
    int RemainingLoginDay = 0;
  };

  NextPackInfo() = default;
  explicit NextPackInfo(const Json& shop);

  const std::vector<RankUpInfo>& GetRankUpInfo() const { return rankUpInfos; }
  const std::vector<ArchiveInfo>& GetArchiveInfo() const { return archiveInfos; }
  const RankUpInfo& GetSingleRankUpInfo(ManaShopId id) const;
  const ArchiveInfo& GetSingleArchiveInfo(ManaShopId id) const;

 private:
  std::vector<RankUpInfo> rankUpInfos;
  std::vector<ArchiveInfo> archiveInfos;
};

// The order of the packs: whether the shop shows x before y.
struct InfoOrderTimeIdComparer {
  bool operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const;
};

}  // namespace Manager
