/*
 * Reads, writes and deletes files of the cache folder by name, and can download what isn't there.
 * Names pass through PathOf, which gives no path for an unfit one, so that it is treated like a
 * missing file. Failed file operations are logged and come back as false, an empty text or no
 * value. The methods with a callback run their Async counterparts as tasks; GetText and GetScript
 * first try the device themselves, since their Async forms read either the device or the network,
 * not both.
 */
#include "resources/cache/cache_files.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/text.h"
#include "engine/draw/image.h"
#include "resources/assets/ask_to_retry.h"
#include "resources/assets/downloads.h"
#include "resources/assets/on_thread.h"
#include "resources/resource_manager.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace Manager {

constexpr std::string_view temporary_files_list_name = "temporary_files.txt";

bool IsFileName(std::string_view name) {
  // The cast matters where char is signed: the bytes of UTF-8 letters above 127 would be negative
  // there and count as control characters. '#' separates the names in the list of temporary files.
  const bool hasOddLetters = std::ranges::any_of(
      name, [](char letter) { return uint8_t(letter) < ' ' || letter == '/' || letter == '\\' || letter == '#'; });
  // Counted in bytes: 66 kana of three bytes each make 198 and fit, 67 make 201 and don't.
  constexpr size_t longest = 200;
  return !name.empty() && name.size() <= longest && !hasOddLetters && name != "." && name != "..";
}

static std::optional<std::string> PathOf(std::string_view filename) {
  if (IsFileName(filename)) return Util::CACHE_PATH().append(filename);
  if (!filename.empty()) Debug::LogErrorFormat("\"{}\" is no file name", filename);
  return std::nullopt;
}

// ---- reading

bool ResourceManager::CheckFile(std::string_view filename) {
  const auto path = PathOf(filename);
  return path && Files::Exists(*path);
}

std::optional<Bytes> ResourceManager::GetBytesDirect(std::string_view filename, bool decompress) {
  const auto path = PathOf(filename);
  if (!path || !Files::Exists(*path)) return std::nullopt;
  OrError<Bytes> file = Files::Read(*path);
  if (!file) {
    Debug::LogError(file.error());
    return std::nullopt;
  }
  // A file that fails to unpack gives no value, just as a missing one does, so GetBytesAsync then
  // downloads it.
  return decompress ? DecompressLZMABytes(*file) : std::move(*file);
}

// An empty result may mean a missing, unreadable, damaged or truly empty file. Without
// `decompress`, `is_lzma` has no effect.
std::string ResourceManager::GetTextDirect(std::string_view filename, bool decompress, bool is_lzma) {
  const std::optional<Bytes> file = GetBytesDirect(filename, false);
  if (!file || !decompress) return file.value_or("");
  return is_lzma ? DecompressLZMAText(*file) : DecompressDeflateText(*file);
}

// ---- packed files

std::optional<Bytes> ResourceManager::DecompressDeflate(std::string_view data) {
  OrError<Bytes> unpacked = Deflate::Unpack(data);
  if (unpacked) return std::move(*unpacked);
  Debug::LogError(unpacked.error());
  return std::nullopt;
}

std::string ResourceManager::DecompressDeflateText(std::string_view def_text) {
  return DecompressDeflate(def_text).value_or("");
}

std::optional<Bytes> ResourceManager::DecompressLZMABytes(std::string_view lzma_bytes) {
  OrError<Bytes> unpacked = Lzma::Unpack(lzma_bytes);
  if (unpacked) return std::move(*unpacked);
  Debug::LogError("LZMA bytes Decompress Fail");
  return std::nullopt;
}

std::string ResourceManager::DecompressLZMAText(std::string_view lzma_text) {
  OrError<Bytes> unpacked = Lzma::Unpack(lzma_text);
  if (!unpacked) Debug::LogError("LZMA-UTF8 text Decompress Fail");
  return std::move(unpacked).value_or("");
}

// ---- writing

bool TryToWrite(std::string_view filename, std::string_view data) {
  const auto path = PathOf(filename);
  if (!path) return false;
  const OrError<void> written = Files::Write(*path, data);
  if (!written) Debug::LogError(written.error());
  return written.has_value();
}

// The first question comes before the first try, as the caller's own write has just failed. The
// data is shared so that it lasts while the dialog is open. The name must be valid, or no retry
// could succeed.
Task<bool> WriteWithMoreRoom(std::string filename, std::shared_ptr<const Bytes> data, std::string errNum) {
  constexpr const char* diskFull = "端末の空き容量が不足しています。\n十分な容量を確保してから、再度お試しください。";
  do {
    if (!co_await AskToRetry(errNum, diskFull)) co_return false;
  } while (!TryToWrite(filename, *data));
  co_return true;
}

static Task<> Ignore(Task<bool> task) { co_await task; }

// False means only that the file isn't written yet: the task started here may still write it once
// the player has made room. That task can outlive this call, so it gets its own name and data.
bool ResourceManager::Write(std::string_view filename, Bytes data, const char* errNum) {
  if (TryToWrite(filename, data)) return true;
  if (IsFileName(filename))
    StartTask(Ignore(WriteWithMoreRoom(std::string(filename), std::make_shared<const Bytes>(std::move(data)), errNum)));
  return false;
}

bool ResourceManager::WriteAllBytes(std::string_view filename, Bytes bytes) {
  return Write(filename, std::move(bytes), "9873");
}

bool ResourceManager::WriteAllText(std::string_view filename, std::string contents) {
  return Write(filename, std::move(contents), "9872");
}

// ---- deleting

