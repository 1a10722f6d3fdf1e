#include "data/shops/mana_shop.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/player/player_main_info.h"
#include "net/api_manager.h"
#include "net/profile_api.h"
#include "util/storage/settings.h"

namespace Manager {

// ---- products

bool ManaShopTable::IsBirthdaySet() { return Store().main_info->purchase_birthdate; }

void ManaShopTable::SetUserBirthday(int year, int month, int day, Callback<> callback) {
  ApiManager::Instance()->Post(ProfileUpdateApi(year, month, day), std::move(callback));
}

// ---- packs

std::vector<ManaShopPackInfo::Info> ManaShopPackInfo::GetSortedInfo() const {
  std::vector<Info> packs = list;
  std::ranges::stable_sort(packs, InfoOrderTimeIdComparer());
  return packs;
}

constexpr std::string_view toAnnounce = "packs_to_announce";  // a setting with the new packs, in the server's form

static Json PacksToAnnounce() { return Util::LoadJson(toAnnounce, "[]").value_or(Json::ItemList()); }

void ManaShopPackInfo::CheckNotification(const Json& packs) {
  for (const Json& pack : packs.Items()) {
    // Removes the former entry, because a pack that is announced again has another name.
    ClearNotification(ManaShopId(pack.Int("shop_pack_id")));
    Util::SaveJson(toAnnounce, PacksToAnnounce().Add(pack).Write());
  }
}

std::vector<ManaShopPackInfo::Info> ManaShopPackInfo::GetNotificationInfo() const {
  return ManaShopPackInfo(PacksToAnnounce()).list;
}

ManaShopPackInfo::Info ManaShopPackInfo::GetSingleNotificationInfo(ManaShopId id) const {
  return FirstWith(GetNotificationInfo(), &Info::Id, id);
}

void ManaShopPackInfo::ClearNotification(ManaShopId id) {
  const Json all = PacksToAnnounce();
  Json others = Json::ItemList();
  for (const Json& pack : all.Items())
    if (ManaShopId(pack.Int("shop_pack_id")) != id) others.Add(pack);
  Util::SaveJson(toAnnounce, others.Write());
}

void ManaShopPackInfo::ForgetSoldOut() {
  for (const Info& pack : GetNotificationInfo())
    if (GetSingleInfo(pack.Id).Id != pack.Id) ClearNotification(pack.Id);
}

// ---- orders

bool InfoOrderTimeIdComparer::operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const {
  const auto key = [&products = *Store().mana_shop_table](const ManaShopPackInfo::Info& pack) {
    return std::tuple(-products.GetSingleInfo(pack.Id).order, pack.EndTime, pack.Id);
  };
  return key(x) < key(y);
}

}  // namespace Manager
