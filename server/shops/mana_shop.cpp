/*
 * Keeps a player's record of purchases, passes and opened packs, and works out from it what may
 * still be bought and until when. Purchases go through SellProduct, whether from the game's
 * endpoint or the web store: it makes its checks, then adds to the history, grants the goods and
 * starts a pass if the product is one. Purchase limits and the monthly allowance are counted anew
 * from the history, not stored. Hooks open packs and send the daily gifts of passes, and ReplyShop
 * turns the state into the lists that the client shows.
 */
#include "server/shops/mana_shop.h"

#include "core/text.h"
#include "data/events/event_tables.h"
#include "data/items/shouguo_table.h"
#include "data/shops/event_passes.h"
#include "data/shops/mana_shop_tables.h"
#include "home/shop/shop_rules.h"
#include "server/boot/maker_id.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {
namespace {

using Product = ManaShopTable::Info;
using Pack = ManaShopPackTable::Info;
using Type = ManaShopProductType;

constexpr std::string_view lineBreak = "<br>";  // in names: the shop's rows are narrow

// Entries of the history must stay, even old ones: PurchasesLeft counts them for limits that hold
// for good. Passes that have ended stay in their map too, so each use has to compare the end with
// a time.
struct ManaShop {
  static constexpr auto savedAs = "mana_shop";
  struct Pass {
    // A copy of the gifts is kept, so a later change of the reward table doesn't alter what was
    // bought. The first entry is the one that gives today's gifts.
    struct Days {  // for which it was bought at once
      DateTime end;
      RewardGroupId group{};          // each day's gifts, by which clients know them
      std::vector<RewardInfo> gifts;  // what it gave then
      MemberList<&Days::end, &Days::group, &Days::gifts> members;
    };
    DateTime start, end, lastGift;  // lastGift: the game day on which it was sent
    std::vector<Days> days;         // in their order
    MemberList<&Pass::start, &Pass::end, &Pass::lastGift, &Pass::days> members;
  };
  DateTime birthdate;
  std::vector<Purchase> history;  // the oldest first
  std::map<ManaShopId, Pass> passes;
  std::map<ManaShopId, DateTime> openedPacks;
  // Counted up by the NewDay hook and compared with the Interval of archive packs.
  int loginDays = 0;
  MemberList<&ManaShop::birthdate, &ManaShop::history, &ManaShop::passes, &ManaShop::openedPacks, &ManaShop::loginDays>
      members;
};

const Product& ProductOf(const Call& call, ManaShopId id) { return call.Master<ManaShopTable>().GetSingleInfo(id); }
bool IsPack(const Product& product) {
  return product.productType == Type::RankUpPack || product.productType == Type::ArchivePack;
}

bool IsEventPass(const Product& product) { return product.limitTimeType == ManaShopLimitTimeType::Event; }
bool IsPass(const Product& product) { return product.pass_days > 0 || IsEventPass(product); }
Shop::PassEvent RunningPassEvent(const Call& call) { return Shop::PassEvent::At(call.now, call.Master<EventTable>()); }

// ---- limits

constexpr int noLimit = -1;

// Yen that the player may still spend in this calendar month.
int Credit(const Call& call) {
  const ManaShop& shop = call.State<ManaShop>();
  // Dates become numbers like 20100407, whose difference divided by 10000 gives full years. Born
  // on 2010-04-07, a player is 15 on 2026-04-06 (159999 / 10000) and 16 a day later (160000 /
  // 10000).
  const auto dayNumber = [](DateTime date) { return date.Year() * 10000 + date.Month() * 100 + date.Day(); };
  const int age = (dayNumber(call.now) - dayNumber(shop.birthdate)) / 10000;
  if (age >= 18) return noLimit;
  int left = age < 16 ? 5000 : 20000;
  for (const Purchase& purchase : shop.history)
    if (purchase.time >= Shop::MonthStart(call.now)) left -= purchase.price;
  // Not below 0, so that a used-up allowance can't be taken for noLimit, which is -1.
  return std::max(left, 0);
}

bool HoldsPass(const Call& call, ManaShopId id) {
  const auto& passes = call.State<ManaShop>().passes;
  return passes.contains(id) && call.now < passes.at(id).end;
}

// Gives 0 when nothing is left and noLimit, a negative number, when there is no limit. Callers
// must therefore compare with 0 for equality: a test for more than 0 would hide the unlimited
// products.
int PurchasesLeft(const Call& call, const Product& product) {
  if (IsEventPass(product)) return HoldsPass(call, product.id) ? 0 : 1;  // a second would add nothing
  if (product.purchase_limit == 0) return noLimit;
  const bool isMonthly = product.limitTimeType == ManaShopLimitTimeType::Monthly;
  // Only a monthly limit starts afresh with the month. For the others Min lets the whole history
  // count.
  const DateTime since = isMonthly ? Shop::MonthStart(call.now) : DateTime::Min;
  const auto bought = std::ranges::count_if(call.State<ManaShop>().history, [&](const Purchase& purchase) {
    return purchase.product == product.id && purchase.time >= since;
  });
  return std::max(0, product.purchase_limit - int(bought));
}

struct Period {
  DateTime start, end;  // an end of Min: none
};

// Nothing for a pack that hasn't been opened, or an event pass between events.
std::optional<Period> PeriodOf(const Call& call, const Product& product) {
  // The period of a pack is the player's own, from the moment when it was opened: with a
  // SalesPeriod of 90, one opened at 10:00 ends at 11:30. The dates in its product row aren't
  // used.
  if (IsPack(product)) {
    const auto& opened = call.State<ManaShop>().openedPacks;
    if (!opened.contains(product.id)) return std::nullopt;
    const int minutes = call.Master<ManaShopPackTable>().GetSingleInfo(product.id).SalesPeriod;
    return Period{opened.at(product.id), opened.at(product.id) + TimeSpan::FromMinutes(minutes)};
  }
  if (IsEventPass(product) && RunningPassEvent(call).end == DateTime::Min) return std::nullopt;
  if (product.limitTimeType != ManaShopLimitTimeType::NewUser) return Period{product.start_date, product.end_date};
  return Period{product.start_date, Shop::NewUserEnd(call.State<Profile>().play_start_day, product.end_date)};
}

// The start belongs to the period and the end doesn't. An end of Min has to be tested apart, since
// no time is before it.
bool IsInPeriod(const Call& call, const Product& product) {
  const std::optional<Period> period = PeriodOf(call, product);
  return period && period->start <= call.now && (period->end == DateTime::Min || call.now < period->end);
}

// The game's shop shows an event pass until its event ends, but stops selling it earlier.
bool IsForSale(const Call& call, const Product& product) {
  return IsInPeriod(call, product) && (!IsEventPass(product) || RunningPassEvent(call).IsOnSale(call.now));
}

// ---- replies

Json Offer(const Call& call, const Product& product) {
  // Needs a product that has a period, or value() throws. ReplyShop checks that with IsInPeriod,
  // and OpenPack notes the opening time before it calls this.
  const Period period = PeriodOf(call, product).value();
  Json offer = Json::Object({{IsPack(product) ? "shop_pack_id" : "shop_item_id", product.id},
                             {"limit", PurchasesLeft(call, product)},
                             {"start_time", ToJson(period.start)},
                             {"end_time", ToJson(period.end)}});
  if (IsPack(product)) offer.Set("rankup", product.productType == Type::RankUpPack ? 1 : 0);
  return offer;
}

// Returns copies in a list of its own, so callers can open packs while they go through it.
std::vector<Pack> UnopenedPacks(const Call& call, Type type) {
  std::vector<Pack> packs = call.Master<ManaShopPackTable>().GetInfo();
  std::erase_if(packs, [&](const Pack& pack) {
    return ProductOf(call, pack.Id).productType != type || call.State<ManaShop>().openedPacks.contains(pack.Id);
  });
  return packs;
}

// Names at most one pack of each type, the first in the table's order that fits: a rank-up pack
// above the player's rank, and an archive pack whose rank is reached already.
Json NextPacks(const Call& call) {
  Json next = Json::Object();
  const int rank = call.State<Params>().rank;
  for (const Pack& pack : UnopenedPacks(call, Type::RankUpPack))
    if (pack.Rank > rank && !next.Has("rankup"))
      next.Set("rankup", Json::Object({{"shop_pack_id", pack.Id}, {"rank", pack.Rank}}));
  for (const Pack& pack : UnopenedPacks(call, Type::ArchivePack)) {
    // With an Interval of 7, 5 login days leave 2. After 9 it would be -2, but a pack that is due
    // and not opened yet shows 1.
    const int days = std::max(1, pack.Interval - call.State<ManaShop>().loginDays);
    if (pack.Rank <= rank && !next.Has("archive"))
      next.Set("archive", Json::Object({{"shop_pack_id", pack.Id}, {"remaining_login_day", days}}));
  }
  return next;
}

void ReplyShop(Call& call, const std::string& path) {
  // The lists are set up empty first, so that the client gets each of them even if nothing is
  // added below.
  for (const char* list : {"/items", "/packs", "/valid_passes"}) call.Reply(path + list, Json::ItemList());
  for (const Product& product : call.Master<ManaShopTable>().GetInfoByCSV())
    if (IsInPeriod(call, product) && PurchasesLeft(call, product) != 0)
      call.ReplyAdd(path + (IsPack(product) ? "/packs" : "/items"), Offer(call, product));
  for (const auto& [id, pass] : call.State<ManaShop>().passes)
    if (call.now < pass.end)
      call.ReplyAdd(path + "/valid_passes",
                    Json::Object({{"shop_item_id", id}, {"expiration_date", ToJson(pass.end)}}));
  call.Reply(path + "/credit", Credit(call));
  call.Reply(path + "/next_packs", NextPacks(call));
}

const Hook home(When::Home, [](Call& call) { ReplyShop(call, "user/mana_shop"); });
const Endpoint info("game/manaShopInfo", By::Player, [](Call& call) { ReplyShop(call, "mana_shop"); });

const Endpoint history("game/manaBuyHistory", By::Player, [](Call& call) {
  call.Reply("history", Json::ItemList());
  for (const Purchase& purchase : call.State<ManaShop>().history | std::views::reverse)
    call.ReplyAdd("history", Json::Object({{"purchase_time", ToJson(purchase.time)},
                                           {"product_name", purchase.name},
                                           {"charge_mana", purchase.paid},
                                           {"free_mana", purchase.free},
                                           {"from_dedo_id_flag", purchase.isFromMaker}}));
});

// ---- passes

void AddDays(const Call& call, const Product& product, ManaShop::Pass& pass) {
  const RewardGroupId group = product.daily_reward_group_id;
  // The end is taken from the pass, so a purchase has to set the new pass.end before it calls
  // this.
  pass.days.push_back({pass.end, group, RewardsOf(call, group)});
}

// Drops the purchases whose days are over, which moves the next one, with its own gifts, to the
// front.
void RenewDays(const Call& call, const Product& product, ManaShop::Pass& pass) {
  std::erase_if(pass.days, [&](const auto& days) { return days.end <= call.now; });
  if (pass.days.empty() && call.now < pass.end) AddDays(call, product, pass);  // earlier builds don't save them
}

// Sends today's gifts to the present box. Returns the days to which they belong; null if there are none, or no more.
const ManaShop::Pass::Days* SendDailyGifts(Call& call, const Product& product, ManaShop::Pass& pass) {
  RenewDays(call, product, pass);
  if (pass.days.empty() || pass.days.front().gifts.empty()) return nullptr;
  // Notes today and compares the day noted before in one step, so a second call on the same game
  // day sends nothing. Passes without gifts have returned above and leave lastGift as it was.
  if (std::exchange(pass.lastGift, DayOf(call.now)) == DayOf(call.now)) return nullptr;
  // If the name has no line break, find gives npos and substr keeps the whole name.
  const std::string title = product.name.substr(0, product.name.find(lineBreak));  // what it gives follows
  for (const RewardInfo& gift : pass.days.front().gifts) SendPresent(call, gift, title + "の毎日の特典です");
  return &pass.days.front();
}

// A pass that still runs is extended. Daily gifts count from today's; without them the rest of today comes on top.
void StartPass(Call& call, const Product& product) {
  ManaShop::Pass& pass = call.State<ManaShop>().passes[product.id];
  // Has to run while pass.end is still the old end: days that it adds for a running pass must stop
  // there, not at the end of the extension.
  RenewDays(call, product, pass);
  const bool hasGifts = product.daily_reward_group_id != RewardGroupId::none;
  // A pass of 30 days bought on 10 May ends as 9 June begins if it has gifts: 30 of them, from 10
  // May to 8 June. Without gifts it counts from 11 May and ends as 10 June begins.
  const DateTime firstDay = DayOf(call.now).AddDays(hasGifts ? 0 : 1);
  // An extension keeps the old start, and a pass that had run out gets a new one. This must come
  // before the end is overwritten, as it tests the old end.
  if (pass.end <= call.now) pass.start = call.now;
  pass.end =
      IsEventPass(product) ? RunningPassEvent(call).end : std::max(pass.end, firstDay).AddDays(product.pass_days);
  AddDays(call, product, pass);
  // When a pass is extended after today's gifts were sent, this gives null and the reply lists no
  // presents.
  if (const auto* today = SendDailyGifts(call, product, pass))
    for (const RewardInfo& gift : today->gifts)
      call.ReplyAdd("mana_shop/pass_presents", Json::Object({{"item", ToJson(gift)}}));
}

const Hook dailyGifts(When::BeforeHome, [](Call& call) {
  // Returns before lastGift is touched, so the gifts can still be sent later on the same day.
  if (!call.MayNotify()) return;
  for (auto& [id, pass] : call.State<ManaShop>().passes) {
    const Product& product = ProductOf(call, id);
    const auto* today = SendDailyGifts(call, product, pass);
    // The notice carries only the group's id, so it is left out if the table now gives something
    // else for that group than what was sent. The presents themselves have gone out by then.
    if (!today || call.Master<RewardGroupTable>().GetInfo(today->group).info != today->gifts) continue;
    call.Tell("login_bonus/limited_pass",
              Json::ItemList{Json::Object({{"mana_shop_name", product.name}, {"reward_group_id", today->group}})},
              {.isApart = true});
  }
});

// ---- packs

Json OpenPack(Call& call, const Pack& pack) {
  // Overwrites an earlier opening time, which is how reopenPacks starts the period anew. It must
  // precede Offer, which needs that time.
  call.State<ManaShop>().openedPacks[pack.Id] = call.now;
  return Offer(call, ProductOf(call, pack.Id));
}

const Hook rankPacks(When::RankUp, [](Call& call) {
  for (const Pack& pack : UnopenedPacks(call, Type::RankUpPack))
    if (pack.Rank == call.State<Params>().rank)
      call.Tell("rankup_packs", Json::ItemList{OpenPack(call, pack)}, {.isApart = true});
});

const Hook countDays(When::NewDay, [](Call& call) { ++call.State<ManaShop>().loginDays; });

// Their time begins to run when the player can be told.
const Hook archivePacks(When::BeforeHome, [](Call& call) {
  if (!call.MayNotify()) return;
  for (const Pack& pack : UnopenedPacks(call, Type::ArchivePack))
    if (pack.Rank <= call.State<Params>().rank && pack.Interval <= call.State<ManaShop>().loginDays)
      call.Notify("user/first_time_purchasable_packs", Json::ItemList{OpenPack(call, pack)});
});

// The time of a pack begins anew while the player hasn't seen its notice, unless they have bought it in the web store.
const Hook reopenPacks(When::LogIn, [](Call& call) {
  for (const char* place : {"rankup_packs", "user/first_time_purchasable_packs"})
    RenewNotices(call, place, [&](const Json& offer) -> Json {
      // Only the id is taken from the old notice. OpenPack makes a new offer with new times.
      const ManaShopId id{offer.Int("shop_pack_id")};
      if (PurchasesLeft(call, ProductOf(call, id)) == 0) return nullptr;
      return OpenPack(call, call.Master<ManaShopPackTable>().GetSingleInfo(id));
    });
});

// ---- buying

void Buy(Call& call) {
  const ManaShopId id = call.Body<ManaShopId>("shop_item_id");
  const Product& product = ProductOf(call, id);
  Require(call.Body<int>("price") == product.price, "the product has another price");
  // Comes before SellProduct, whose own check would just answer "sold out".
  if (PurchasesLeft(call, product) == 0) RequireNoStoreNews(call);  // the last one was sold there
  SellProduct(call, id, Store::Game);
  ReplyShop(call, "mana_shop");
  if (IsEventPass(product)) ReplyBonuses(call);
}

const Endpoint buy("game/standInPurchase", By::Player, Buy, Repeat::WhenLost, StoreNews::Waits);

}  // namespace

