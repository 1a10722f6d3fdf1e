// The mana-stone shop. No money changes hands: "game/standInPurchase" takes the place of the platform's store.
#pragma once

#include "data/shops/mana_shop_tables.h"
#include "server/base/call.h"

namespace Server {

std::string InOneLine(std::string_view name);  // a product's name, without its line breaks

struct ProductOnSale {
  ManaShopId id{};
  std::string name;
  int price = 0;
  std::string contents;  // what the player gets: one or more lines for each part
  std::string page;      // a page in HTML/manashop with more about the product; may be empty
  MemberList<&ProductOnSale::id, &ProductOnSale::name, &ProductOnSale::price, &ProductOnSale::contents,
             &ProductOnSale::page>
      members;
};
// What a product brings, as the maker's store tells it. Refuses what that can't sell.
std::string ContentsOf(const Call& call, const Manager::ManaShopTable::Info& product);
std::vector<ProductOnSale> ProductsOnSale(const Call& call);  // the products that the player may still buy

struct Purchase {
  ManaShopId product{};
  DateTime time;
  std::string name;
  int price = 0, paid = 0, free = 0;  // in yen; paid and free mana stones
  bool isFromMaker = false;           // bought in the maker's web store
  MemberList<&Purchase::product, &Purchase::time, &Purchase::name, &Purchase::price, &Purchase::paid, &Purchase::free,
             &Purchase::isFromMaker>
      members;
};
std::vector<Purchase> PurchasesFromMaker(const Call& call);  // the oldest first

// Where the player buys: in the game, or in the maker's web store (server/boot/maker_id.h). SellProduct refuses
// products that aren't on sale, are sold out, or cost more than a minor may still spend this month.
enum class Store { Game, Maker };
const Purchase& SellProduct(Call& call, ManaShopId id, Store store);

// `date` is like "1990-4-7". Only the first one counts. Replies "credit".
void SetPurchaseBirthdate(Call& call, const std::string& date);

bool HasRunOut(const Call& call, ManaShopId id);  // whether the player's pass has run out; false for other products
// The combined effect of the player's event passes that are valid at `when`; None without one.
ManaShopProductType EventPassOf(const Call& call, DateTime when);

// The seconds that automatic training takes for each TP with the player's best valid pass; nothing without such a pass.
std::optional<int> PassSecondsPerTp(const Call& call);

}  // namespace Server
