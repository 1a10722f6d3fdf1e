/*
 * Reads the mana shop's packs and the conditions for the next ones, and remembers on this device
 * which packs are still to be announced. The announcements are not held in an object: they are one
 * JSON list in a setting, with packs stored as they arrived, so PacksIn can read a reply and the
 * setting alike. Each change loads that list and stores it again. ForgetSoldOut compares the
 * setting with this object's list, so the object must hold the current packs when it is called.
 */
#include "data/shops/mana_shop.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "net/api_manager.h"
#include "net/profile_api.h"
#include "util/debug.h"
#include "util/storage/settings.h"

namespace Manager {

// ---- products

bool ManaShopTable::IsBirthdaySet() { return Store().main_info->purchase_birthdate; }

// Only sends the date: nothing here changes the purchase_birthdate that IsBirthdaySet reads.
void ManaShopTable::SetUserBirthday(int year, int month, int day, Callback<> callback) {
  ApiManager::Instance()->Post(ProfileUpdateApi(year, month, day), std::move(callback));
}

// ---- packs

static std::vector<ManaShopPackInfo::Info> PacksIn(const Json& packs) {
  std::vector<ManaShopPackInfo::Info> list;
  // Both dates are required: one that cannot be parsed throws JsonError, and then no list is
  // returned at all.
  for (const Json& pack : packs.Items())
    list.push_back({.Id = ManaShopId(pack.Int("shop_pack_id")),
                    .Limit = pack.Int("limit"),
                    .IsRankUpType = pack.Int("rankup") == 1,
                    .StartTime = Reply::ToDate(pack["start_time"]),
                    .EndTime = Reply::ToDate(pack["end_time"]),
                    .notice = pack.String("notice", "")});
  return list;
}

ManaShopPackInfo::ManaShopPackInfo(const Json& packs) : list(PacksIn(packs)) {}

const ManaShopPackInfo::Info& ManaShopPackInfo::GetSingleInfo(ManaShopId id) const {
  return FirstWith(list, &Info::Id, id);
}

// Gives one entry or none. Info must begin with the pack's id, followed by the number that the
// condition names. A missing kind is logged and is no error.
template <class Info>
static std::vector<Info> NextIn(const Json& next, std::string_view kind, std::string_view condition) {
  if (next.Has(kind)) return {{ManaShopId(next[kind].Int("shop_pack_id")), next[kind].Int(condition)}};
  Debug::LogFormat("data is null {}", next.Write());
  return {};
}

NextPackInfo::NextPackInfo(const Json& shop) {
  if (!shop.Has("next_packs")) return;
  rankUpInfos = NextIn<RankUpInfo>(shop["next_packs"], "rankup", "rank");
  archiveInfos = NextIn<ArchiveInfo>(shop["next_packs"], "archive", "remaining_login_day");
}

const NextPackInfo::RankUpInfo& NextPackInfo::GetSingleRankUpInfo(ManaShopId id) const {
  return FirstWith(rankUpInfos, &RankUpInfo::Id, id);
}

const NextPackInfo::ArchiveInfo& NextPackInfo::GetSingleArchiveInfo(ManaShopId id) const {
  return FirstWith(archiveInfos, &ArchiveInfo::Id, id);
}

std::vector<ManaShopPackInfo::Info> ManaShopPackInfo::GetSortedInfo() const {
  // Sorts a copy, so list itself keeps the order of the reply.
  std::vector<Info> packs = list;
  std::ranges::stable_sort(packs, InfoOrderTimeIdComparer());
  return packs;
}

constexpr std::string_view toAnnounce = "packs_to_announce";  // a setting with the new packs, in the server's form

// If the stored text cannot be read, an empty list takes its place, so callers can go through the
// items without a check.
static Json PacksToAnnounce() { return Util::LoadJson(toAnnounce, "[]").value_or(Json::ItemList()); }

void ManaShopPackInfo::CheckNotification(const Json& packs) {
  for (const Json& pack : packs.Items()) {
    // Removes the former entry, because a pack that is announced again has another name.
    ClearNotification(ManaShopId(pack.Int("shop_pack_id")));
    // Loads the setting anew for each pack, because ClearNotification has just rewritten it. A
    // pack that is announced again thus moves to the end.
    Util::SaveJson(toAnnounce, PacksToAnnounce().Add(pack).Write());
  }
}

std::vector<ManaShopPackInfo::Info> ManaShopPackInfo::GetNotificationInfo() const {
  return ManaShopPackInfo(PacksToAnnounce()).list;
}

// Must return a copy: the vector from GetNotificationInfo is gone once this statement ends, and a
// reference into it would dangle.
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
  // Relies on GetSingleInfo giving an Info with another id when the pack is not in list. The loop
  // goes over a copy, so ClearNotification can rewrite the setting meanwhile.
  for (const Info& pack : GetNotificationInfo())
    if (GetSingleInfo(pack.Id).Id != pack.Id) ClearNotification(pack.Id);
}

// ---- the order

bool InfoOrderTimeIdComparer::operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const {
  // The order is negated so that higher numbers come first: 5 and 3 become -5 and -3, and 5 leads.
  // Among equal orders the pack that ends sooner comes first, then the one with the lower id.
  const auto key = [&products = *Store().mana_shop_table](const ManaShopPackInfo::Info& pack) {
    return std::tuple(-products.GetSingleInfo(pack.Id).order, pack.EndTime, pack.Id);
  };
  return key(x) < key(y);
}

}  // namespace Manager