// The bonus of a pack stands in the pack table, that of other products in their own row.
static RewardGroupId BonusOf(const Call& call, const Product& product) {
  return IsPack(product) ? call.Master<ManaShopPackTable>().GetSingleInfo(product.id).RewardGroupId
                         : product.bonus_reward_group_id;
}

// Paid stones come first, then free ones, then the bonus; amounts of 0 get no line. Titles are
// named without a count, and a reward that is neither title nor item is refused.
std::string ContentsOf(const Call& call, const Product& product) {
  std::vector<std::string> contents;
  if (product.charge > 0) contents.push_back(fmt::format("有償マナ石{}個", product.charge));
  if (product.free > 0) contents.push_back(fmt::format("無償マナ石{}個", product.free));
  for (const RewardInfo& bonus : RewardsOf(call, BonusOf(call, product))) {
    if (bonus.type == RewardType::title) {
      const auto& title = call.Master<ShouguoTable>(ShougouId(bonus.id));
      contents.push_back(fmt::format("称号「{}」：\nプロフィールで設定できます", title.name));
      continue;
    }
    Require(
        bonus.type == RewardType::item,
        fmt::format("{} has something else than items and titles, which the shop can't sell", InOneLine(product.name)));
    const auto& item = call.Master<ItemTable>(ItemID(bonus.id));
    contents.push_back(fmt::format("{}{}個：\n{}", item.name, bonus.count, item.effect_description));
  }
  return fmt::format("{}", fmt::join(contents, "\n"));
}

