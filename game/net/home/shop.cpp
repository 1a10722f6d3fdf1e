/*
 * Stores the products, packs, passes and credit of the shops. Several steps read the same
 * "mana_shop" member through ManaShopIn. The product table is edited in place by two of them,
 * first for the items and later for the credit.
 */
#include "data/shops/archive_shop.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "data/shops/passes.h"
#include "net/home/steps.h"

namespace Manager {

// Gives a reference into the reply, valid only while the reply is being stored.
static const Json& ManaShopIn(const HomeReply& home) { return home.user["mana_shop"]; }

static const HomeSteps shopSteps{
    {HomeStep::ManaProducts,
     [](const HomeReply& home) { home.store.mana_shop_table.Edit().SetManaInfo(ManaShopIn(home)["items"]); }},
    {HomeStep::Packs,
     [](const HomeReply& home) {
       // Without packs in the reply, the former pack record stays, and PackNotices then works on
       // that one.
       if (!ManaShopIn(home).Has("packs")) return;
       home.store.ManaShopPackInfo = ManaShopPackInfo(ManaShopIn(home)["packs"]);
       // Has to follow the assignment, because it works on the packs that have just arrived.
       home.store.ManaShopPackInfo->ForgetSoldOut();
     }},
    {HomeStep::PackNotices,
     [](const HomeReply& home) {
       // Packs runs before this step, so the notices are checked against the packs of the same
       // reply if it had some.
       constexpr std::string_view member = "first_time_purchasable_packs";
       if (home.user.Has(member)) home.store.ManaShopPackInfo->CheckNotification(home.user[member]);
     }},
    {HomeStep::NextPacks, [](const HomeReply& home) { home.store.NextPackInfo = NextPackInfo(ManaShopIn(home)); }},
    {HomeStep::PurchaseCredit,
     [](const HomeReply& home) { home.store.mana_shop_table.Edit().UpdateCredit(ManaShopIn(home)); }},
    {HomeStep::ItemShop, [](const HomeReply& home) { home.store.item_shop_info = ItemShopInfo(home.user); }},
    {HomeStep::ArchiveShop,
     [](const HomeReply& home) { home.store.user_archive_shop_info = ArchiveShopInfo(home.user); }},
    {HomeStep::Passes, [](const HomeReply& home) { home.store.valid_passes_info = ValidPassesInfo(ManaShopIn(home)); }},
    {HomeStep::PassPresents,
     [](const HomeReply& home) { home.store.pass_presents_info = PassPresentsInfo(home.reply); }},
};

}  // namespace Manager
