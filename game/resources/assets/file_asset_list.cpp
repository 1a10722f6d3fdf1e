/*
 * Works out which files this device has to fetch. Check sorts the entries: undated ones newer than
 * the device go to downloadFiles, while dated ones are set aside by name, with the version of
 * their undated counterpart. FindDue later picks from those by the time it is given, and
 * AddDueFiles puts its picks into downloadFiles.
 */
#include "resources/assets/file_asset_list.h"

#include <fmt/core.h>

#include <numeric>

#include "core/files.h"
#include "resources/cache/cache_files.h"

namespace Dedo::Z8 {

OrError<FileAssetList> FileAssetList::Check(const std::vector<Info>& files, int actualVer, DateTime now,
                                            const std::string& cachePath, std::atomic<size_t>& checkCount) {
  FileAssetList list;
  list.maxVer = actualVer;
  list.checkedDate = now;
  const std::vector<std::string> kept = Files::List(cachePath);  // checking each file by itself takes ten times as long
  for (const Info& info : files) {
    if (!Manager::IsFileName(info.filename)) return std::unexpected(fmt::format("\"{}\" is no file", info.filename));
    list.maxVer = std::max(list.maxVer, info.ver);
    list.sizes[info.filename] = info.size;
    if (info.reservationDate) {
      list.waitReservationFiles[info.filename].versions.push_back(info);
    } else if (info.ver > actualVer) {
      // A Replace entry counts only if the device has the file, and with actualVer 0 it never
      // does. The binary search needs kept in ascending order.
      const bool isWanted =
          info.actionType != ActionType::Replace || (actualVer > 0 && std::ranges::binary_search(kept, info.filename));
      if (isWanted && !list.downloadFiles.Add(info.filename, info))
        return std::unexpected(fmt::format("{} is listed twice", info.filename));
    }
    ++checkCount;
  }
  if (list.waitReservationFiles.empty()) return list;
  // This takes a second pass because an undated entry may come before its dated versions in the
  // list.
  for (const Info& info : files)
    if (Reserved* reserved = info.reservationDate ? nullptr : list.waitReservationFiles.Find(info.filename))
      reserved->plainVer = std::max(reserved->plainVer, info.ver);
  return list;
}

void FileAssetList::AddDownloadFile(Info info) {
  const std::string name = info.filename;
  downloadFiles.Add(name, std::move(info));
}

float FileAssetList::downloadSize() const {
  return std::accumulate(downloadFiles.begin(), downloadFiles.end(), 0.0f, [](float sum, const auto& file) {
    return file.second.actionType == ActionType::Delete ? sum : sum + file.second.size;
  });
}

float FileAssetList::SizeOf(const std::string& filename) const {
  const auto size = sizes.find(filename);
  return size == sizes.end() ? 0 : size->second;
}

// ---- versions that become valid at a set time

const AssetInfo* FileAssetList::FindDue(std::string_view fileName, int fetchedVer, DateTime now) const {
  const Reserved* reserved = waitReservationFiles.Find(fileName);
  if (!reserved) return nullptr;
  const Info* newest = nullptr;
  // With fetchedVer 7, plainVer 5 and due versions 6, 8 and 9, it skips 6, takes 8, then replaces
  // it with 9. Of equal versions the first stays.
  for (const Info& info : reserved->versions)
    if (*info.reservationDate <= now && info.ver > std::max({fetchedVer, reserved->plainVer, newest ? newest->ver : 0}))
      newest = &info;
  return newest;
}

void FileAssetList::AddDueFiles(const std::vector<Info>& fetched, DateTime now, const std::string& cachePath) {
  for (const auto& [name, reserved] : waitReservationFiles) {
    const auto former = std::ranges::find(fetched, name, &Info::filename);
    const Info* due = FindDue(name, former == fetched.end() ? 0 : former->ver, now);
    if (!due || (due->actionType == ActionType::Replace && !Files::Exists(cachePath + name))) continue;
    // Assigning overwrites an undated entry of the same name, which Add would keep; FindDue has
    // made sure that this version is newer.
    downloadFiles[name] = *due;
  }
}

DateTime FileAssetList::NextReservationDate() const {
  DateTime next = DateTime::Max;
  // A date equal to checkedDate doesn't count, since FindDue treats it as due already.
  for (const auto& [name, reserved] : waitReservationFiles)
    for (const Info& info : reserved.versions)
      if (*info.reservationDate > checkedDate) next = std::min(next, *info.reservationDate);
  return next;
}

std::string FileAssetList::MakeReservationName(std::string_view filename, std::optional<DateTime> date) {
  constexpr std::string_view mark = "_velkreservation";
  std::string name(filename);
  if (!date || name.contains(mark)) return name;
  // Without a dot, rfind gives npos, the largest value, so min yields the end of the name.
  // "a.b.txt" gets the mark before ".txt", "a" behind it.
  const size_t dot = std::min(name.rfind('.'), name.size());
  return name.insert(dot, fmt::format("{}{}", mark, date->ToText("yyyyMMddHHmm")));
}

}  // namespace Dedo::Z8