bool ResourceManager::DeleteFile(std::string_view filename) {
  // This also checks the name, so PathOf surely has a value below.
  if (!CheckFile(filename)) return false;
  const OrError<void> deleted = Files::Delete(*PathOf(filename));
  if (!deleted) Debug::LogError(deleted.error());
  return deleted.has_value();
}

void ResourceManager::AppendFileNeedToBEDeleted(std::string_view filename) {
  if (!IsFileName(filename)) return;
  // Each name ends with the separator, as in "a.png#b.png#"; IsFileName keeps '#' out of the
  // names.
  const auto appended = Files::Append(*PathOf(temporary_files_list_name), fmt::format("{}#", filename));
  if (!appended) Debug::LogError(appended.error());
}

void ResourceManager::DeleteTemporaryFiles() {
  const std::string list = GetTextDirect(temporary_files_list_name, false, false);
  for (const std::string_view filename : Strings::Split(list, "#")) DeleteFile(filename);
  // Deleted last, so that after an interruption the names are still there for the next call.
  DeleteFile(temporary_files_list_name);
}

void ResourceManager::ClearCacheDataVer() {
  Util::SetFileVer(Util::PPKeys::MASTER_VER_DEFAULT);
  Util::SetMasterDataVer(Util::PPKeys::MASTER_VER_DEFAULT);
  Util::Save();
}

Task<> ResourceManager::ClearCache(Ref<Image> bar) {
  // Comes before the first deletion: the loop can span many frames, and if it is cut short, the
  // saved versions are already reset.
  ClearCacheDataVer();
  const std::vector<std::string> files = co_await OnThread([] { return Files::List(Util::CACHE_PATH()); });
  for (size_t i = 0; i < files.size(); ++i) {
    DeleteFile(files[i]);
    if (bar && i > 0) bar->SetFillAmount(float(i) / float(files.size()));
    constexpr size_t filesInAFrame = 20;
    // Pauses after the files at 0, 20, 40 and so on. With 45 files that makes three pauses, and
    // the bar ends at 44/45.
    if (i % filesInAFrame == 0) co_await NextFrame();
  }
}

void ResourceManager::DeleteCacheDirectory(const std::string& path) {
  ClearCacheDataVer();
  const OrError<void> deleted = Files::Delete(path);
  if (!deleted) Debug::LogError(deleted.error());
}

// ---- from the device or else from the network

template <class T>
static Task<> CallBack(Task<T> task, Callback<T> callback) {
  // The task is awaited even without a callback, so a download can still fill the cache.
  T result = co_await task;
  if (callback) callback(std::move(result));
}

Task<std::optional<Bytes>> ResourceManager::Download(NetworkFile file, bool decompress) {
  const std::shared_ptr<const Bytes> data = (co_await downloads->Get(std::move(file))).data;
  if (decompress) co_return DecompressLZMABytes(data ? *data : "");
  co_return data ? std::optional(*data) : std::nullopt;
}

void ResourceManager::GetBytes(std::string_view filename, BytesCallback callback, bool saveBytes, bool decompress,
                               bool isTable) {
  StartTask(CallBack(GetBytesAsync(std::string(filename), saveBytes, decompress, isTable), std::move(callback)));
}

Task<std::optional<Bytes>> ResourceManager::GetBytesAsync(std::string filename, bool saveBytes, bool decompress,
                                                          bool isTable) {
  if (auto kept = GetBytesDirect(filename, decompress)) co_return kept;
  const auto folder = isTable ? NetworkFolder::Tables : NetworkFolder::Files;
  co_return co_await Download({folder, filename, saveBytes}, decompress);
}

void ResourceManager::GetText(std::string_view filename, TextCallback callback, bool saveText, bool forceDownload,
                              bool is_lzma) {
  // An empty text counts as missing, so a file that can't be unpacked is downloaded again. If
  // there is text, the callback runs before this method returns.
  std::string kept = forceDownload ? "" : GetTextDirect(filename, true, is_lzma);
  if (!kept.empty()) return callback ? callback(std::move(kept)) : void();
  StartTask(CallBack(GetTextAsync(std::string(filename), saveText, true, is_lzma), std::move(callback)));
}

// Without `forceDownload` this never asks the network: a missing file gives an empty text.
Task<std::string> ResourceManager::GetTextAsync(std::string filename, bool saveText, bool forceDownload, bool is_lzma) {
  if (!forceDownload) co_return GetTextDirect(filename, true, is_lzma);
  // Download is told not to unpack, as it would use LZMA, while the text may be packed with
  // Deflate.
  const Bytes data = (co_await Download({NetworkFolder::Tables, filename, saveText}, false)).value_or("");
  co_return is_lzma ? DecompressLZMAText(data) : DecompressDeflateText(data);
}

void ResourceManager::GetScript(std::string_view filename, BytesCallback callback, bool saveText, bool forceDownload) {
  // Unlike in GetText, an empty file counts as kept.
  auto kept = forceDownload ? std::nullopt : GetBytesDirect(filename, false);
  if (kept) return callback ? callback(std::move(kept)) : void();
  StartTask(CallBack(GetScriptAsync(std::string(filename), saveText, true), std::move(callback)));
}

Task<std::optional<Bytes>> ResourceManager::GetScriptAsync(std::string filename, bool saveText, bool forceDownload) {
  if (forceDownload) co_return co_await Download({NetworkFolder::Scripts, filename, saveText}, false);
  auto kept = GetBytesDirect(filename, false);
  if (kept) Debug::LogFormat("ローカルから読み込み。data.Length:{}", kept->size());
  co_return kept;
}

}  // namespace Manager
