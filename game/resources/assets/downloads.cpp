#include "resources/assets/downloads.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/random.h"
#include "core/text.h"
#include "data/account/title_info.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "engine/time.h"
#include "framework/controls/player_waits.h"
#include "resources/assets/at_end.h"
#include "resources/assets/content_request.h"
#include "resources/assets/lasting_task.h"
#include "resources/assets/on_thread.h"
#include "resources/assets/reservations.h"
#include "resources/cache/cache_files.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"

namespace Manager {

using Dedo::Z8::FileAssetList;

constexpr const char* listName = "Z8FileAssetList.z8dedo";
// VERSION#NAME#NAME#: the files that are done, so that a later run skips them.
constexpr const char* finishedName = "notend_download.sasa";

Downloads::Downloads(ResourceManager& manager) : manager(manager), unpacker(Device().MemoryMegabytes()) {}

// ---- one file

Task<Downloads::Fetched> Downloads::Get(NetworkFile file, IsNeeded isNeeded) {
  auto order = std::ranges::find(orders, file, &Order::file);
  if (order == orders.end()) order = orders.insert(order, {file});
  const Answer<Fetched> answer = order->answer;
  LatestRequest request;  // ends with the awaiting task
  AlsoNeed(file, [=, life = RefLife(&request.Renew())] { return life.IsAlive() && isNeeded(); });
  co_return co_await answer;
}

void Downloads::AlsoNeed(const NetworkFile& file, IsNeeded isNeeded) {
  const auto order = std::ranges::find(orders, file, &Order::file);
  if (order == orders.end()) return;
  order->askers.push_back(std::move(isNeeded));
  order->frame = Time::Frame();
  order->isAwaited |= isLoadingScreenUp || PlayerWaits::IsAny();
  StartNext();
}

int Downloads::Order::Urgency() const {
  const bool isNeeded = std::ranges::any_of(askers, [](const IsNeeded& is) { return is(); });
  return isNeeded ? 1 + isAwaited : 0;
}

float Downloads::LeftForPlayer() const {
  constexpr int mostUrgent = 2;
  float left = 0;
  for (const Order& order : orders)
    if (order.Urgency() == mostUrgent) left += WorkFor(order.file.name) * (1 - order.arrived);
  return left;
}

float Downloads::WorkFor(const std::string& filename) const {
  constexpr float smallFile = 0.04f;  // in megabytes
  return std::max(1.0f, _fileAssetList ? _fileAssetList->SizeOf(filename) / smallFile : 0);
}

// Starts the most urgent download, if not too many are running: on a slow line all would arrive late, and some would
// stand still for so long that they begin anew.
void Downloads::StartNext() {
  // Files that nobody needs yet come one after another: the next page of a help is needed before the one behind it.
  constexpr int mostAtOnce = 7, mostForNobody = 1;
  auto waiting = orders | std::views::filter([](const Order& order) { return !order.isOnTheWay; });
  // The oldest of the most urgent orders. Of what nobody needs yet, the list that was prefetched last.
  const auto next = std::ranges::max_element(waiting, {}, [](const Order& order) {
    const int urgency = order.Urgency();
    return std::pair(urgency, urgency > 0 ? 0 : order.frame);
  });
  if (next == waiting.end()) return;
  const int most = next->Urgency() > 0 ? mostAtOnce : mostForNobody;
  if (std::ranges::count(orders, true, &Order::isOnTheWay) >= most) return;
  next->isOnTheWay = true;
  manager.StartTask(Fulfil(next.base()));
}

Task<> Downloads::Fulfil(Orders::iterator order) {
  co_await GiveResult(FetchOnce(order), order->answer);
  StartNext();
}

Task<Downloads::Fetched> Downloads::FetchOnce(Orders::iterator order) {
  const AtEnd end([&] { orders.erase(order); });
  co_return co_await Fetch(order);
}

static std::string AddressOf(NetworkFolder folder, std::string_view filename) {
  const std::string folders[] = {Util::FILES_URL(), Util::TABLES_URL(), Util::SCRIPTS_URL()};
  return folders[size_t(folder)] + Http::Escape(filename);
}

std::optional<AssetInfo> Downloads::FindDue(const std::string& filename) const {
  const AssetInfo* due = nullptr;
  if (_fileAssetList) due = _fileAssetList->FindDue(filename, Reservations::FetchedVersion(filename), ServerNow());
  return due ? std::optional(*due) : std::nullopt;
}

constexpr double longAgo = -std::numeric_limits<double>::infinity();

bool Downloads::MayHaveCome(const std::string& filename) const {
  constexpr double pause = 20;
  const auto refusal = refusedAt.find(filename);
  return refusal != refusedAt.end() && Time::Real() - refusal->second >= pause;
}

void Downloads::AskAgain() {
  for (auto& [filename, time] : refusedAt) time = longAgo;
}

Task<Downloads::Fetched> Downloads::Fetch(Orders::iterator order) {
  const NetworkFile& file = order->file;
  if (!IsFileName(file.name) || (refusedAt.contains(file.name) && !MayHaveCome(file.name))) co_return Fetched();
  const int list = listsRead;
  const std::optional<AssetInfo> due = FindDue(file.name);
  const std::string filename = due ? FileAssetList::MakeReservationName(file.name, due->reservationDate) : file.name;
  const auto showProgress = [&](float progress) {
    order->arrived = progress;
    manager.SetDownloadSingleBarValue(progress);
  };
  const auto reply =
      co_await RequestContent(AddressOf(file.folder, filename), showProgress, [&] { return order->Urgency() > 0; });
  if (!reply) co_return Fetched{.hasGivenUp = true};
  showProgress(1);  // a small file arrives without any progress
  const bool isThere = reply->Error().empty();
  const Fetched fetched = isThere ? co_await Keep(file, {reply, &reply->Body()}) : Fetched();
  if (fetched.hasGivenUp) co_return fetched;
  // The list has been renewed meanwhile, and may have a newer version.
  if (list != listsRead) co_return co_await Fetch(order);
  if (!isThere) {
    refusedAt[file.name] = HasNoSuchFile(*reply) ? Time::Real() : longAgo;
    Debug::LogWarningFormat("the content network doesn't give {}: {}", filename, reply->Error());
    co_return fetched;
  }
  refusedAt.erase(file.name);
  if (!fetched.data) co_return fetched;
  Reservations::NoteFetched(file.name, due);
  if (file.save) upToDate.insert(file.name);
  co_return fetched;
}

Task<Downloads::Fetched> Downloads::Keep(NetworkFile file, std::shared_ptr<const Bytes> body) {
  Fetched fetched{.data = body};
  bool isWritten;
  if (file.isPackage) {
    OrError<Unpacker::Package> package = co_await unpacker.Unpack(body, Util::CACHE_PATH() + file.name);
    if (!package) {
      Debug::LogErrorFormat("[LZMA_Error] file={}, error={}", file.name, package.error());
      co_return Fetched();
    }
    fetched.data = std::make_shared<const Bytes>(std::move(package->data));
    isWritten = package->isWritten;
  } else {
    constexpr size_t large = 1 << 20;  // files from this size on take longer to write than a frame lasts
    const auto write = [&] { return TryToWrite(file.name, *body); };
    isWritten = !file.save || (body->size() < large ? write() : co_await OnThread(write));
  }
  if (!isWritten) fetched.hasGivenUp = !co_await WriteWithMoreRoom(file.name, fetched.data);
  co_return fetched;
}

// ---- the list

Task<bool> Downloads::PrepareList(bool isAnew) {
  while (isListBusy) co_await NextFrame();
  if (_fileAssetList && !isAnew) co_return true;
  isListBusy = true;
  const AtEnd end([this] { isListBusy = false; });
  if (!isAnew && manager.CheckFile(listName) && (co_await ReadList()).empty()) co_return true;
  co_return co_await FetchList();
}

Task<> Downloads::RenewList(Callback<float> callback) {
  if (co_await PrepareList(true) && callback) callback(_fileAssetList->downloadSize());
}

static OrError<std::vector<AssetInfo>> ReadListFile(const std::string& path) {
  const OrError<Bytes> packed = Files::Read(path);
  const OrError<Bytes> list = packed ? Deflate::Unpack(*packed) : packed;
  return list ? ReadAssetList(*list) : std::unexpected(list.error());
}

Task<std::string> Downloads::ReadList() {
  const std::string cachePath = Util::CACHE_PATH();
  const auto files = co_await OnThread([&] { return ReadListFile(cachePath + listName); });
  if (!files) co_return RefuseList("00023", files.error());

  std::atomic<size_t> checkCount = 0;
  const auto check = [&, version = Util::FileVer(), now = ServerNow()] {
    return FileAssetList::Check(*files, version, now, cachePath, checkCount);
  };
  const auto showProgress = [&] {
    if (!files->empty()) manager.SetLoadBarValue(float(checkCount) / float(files->size()));
  };
  std::optional<LoadingScreen> untilChecked(std::in_place);
  auto list = co_await OnThread(check, showProgress);
  untilChecked.reset();
  if (!list) co_return RefuseList("00198", list.error());
  Debug::LogFormat("max ver {}", list->maxVer);
  _fileAssetList = std::move(*list);
  co_return "";
}

std::string Downloads::RefuseList(std::string errNum, std::string_view reason) {
  Debug::LogErrorFormat("{}: {}", listName, reason);
  manager.DeleteFile(listName);
  return errNum;
}

Task<bool> Downloads::FetchList() {
  for (Work& chain : chains) chain.Stop();
  chains.clear();
  _fileAssetList.reset();
  const TitleInfo& title = *Store().title_info;
  if (Util::MasterDataVer() != title.master_version) manager.DeleteFile(title.master_name);
  manager.DeleteFile(listName);
  refusedAt.erase(listName);
  if ((co_await Get({NetworkFolder::Tables, listName})).hasGivenUp) co_return false;
  if (const std::string errNum = co_await ReadList(); !errNum.empty()) {
    Debug::LogError("BIGERROR_ AssetList Not Present or Error");
    ErrorManager::Instance()->FatalError(errNum, "", false);
    co_return false;
  }
  ++listsRead;  // files that arrived without a list may lack a version that is due
  upToDate.clear();
  SkipFinished();  // must come before AddDueFiles: a finished file may be due in a newer version
  _fileAssetList->AddDueFiles(Reservations::Fetched(), _fileAssetList->checkedDate, Util::CACHE_PATH());
  ChooseMasterData();
  co_return true;
}

void Downloads::SkipFinished() {
  const std::string text = ResourceManager::GetTextDirect(finishedName, false, false);
  std::vector<std::string_view> names = Strings::Split(text, "#");
  names.pop_back();  // drops the last part, which is empty or was cut off
  const std::string version = std::to_string(_fileAssetList->maxVer);
  if (names.empty() || names[0] != version) return void(manager.WriteAllText(finishedName, version + "#"));
  for (const std::string_view name : std::span(names).subspan(1)) _fileAssetList->downloadFiles.erase(name);
}

// Lists the master data that the server's title reply names. The list of files may contain those of other servers.
void Downloads::ChooseMasterData() {
  const std::string& name = Store().title_info->master_name;
  _fileAssetList->downloadFiles.erase(name);
  // The list doesn't have its size, so this is a guess; it is the same whenever the player is asked.
  const float megabytes = Random(int(std::hash<std::string>()(name))).Float(4.5f, 5.5f);
  if (!name.empty() && !ResourceManager::CheckFile(name))
    _fileAssetList->AddDownloadFile({name, 0, AssetType::Table, ActionType::Normal, megabytes});
}

// ---- bringing the device up to date

void Downloads::StartDownloadResources() {
  if (FilesToCome() == 0) return;
  finished = 0;
  wanted = FilesToCome();
  manager.SetDownloadTotalBarValue(0);
  TsuikaDoujiDownload();
}

void Downloads::TsuikaDoujiDownload() { chains.push_back(manager.StartTask(Chain())); }

Task<> Downloads::Chain() {
  while (_fileAssetList && !_fileAssetList->downloadFiles.empty()) {
    const auto next = _fileAssetList->downloadFiles.begin();
    const AssetInfo file = next->second;
    _fileAssetList->downloadFiles.erase(next);
    ++underWayInChains;
    const AtEnd end([this] { --underWayInChains; });
    if (!co_await BringUpToDate(file)) co_return;
    NoteFinished(file.filename);
  }
}

// Returns false if the player has given up.
Task<bool> Downloads::BringUpToDate(AssetInfo file) {
  if (upToDate.contains(file.filename)) co_return true;
  const bool isOfReview = file.filename == Util::GetReviewMasterDataFileName() && !Util::isReview();
  const bool isUnwanted = file.actionType == ActionType::Replace && !ResourceManager::CheckFile(file.filename);
  if (isOfReview || isUnwanted || file.actionType == ActionType::Delete) {
    if (!isOfReview) manager.DeleteFile(file.filename);
    co_await NextFrame();
    co_return true;
  }
  const bool isPackage = file.type == AssetType::AssetBundle;
  const NetworkFolder folder = file.type == AssetType::Table    ? NetworkFolder::Tables
                               : file.type == AssetType::Script ? NetworkFolder::Scripts
                                                                : NetworkFolder::Files;
  const Fetched fetched = co_await Get({folder, file.filename, true, isPackage});
  // The former version stays until the new one replaces it, so that no file is missing if the download is interrupted.
  if (!fetched.data && !fetched.hasGivenUp) manager.DeleteFile(file.filename);
  co_return !fetched.hasGivenUp;
}

void Downloads::NoteFinished(const std::string& filename) {
  const auto noted = Files::Append(Util::CACHE_PATH() + finishedName, filename + "#");
  if (!noted) Debug::LogErrorFormat("途中ダウンロード済みリスト保存エラー :{}", noted.error());
  manager.SetDownloadTotalBarValue(float(++finished) / float(wanted));
}

}  // namespace Manager
