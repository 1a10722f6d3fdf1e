// FileAssetList: the list of every file on the content network, with the files that this device has to fetch and those
// that will change at a set time.
#pragma once

#include <atomic>
#include <unordered_map>

#include "core/formats/asset_list.h"

namespace Dedo::Z8 {

class FileAssetList {
 public:
  using Info = AssetInfo;

  // Compares the entries with the files in cachePath, which have the version actualVer. Runs on any thread; checkCount
  // reports how many entries are done. A single invalid entry makes the whole list an error.
  static OrError<FileAssetList> Check(const std::vector<Info>& files, int actualVer, DateTime now,
                                      const std::string& cachePath, std::atomic<size_t>& checkCount);

  int maxVer = 0;  // the version that the device has once all files are fetched
  DateTime checkedDate;
  OrderedMap<std::string, Info> downloadFiles;  // the files that have to be fetched, by name

  void AddDownloadFile(Info info);                  // does nothing if the name is listed already
  float downloadSize() const;                       // in megabytes
  float SizeOf(const std::string& filename) const;  // in megabytes; 0 for a file that isn't listed

  // Returns the newest version of the file whose time has come, or null if the device doesn't need it: because it has
  // fetched it already (fetchedVer), or because the file without a date is as new.
  const Info* FindDue(std::string_view fileName, int fetchedVer, DateTime now) const;
  // Adds the versions whose time has come to downloadFiles. fetched: the dated versions that the device has already.
  void AddDueFiles(const std::vector<Info>& fetched, DateTime now, const std::string& cachePath);
  DateTime NextReservationDate() const;  // the first date after the check, or DateTime::Max

  // The name under which the content network holds a version that becomes valid at a set time.
  static std::string MakeReservationName(std::string_view filename, std::optional<DateTime> date);

 private:
  struct Reserved {
    std::vector<Info> versions;
    int plainVer = 0;  // the version of the file without a date
  };
  OrderedMap<std::string, Reserved> waitReservationFiles;
  std::unordered_map<std::string, float> sizes;
};

}  // namespace Dedo::Z8
