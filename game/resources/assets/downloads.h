// Downloads: the way from the content network to this device. It fetches single files on demand, and keeps the list of
// all files, from which chains of downloads bring the device up to date.
#pragma once

#include <list>
#include <map>
#include <set>

#include "engine/answer.h"
#include "resources/assets/file_asset_list.h"
#include "resources/assets/unpacker.h"

namespace Manager {

class ResourceManager;

enum class NetworkFolder { Files, Tables, Scripts };

struct NetworkFile {
  NetworkFolder folder;
  std::string name;
  bool save = true;        // whether to store the file on the device
  bool isPackage = false;  // an asset package: it arrives packed, and is always saved, unpacked
  auto operator<=>(const NetworkFile&) const = default;
};

class Downloads {
 public:
  explicit Downloads(ResourceManager& manager);

  struct Fetched {
    // The file, unpacked if it is a package; null if there is no such file, or it is damaged.
    std::shared_ptr<const Bytes> data;
    bool hasGivenUp = false;  // the player has given up, and returns to the title
  };
  // Fetches a file. Only a few are fetched at a time: first those that the player waits for, last those that nobody
  // needs any more. Requests for the same file share one download. A caller needs the file while `isNeeded` says so,
  // and at most until the awaiting task ends.
  using IsNeeded = std::function<bool()>;
  Task<Fetched> Get(NetworkFile file, IsNeeded isNeeded = [] { return true; });
  void AlsoNeed(const NetworkFile& file, IsNeeded isNeeded);  // joins a download that another caller has requested
  bool isLoadingScreenUp = false;                    // the player waits for all files requested while it is set
  float WorkFor(const std::string& filename) const;  // how long a download takes: 1 for a small file, more by its size
  float LeftForPlayer() const;                       // the work for what the player waits for and hasn't arrived yet

  // Returns whether a file that the network refused may be requested again. That is only so after a pause, since most
  // of these files don't exist.
  bool MayHaveCome(const std::string& filename) const;
  void AskAgain();  // requests refused files again when they are needed next

  // ---- the list of all files

  // Reads the list from the device, or downloads it if it isn't there or `isAnew` is set. Returns false if that failed;
  // the player has been told by then.
  Task<bool> PrepareList(bool isAnew);
  // Downloads the list, then calls back with the megabytes to fetch; doesn't call back on failure.
  Task<> RenewList(Callback<float> callback);
  const std::optional<Dedo::Z8::FileAssetList>& List() const { return _fileAssetList; }

  // ---- bringing the device up to date
  void StartDownloadResources();
  void TsuikaDoujiDownload();  // starts one more chain of downloads, in parallel
  size_t FilesToCome() const { return _fileAssetList ? _fileAssetList->downloadFiles.size() + underWayInChains : 0; }

 private:
  struct Order {  // an order for a file that hasn't come yet
    NetworkFile file;
    std::vector<IsNeeded> askers = {};
    int64_t frame = 0;       // in which it was last asked for
    bool isAwaited = false;  // the player waits for it
    bool isOnTheWay = false;
    float arrived = 0;  // the share of the file that has arrived
    Answer<Fetched> answer = {};
    int Urgency() const;
  };
  using Orders = std::list<Order>;
  void StartNext();
  Task<> Fulfil(Orders::iterator order);
  Task<Fetched> FetchOnce(Orders::iterator order);
  std::optional<AssetInfo> FindDue(const std::string& filename) const;
  Task<Fetched> Fetch(Orders::iterator order);
  Task<Fetched> Keep(NetworkFile file, std::shared_ptr<const Bytes> body);

  Task<std::string> ReadList();  // returns an error number, or nothing on success
  std::string RefuseList(std::string errNum, std::string_view reason);
  Task<bool> FetchList();
  void SkipFinished();
  void ChooseMasterData();

  Task<> Chain();
  Task<bool> BringUpToDate(AssetInfo file);
  void NoteFinished(const std::string& filename);

  ResourceManager& manager;
  Unpacker unpacker;
  Orders orders;                            // the oldest first
  std::map<std::string, double> refusedAt;  // the time at which the network last refused each file

  std::optional<Dedo::Z8::FileAssetList> _fileAssetList;  // only set once the list has been checked
  std::set<std::string> upToDate;                         // files that were fetched since the current list arrived
  int listsRead = 0;                                      // tells a download whether the list has changed meanwhile
  bool isListBusy = false;

  std::vector<Work> chains;
  size_t underWayInChains = 0;
  size_t finished = 0, wanted = 0;  // the number of files that are done, and of all files, since StartDownloadResources
};

}  // namespace Manager
