/*
 * Makes the game's device look as if its player had long been using it, and replaces its platform
 * services with ones that only log. SignIn writes the identity, finished tutorials and shown
 * notices into the settings; LinkFiles fills the cache folder with links instead of downloads.
 * Packed asset bundles are unpacked into a folder that walks share, and file times tell whether a
 * copy there is still current. InstallMasterData can later replace one of those links with a file
 * of the device's own.
 */
#include "tools/walk/device.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <numeric>

#include "boot/movie/movie_scene_controller.h"
#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/log.h"
#include "core/parallel.h"
#include "data/player/kobetsu_types.h"
#include "resources/assets/at_end.h"
#include "resources/assets/reservations.h"
#include "server/endpoint.h"
#include "server/game_server.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace Walks {

namespace fs = std::filesystem;
using namespace Util::PPKeys;

namespace {

// From its header: to unpack the whole would take longer than a frame.
std::string PngSize(const Bytes& file) {
  constexpr size_t widthAt = 16, heightAt = 20;
  if (!file.starts_with("\x89PNG") || file.size() < heightAt + 4) return "no picture";
  const auto number = [&](size_t at) {
    // The four bytes are joined with the highest first: 0, 0, 2, 208 give 2 * 256 + 208 = 720. The
    // cast keeps a byte above 127 from counting as negative. The size test above makes sure that
    // bytes 16 to 23 exist.
    return std::accumulate(&file[at], &file[at] + 4, 0u,
                           [](unsigned sum, char byte) { return sum << 8 | uint8_t(byte); });
  };
  return fmt::format("a picture of {} x {}", number(widthAt), number(heightAt));
}

struct QuietDevice : DeviceServices {
  void OpenUrl(const std::string& address) override { Log::Info("the browser opens {}", address); }
  void CopyToClipboard(const std::string& text) override { Log::Info("the clipboard holds {}", text); }
  void Share(const std::string& text, const std::string& link, const std::string& picturePath) override {
    if (const auto picture = Files::Read(picturePath)) Log::Info("the player shares {}: {}", PngSize(*picture), text);
    Log::Info("the player shares {} {}", text, link);
  }
  void PlanNotification(Notification notification, DateTime) override {
    Log::Info("a notification is planned: {}", notification.text);
  }
  void CancelNotification(int) override {}
  void CloseShownNotifications() override {}
};

// Settings that are 1 once their notice has been shown. A feature with such a notice adds its key.
constexpr std::string_view shownNotices[] = {
    CARD_GROW_TEST_FLAG,    MAHOUSHA_TEST_FLAG,         ShowChallengeReleasePopup,
    ShowMainStoryMovePopup, ShowPhonographReleasePopup, DISASTER_PARTY_GUIDE,
};

void FinishTutorials() {
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  TutorialUtil::SaveKobetuFlagTransfer({TutorialUtil::allKobetsuTypes.begin(), TutorialUtil::allKobetsuTypes.end()});
  Util::Delete(NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
}

template <class T>
T Sound(OrError<T> result) {
  return result ? std::move(*result) : throw std::runtime_error(result.error());
}

// A copy has its source's time, by which it is known to be current.
bool IsCurrent(const fs::path& copy, const fs::path& source) {
  std::error_code isMissing;
  // For a missing copy, the call with an error code returns the least possible time, which differs
  // from the source's, so the answer is no. A missing source throws.
  return fs::last_write_time(copy, isMissing) == fs::last_write_time(source);
}

void Copy(const fs::path& source, const fs::path& copy, const std::function<Bytes(const Bytes&)>& unpack) {
  if (IsCurrent(copy, source)) return;
  (void)Files::Write(copy, unpack(Sound(Files::Read(source))));
  // This comes last, because the time is the mark of a finished copy: one that was interrupted
  // keeps its own time and is made again.
  fs::last_write_time(copy, fs::last_write_time(source));
}

// Hard links are made and deleted several times faster, but only within one file system.
void Link(const fs::path& file, const fs::path& link) {
  // Any failure leads to the symbolic link, not only another file system; if that fails too, as
  // when the name is taken, it throws.
  std::error_code isElsewhere;
  fs::create_hard_link(file, link, isElsewhere);
  if (isElsewhere) fs::create_symlink(file, link);
}

// The content's builder writes the list last, so everything is current when its copy is.
void UnpackPackages(const std::vector<AssetInfo>& files, const fs::path& list, const fs::path& folder,
                    const fs::path& unpacked) {
  const fs::path copyOfList = unpacked / list.filename();
  if (IsCurrent(copyOfList, list)) return;
  ParallelFor(int(files.size()), [&](int i) {
    const AssetInfo& file = files[size_t(i)];
    if (file.type == AssetType::AssetBundle && file.actionType != ActionType::Delete)
      Copy(folder / file.filename, unpacked / file.filename,
           [](const Bytes& packed) { return Sound(Lzma::Unpack(packed)); });
  });
  // The list's copy marks the whole set as done, so it comes after the rest. If a run stopped
  // halfway, the next one finds no current list, goes through the files again and skips those that
  // Copy finds current.
  Copy(list, copyOfList, std::identity());
}

}  // namespace

void UseQuietDevice() {
  static QuietDevice device;
  UseDevice(&device);
}

void SignIn(const std::string& uid, const std::string& did) {
  Util::SetDid(did);
  Util::SetUid(uid);
  Util::SaveString(USER_CREATE, "success");
  FinishTutorials();
  for (const std::string_view key : shownNotices) Util::SaveInt(key, 1);
  Util::Save();
}

void SeeNews(Server::GameServer& server) {
  Util::SaveInt(HOME_LAST_NEWS, server.Arrange("", Server::FindEndpoint("walk/headline")->rule).Int("id"));
  Util::Save();
}

void InstallMasterData(const Bytes& file, int version) {
  const fs::path path = fs::path(Util::CACHE_PATH()) / "Z8MasterData";
  if (!fs::exists(path)) return;  // the device downloads it
  fs::remove(path);               // a link to what other walks use, too
  (void)Files::Write(path, file);
  Util::SetMasterDataVer(version);
  // The file version never goes down here, while the master data's own version is set as given,
  // even to a lower one.
  Util::SetFileVer(std::max(Util::FileVer(), version));
  Util::Save();
}

// The game replaces its files and never writes into them, so the links leave the shared copy as it is.
void LinkFiles(const fs::path& network) {
  constexpr const char* listName = "Z8FileAssetList.z8dedo";
  const fs::path device = Util::CACHE_PATH(), shared = network / "../../walk-files";
  fs::create_directories(device);
  fs::create_directories(shared);
  const fs::path list = network / "Tables" / listName;
  Link(list, device / listName);
  const std::vector<AssetInfo> files = Sound(ReadAssetList(Sound(Deflate::Unpack(Sound(Files::Read(list))))));

  // The lock is on the folder itself. A walk that had to wait for another's unpacking finds the
  // list's copy current and unpacks nothing. If unpacking throws, `unlock` closes the descriptor
  // and so frees the lock.
  const int lock = open(shared.c_str(), O_RDONLY | O_CLOEXEC);  // other walks run beside this one
  const Manager::AtEnd unlock([lock] { close(lock); });
  flock(lock, LOCK_EX);
  UnpackPackages(files, list, network / "Files/Android", shared);
  flock(lock, LOCK_UN);

  for (const AssetInfo& file : files) {
    // This stands before deleted files are skipped, so that they count too: versions 3, 7 and 5
    // make 7.
    Util::SetFileVer(std::max(Util::FileVer(), file.ver));
    if (file.filename == "Z8MasterData") Util::SetMasterDataVer(file.ver);
    if (file.actionType == ActionType::Delete || file.filename == MovieSceneController::film) continue;
    // Only asset bundles were unpacked into the shared folder; the other types are linked straight
    // from the built content.
    const fs::path folder = file.type == AssetType::AssetBundle ? shared
                            : file.type == AssetType::Script    ? network / "Scripts"
                            : file.type == AssetType::Table     ? network / "Tables"
                                                                : network / "Files/Android";
    Link(folder / file.filename, device / file.filename);
  }
  (void)Files::Write(device / Manager::Reservations::dateFile, Manager::Reservations::PackDate(DateTime::Max));
  Util::Save();
}

}  // namespace Walks
