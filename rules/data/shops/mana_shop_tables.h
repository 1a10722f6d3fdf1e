// The mana-stone shop, where the player pays with real money: the tables of its products and packs.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;
class Sheet;
template <class... Args>
class Callback;

namespace Manager {

// For the event passes see event_passes.h.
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
  // These two are defined in game/, since only the client asks the player. The second sends the birthday to the server,
  // and calls back when it is saved.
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

// The order of the products: whether the shop shows x before y.
struct InfoOrderComparer {
  bool operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const;
};

}  // namespace Manager
