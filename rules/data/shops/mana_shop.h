// The mana-stone shop, where the player pays with real money: its products and packs, and the server's current offers.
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

// For the event passes see passes.h.
enum class ManaShopProductType : int32_t {
  Nomal,  // mana stones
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

// Replies complete this table with the current offers: store->mana_shop_table.Edit().SetManaInfo(items).
class ManaShopTable {
 public:
  struct Info {
    ManaShopId id{};
    int num = 0;  // the number of mana stones
    std::string name;
    int price = 0;                            // yen
    int charge = 0, free = 0;                 // how many of the stones count as paid, and how many as free
    int limit = 0;                            // how many the player can still buy; -1: no limit
    int acutal_buy_count = 0;                 // not used
    DateTime start_date, end_date;            // Min: no limit
    std::string apple_id, google_id, adjust;  // its ids at the app stores and at the advertising service; not used
    RewardGroupId bonus_reward_group_id{};
    int resource_id = 0;  // the number of its banner
    ManaShopProductType productType{};
    std::string html_name;
    ManaShopLimitTimeType limitTimeType{};
    // For passes: the seconds of automatic training for each training point (TP); -1: none.
    int autoTrainingTimePerTp = 0;
    int order = 0;  // its place in the shop; the highest comes first
    // For the server:
    int purchase_limit = 0;  // how many each player can buy, in all or each month; 0: no limit
    int pass_days = 0;       // the days for which a pass is valid
    RewardGroupId daily_reward_group_id{};

    bool IsReleased() const;  // now, between its start and its end
    bool has_limit_date() const { return end_date != DateTime::Min; }
  };

  ManaShopTable() = default;
  explicit ManaShopTable(const Sheet& sheet);

  // ---- all products, with the limit and period of their last offer
  const std::vector<Info>& GetInfoByCSV() const { return list; }
  const Info& GetSingleInfo(ManaShopId id) const;
  int GetGenteiPriceNo(int price) const;  // the rank of this price, from 1, among the prices of limited products

  // ---- the products on offer, in the order in which they are shown
  void SetManaInfo(const Json& items);
  const std::vector<Info>& GetInfo() const { return dummy_list; }
  const Info& GetSingleInfoByServer(ManaShopId id) const;
  bool HasManaInfoByProductType(ManaShopProductType type) const;

  // ---- the money that the player may still spend this month. The limit depends on their age
  void UpdateCredit(const Json& data);
  int GetRemainingMoney() const { return remaining_money; }
  static bool IsBirthdaySet();
  // Sends the player's birthday to the server, and calls back when it is saved.
  static void SetUserBirthday(int year, int month, int day, Callback<> callback);

 private:
  std::vector<Info> list, dummy_list;
  int remaining_money = 20000;
};

class ManaShopPackTable {
 public:
  struct Info {
    ManaShopId Id{};
    int Rank = 0;  // the player's rank at which it is offered
    // SalesPeriod: the minutes for which it is offered. Interval: the log-in days after which it is offered.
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

// Orders for sorting: whether the shop shows x before y.
struct InfoOrderComparer {
  bool operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const;
};
struct InfoOrderTimeIdComparer {
  bool operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const;
};

}  // namespace Manager
