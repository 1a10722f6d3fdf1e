/*
 * Keeps made files in one folder, each named by its fingerprint in 16 hex digits. Get holds a lock
 * while it reads, makes and writes, so whoever waited finds the finished file. A hit renews the
 * file's time, by which Trim chooses what to remove. Without a folder, or when it can't be made,
 * Get just calls make.
 */
#include "tools/content/cache.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <unistd.h>

#include "core/files.h"

namespace Content {

namespace fs = std::filesystem;

namespace {

// An exclusive lock on a file, which the system frees also when the process is killed.
class Lock {
 public:
  // Each Lock opens the file anew, so flock also holds off other threads of the same process.
  explicit Lock(const fs::path& file) : descriptor_(open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644)) {
    if (descriptor_ >= 0) flock(descriptor_, LOCK_EX);
  }
  ~Lock() { close(descriptor_); }
  Lock(const Lock&) = delete;

 private:
  int descriptor_;
};

fs::path UserCaches() {
  if (const char* caches = std::getenv("XDG_CACHE_HOME")) return caches;
  const char* home = std::getenv("HOME");
  return home ? fs::path(home) / ".cache" : fs::path();
}

}  // namespace

fs::path SharedCacheFolder() {
  const char* chosen = std::getenv("CONTENT_CACHE");
  // A CONTENT_CACHE that is set but empty wins, too, and so turns the cache off.
  if (chosen || UserCaches().empty()) return chosen ? chosen : "";
  return UserCaches() / "client-content";
}

Cache::Cache(fs::path folder) : folder_(std::move(folder)) {
  if (!folder_.empty() && !Files::MakeFolder(folder_ / "locks")) folder_.clear();
}

OrError<Bytes> Cache::Get(int64_t origin, const std::function<OrError<Bytes>()>& make) const {
  if (folder_.empty()) return make();
  const std::string name = fmt::format("{:016x}", uint64_t(origin));
  const fs::path file = folder_ / name;
  // Three hex digits limit the locks to 4096 files. Unrelated files may share one, so make mustn't
  // call Get itself: it could wait for its own lock.
  const Lock lock(folder_ / "locks" / name.substr(0, 3));
  if (OrError<Bytes> kept = Files::Read(file); kept && !kept->empty()) {  // a loss of power may have emptied it
    std::error_code ignored;
    fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);
    return kept;
  }
  OrError<Bytes> made = make();
  if (made) std::ignore = Files::WriteUnflushed(file, *made);  // a cache that can't be written only costs time
  return made;
}

void Cache::Trim() const {
  constexpr uintmax_t mostBytes = 1 << 30;
  std::error_code ignored;  // other builders remove files, too
  std::vector<std::tuple<fs::file_time_type, uintmax_t, fs::path>> files;
  for (const auto& entry : fs::directory_iterator(folder_, ignored))
    if (const uintmax_t size = entry.file_size(ignored); !ignored)
      files.emplace_back(entry.last_write_time(ignored), size, entry.path());
  std::ranges::sort(files, std::greater());
  uintmax_t total = 0;
  // Newest first, 600, 500 and 100 MiB keep only the first: removed files still count towards the
  // total.
  for (const auto& [time, size, file] : files)
    if ((total += size) > mostBytes) fs::remove(file, ignored);
}

}  // namespace Content
