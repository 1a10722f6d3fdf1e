// The mana-stone shop, which sells for money: its products and packs, and which of them the server offers now.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;
class Sheet;
template <class... Args>
class Callback;

namespace Home {
enum class ManaShopTabType : int32_t { NotChange = -1, Normal, Passes, Pack, Special };
}

namespace Manager {

enum class ManaShopProductType : int32_t {
  Nomal,  // stones
  BonusPass,
  EventPassYakusaiRateAndPtTokkou,
  EventPassAll,
  EventPassYakusaiBonus,
  RankUpPack,
  ArchivePack,
  Special,
  TrainingAutoPack,
  None,
};
enum class ManaShopLimitTimeType : int32_t { None, Monthly, NewUser, Event };

// Replies complete this table: store->mana_shop_table.Edit().SetManaInfo(items).
class ManaShopTable {
 public:
  struct Info {
    ManaShopId id{};
    int num = 0;  // stones
    std::string name;
    int price = 0;             // yen
    int charge = 0, free = 0;  // paid and free stones
    int limit = 0;             // of purchases; -1: none
    int acutal_buy_count = 0;
    DateTime start_date, end_date;  // Min: none
    std::string apple_id, google_id, adjust;
    RewardGroupId bonus_reward_group_id{};
    int resource_id = 0;  // of its banner
    ManaShopProductType productType{};
    std::string html_name;
    ManaShopLimitTimeType limitTimeType{};
    int autoTrainingTimePerTp = 0;  // seconds that a pass grants; -1: none
    int order = 0;                  // the highest comes first
    // For the server:
    int purchase_limit = 0;  // for each player, or each month; 0: none
    int pass_days = 0;       // for which a pass lasts
    RewardGroupId daily_reward_group_id{};

    bool IsReleased() const;  // now, between its start and its end
    bool has_limit_date() const { return end_date != DateTime::Min; }
  };

  ManaShopTable() = default;
  explicit ManaShopTable(const Sheet& sheet);

  // ---- all products, each with the limit and period with which it was last offered
  const std::vector<Info>& GetInfoByCSV() const { return list; }
  const Info& GetSingleInfo(ManaShopId id) const;
  int GetGenteiPriceNo(int price) const;  // its place, from 1, among the prices of limited products

  // ---- the products on offer, in the order in which they are shown
  void SetManaInfo(const Json& items);
  const std::vector<Info>& GetInfo() const { return dummy_list; }
  const Info& GetSingleInfoByServer(ManaShopId id) const;
  bool HasManaInfoByProductType(ManaShopProductType type) const;

  // ---- the rest of the player's allowance for this month, which depends on their age
  void UpdateCredit(const Json& data);
  int GetRemainingMoney() const { return remaining_money; }
  static bool IsBirthdaySet();
  static void SetUserBirthday(int year, int month, int day, Callback<> callback);

 private:
  std::vector<Info> list, dummy_list;
  int remaining_money = 20000;
};

class ManaShopPackTable {
 public:
  struct Info {
    ManaShopId Id{};
    int Rank = 0;  // of the player
    int SalesPeriod = 0, Interval = 0;
    Manager::RewardGroupId RewardGroupId{};
  };

  ManaShopPackTable() = default;
  explicit ManaShopPackTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo() const { return list; }
  const Info& GetSingleInfo(ManaShopId id) const;

 private:
  std::vector<Info> list;
};

class ManaShopPackInfo {
 public:
  struct Info {
    ManaShopId Id{};
    int Limit = 0;  // how many can still be bought
    bool IsRankUpType = false;
    DateTime StartTime, EndTime;
    std::string notice;  // its name, if it is one (net/seen_replies.h)
  };

  ManaShopPackInfo() = default;
  explicit ManaShopPackInfo(const Json& packs);

  const std::vector<Info>& GetInfo() const { return list; }
  std::vector<Info> GetSortedInfo() const;  // as the shop shows them
  const Info& GetSingleInfo(ManaShopId id) const;

  // ---- packs that can be bought for the first time. The device remembers them until the player has been notified
  void CheckNotification(const Json& packs);  // adds them
  std::vector<Info> GetNotificationInfo() const;
  Info GetSingleNotificationInfo(ManaShopId id) const;
  void ClearNotification(ManaShopId id);
  void ForgetSoldOut();  // removes the products that the web store has sold

 private:
  std::vector<Info> list;
};

// The packs that come next: one of each kind at most.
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

// For sorting: whether the shop shows x before y.
struct InfoOrderComparer {
  bool operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const;
};
struct InfoOrderTimeIdComparer {
  bool operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const;
};

}  // namespace Manager
