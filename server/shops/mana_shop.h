// The mana-stone shop. No money changes hands: "game/standInPurchase" takes the place of the platform's store.
#pragma once

#include "data/shops/mana_shop.h"
#include "server/base/call.h"

namespace Server {

std::string InOneLine(std::string_view name);  // a product's name, without its line breaks

struct ProductOnSale {
  ManaShopId id{};
  std::string name;
  int price = 0;
  std::string contents;  // a line each
  std::string page;      // a page in HTML/manashop with more about the product; may be empty
  MemberList<&ProductOnSale::id, &ProductOnSale::name, &ProductOnSale::price, &ProductOnSale::contents,
             &ProductOnSale::page>
      members;
};
std::vector<ProductOnSale> ProductsOnSale(const Call& call);  // the products that the player may still buy

struct Purchase {
  ManaShopId product{};
  DateTime time;
  std::string name;
  int price = 0, paid = 0, free = 0;
  bool isFromMaker = false;
  MemberList<&Purchase::product, &Purchase::time, &Purchase::name, &Purchase::price, &Purchase::paid, &Purchase::free,
             &Purchase::isFromMaker>
      members;
};
std::vector<Purchase> PurchasesFromMaker(const Call& call);  // the oldest first

// Refuses products that aren't on sale, are sold out or cost more than the month's allowance.
enum class Store { Game, Maker };
const Purchase& SellProduct(Call& call, ManaShopId id, Store store);

void SetPurchaseBirthdate(Call& call, const std::string& date);  // "1990-4-7"; the first stays. Replies "credit"

bool HasRunOut(const Call& call, ManaShopId id);  // whether the pass has run out; false for other products
// The combined effect of the event passes that run at this moment; None without one.
ManaShopProductType EventPassOf(const Call& call, DateTime when);

// The fewest seconds for each TP of automatic training that a running pass grants.
std::optional<int> PassSecondsPerTp(const Call& call);

}  // namespace Server