std::string InOneLine(std::string_view name) { return Strings::Replace(name, lineBreak, " "); }

// Stricter than the game's own list: it leaves out an event pass whose sale is over although its
// event still runs. The allowance isn't looked at here, only in SellProduct.
std::vector<ProductOnSale> ProductsOnSale(const Call& call) {
  std::vector<ProductOnSale> products;
  for (const Product& product : call.Master<ManaShopTable>().GetInfoByCSV())
    if (IsForSale(call, product) && PurchasesLeft(call, product) != 0)
      products.push_back(
          {product.id, InOneLine(product.name), product.price, ContentsOf(call, product), product.html_name});
  return products;
}

std::vector<Purchase> PurchasesFromMaker(const Call& call) {
  std::vector<Purchase> purchases = call.State<ManaShop>().history;
  std::erase_if(purchases, [](const Purchase& purchase) { return !purchase.isFromMaker; });
  return purchases;
}

// The checks come before the first change to the player's state. The returned reference points
// into the history and holds only until that vector is changed again.
const Purchase& SellProduct(Call& call, ManaShopId id, Store store) {
  const Product& product = ProductOf(call, id);
  // A row counts only if it bears the id that was asked for, and the zero id is never a product.
  Require(id != ManaShopId{} && product.id == id, "no such product");
  // Credit works out the age from the date of birth, so the allowance means nothing before it is
  // set.
  Require(call.State<Profile>().purchase_birthdate_set, "the date of birth comes first");
  Require(IsForSale(call, product), "the product is not on sale", SaleIsOver);
  Require(PurchasesLeft(call, product) != 0, "sold out");
  // noLimit needs its own test: as -1 it would be less than any price.
  Require(Credit(call) == noLimit || product.price <= Credit(call), "the month's allowance is used up",
          AllowanceIsUsedUp);

  BeginTurn(call);  // clears the last event's goods, and counts its training by its own pass: so before the new ones
  call.State<ManaShop>().history.push_back(
      {id, call.now, product.name, product.price, product.charge, product.free, store == Store::Maker});
  call.Grant(paidStones, product.charge);
  call.Grant(freeStones, product.free);
  call.Grant(BonusOf(call, product));
  if (IsPass(product)) StartPass(call, product);
  return call.State<ManaShop>().history.back();
}

