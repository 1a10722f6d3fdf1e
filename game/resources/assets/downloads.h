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
  bool save = true;
  bool isPackage = false;  // comes packed; is always saved, unpacked
  auto operator<=>(const NetworkFile&) const = default;
};

class Downloads {
 public:
  explicit Downloads(ResourceManager& manager);

  struct Fetched {
    std::shared_ptr<const Bytes> data;  // unpacked if it is a package; null: there is no such file, or it is damaged
    bool hasGivenUp = false;            // the player has given up; the title follows
  };
  // A few files come at a time: first those for which the player waits, last those that nobody needs any more. Who asks
  // for a file that another has asked for gets the same one. It is needed at most until the awaiting task ends.
  using IsNeeded = std::function<bool()>;
  Task<Fetched> Get(NetworkFile file, IsNeeded isNeeded = [] { return true; });
  void AlsoNeed(const NetworkFile& file, IsNeeded isNeeded);  // keeps another caller's order needed
  bool isLoadingScreenUp = false;                             // the player waits for what is asked for now
  float LeftForPlayer() const;  // the number of files that the player waits for, less the shares that have arrived

  // A file that the network refused isn't requested again at once: most of these don't exist. It may exist later.
  bool MayHaveCome(const std::string& filename) const;
  void AskAgain();  // requests refused files again when they are needed next

  // ---- the list of all files: from the device if it is there, or anew. False: there is none, and the player knows
  Task<bool> PrepareList(bool isAnew);
  Task<> RenewList(Callback<float> callback);  // not called when there is none
  const std::optional<Dedo::Z8::FileAssetList>& List() const { return _fileAssetList; }

  // ---- bringing the device up to date
  void StartDownloadResources();
  void TsuikaDoujiDownload();  // one more chain beside the first
  size_t FilesToCome() const { return _fileAssetList ? _fileAssetList->downloadFiles.size() + underWayInChains : 0; }

 private:
  struct Order {  // an order for a file that hasn't come yet
    NetworkFile file;
    std::vector<IsNeeded> askers = {};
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

  Task<std::string> ReadList();  // gives the number of an error, or nothing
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

  std::optional<Dedo::Z8::FileAssetList> _fileAssetList;  // a checked one, or none
  std::set<std::string> upToDate;                         // files that were fetched since that list came
  int listsRead = 0;
  bool isListBusy = false;

  std::vector<Work> chains;
  size_t underWayInChains = 0;
  size_t finished = 0, wanted = 0;  // the number of files in this run
};

}  // namespace Manager
