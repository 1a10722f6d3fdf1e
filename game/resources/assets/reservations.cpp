/*
 * Keeps two small files on the device: the list of dated file versions that were fetched, and the
 * date of the next one. Nothing is held in memory: a query reads its file anew, and a change to
 * the list reads it, alters it and writes it back whole. A missing or damaged file reads as an
 * empty list or a default date.
 */
#include "resources/assets/reservations.h"

#include "resources/resource_manager.h"

namespace Manager::Reservations {

constexpr std::string_view fetchedFile = "reservation_downloaded.z8dedo";

namespace {

struct StoredDate {
  DateTime date;
  static constexpr auto places = std::tuple(&StoredDate::date);
};

// Returns the file's content, or an empty value if it is missing or damaged.
template <class T>
T ReadKept(std::string_view filename, OrError<T> (*read)(std::string_view)) {
  const std::optional<Bytes> file = ResourceManager::GetBytesDirect(filename, false);
  if (!file) return T();
  OrError<T> value = read(*file);
  if (!value) Debug::LogErrorFormat("{}: {}", filename, value.error());
  return value ? std::move(*value) : T();
}

}  // namespace

std::vector<AssetInfo> Fetched() { return ReadKept(fetchedFile, &ReadAssetList); }

int FetchedVersion(std::string_view filename) {
  // The list may still name a file that is gone from the device, so the file itself is checked
  // first.
  if (!ResourceManager::CheckFile(filename)) return 0;
  const std::vector<AssetInfo> fetched = Fetched();
  const auto info = std::ranges::find(fetched, filename, &AssetInfo::filename);
  return info == fetched.end() ? 0 : info->ver;
}

void NoteFetched(std::string_view filename, const std::optional<AssetInfo>& version) {
  std::vector<AssetInfo> fetched = Fetched();
  // Removing the former entry first keeps one entry per name. Without a version, a name that
  // wasn't listed costs no write.
  const size_t former = std::erase_if(fetched, [&](const AssetInfo& info) { return info.filename == filename; });
  if (version) fetched.push_back(*version);
  if (version || former > 0) ResourceManager::Instance()->WriteAllBytes(fetchedFile, WriteAssetList(fetched));
}

DateTime NextDate() { return ReadKept(dateFile, &MessagePack::Unpack<StoredDate>).date; }

Bytes PackDate(DateTime date) { return MessagePack::Pack(StoredDate{date}); }

void SaveNextDate(DateTime date) { ResourceManager::Instance()->WriteAllBytes(dateFile, PackDate(date)); }

}  // namespace Manager::Reservations
