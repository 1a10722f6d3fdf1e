/*
 * Derives a dated proof from a device's secret id and a player's id, and keeps a sheet's banners
 * in a list that is searched by window type.
 */
#include "data/account/dedo_id_tables.h"

#include "core/crypto.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::dedoIdBannerTable> dedoIdSheet(249);

std::string LinkProof(const std::string& did, const std::string& uid, DateTime day) {
  // Only the date enters the text, not the time, so the proof stays the same all day for one
  // device and player.
  return ToHex(HmacSha256(did, fmt::format("account/link {} {}", uid, day.ToText("yyyy-MM-dd"))));
}

DedoIdBannerTable::DedoIdBannerTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    list.push_back({.WindowType = row[0],
                    .DisplayFlag = row[1],
                    .BannerName = row[2],
                    .NewsId = row[3].IfFilled(),
                    .Url = row[4]});
}

const DedoIdBannerTable::Info* DedoIdBannerTable::GetInfo(DedoIdWindowType windowType) const {
  return FindRow(list, &Info::WindowType, windowType);
}

}  // namespace Manager