void SetPurchaseBirthdate(Call& call, const std::string& date) {
  const std::optional<DateTime> birthdate = DateTime::Parse(date);
  Require(birthdate && *birthdate < call.now, "that is no date of birth", WrongInput);
  // The flag is in Profile and the date in ManaShop. A later call leaves both as they are and
  // still replies the credit that follows from the first date.
  if (!std::exchange(call.State<Profile>().purchase_birthdate_set, true)) call.State<ManaShop>().birthdate = *birthdate;
  call.Reply("credit", Credit(call));
}

// Also true for a pass that the player has never bought, as HoldsPass is false for it.
bool HasRunOut(const Call& call, ManaShopId id) { return IsPass(ProductOf(call, id)) && !HoldsPass(call, id); }

// `when` may lie in the past, since ended passes are kept. Of a pass bought again after a gap only
// the latest run is known, because StartPass replaces its start.
ManaShopProductType EventPassOf(const Call& call, DateTime when) {
  std::vector<Type> products;
  for (const auto& [id, pass] : call.State<ManaShop>().passes)
    if (pass.start <= when && when < pass.end) products.push_back(ProductOf(call, id).productType);
  return EventPassAmong(products);
}

// Fewer seconds are better: with passes of 40 and 30 it gives 30. A product with 0 seconds has no
// such effect and is passed over, or it would always win.
std::optional<int> PassSecondsPerTp(const Call& call) {
  std::optional<int> fewest;
  for (const auto& [id, pass] : call.State<ManaShop>().passes)
    if (const int seconds = ProductOf(call, id).autoTrainingTimePerTp; call.now < pass.end && seconds > 0)
      fewest = std::min(seconds, fewest.value_or(seconds));
  return fewest;
}

}  // namespace Server
