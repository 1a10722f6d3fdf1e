/*
 * Reads, writes and lists files through POSIX calls and std::filesystem, and returns failures as
 * texts. The writers of whole files share Replace, which fills a file beside the target and
 * renames it over the target; they differ in permissions and in whether they wait for the disk.
 * Append works on the file in place and cuts it back on failure. Many error texts come from errno,
 * so they have to be built before another call can change it.
 */
#include "core/files.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <system_error>

namespace Files {
namespace {

constexpr std::string_view unfinished = ".unfinished";  // the suffix of a file's name until it is completely written

std::unexpected<std::string> Error(const std::string& path, const std::error_code& reason) {
  return std::unexpected(fmt::format("{}: {}", path, reason.message()));
}
std::unexpected<std::string> LastError(const std::string& path) {
  return Error(path, {errno, std::generic_category()});
}

OrError<void> Outcome(const std::string& path, const std::error_code& reason) {
  if (reason) return Error(path, reason);
  return {};
}

class File {
 public:
  File(const std::string& path, int flags, mode_t mode = 0644) : handle_(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
  ~File() { Close(); }
  File(const File&) = delete;

  explicit operator bool() const { return handle_ >= 0; }
  operator int() const { return handle_; }
  // The handle is cleared before closing, so that the destructor can't close it a second time.
  // Closing without an open handle counts as success.
  bool Close() { return handle_ < 0 || close(std::exchange(handle_, -1)) == 0; }

  bool Put(std::string_view data) {
    while (!data.empty()) {
      const ssize_t written = write(handle_, data.data(), data.size());
      if (written < 0 && errno != EINTR) return false;
      // write may take only a part of the data, hence the loop. An interrupted call returns -1,
      // which counts as 0 bytes here and is repeated.
      data.remove_prefix(size_t(std::max(written, ssize_t(0))));
    }
    return true;
  }

 private:
  int handle_;
};

OrError<void> MakeFolderOf(const std::string& path) {
  return MakeFolder(std::filesystem::path(path).parent_path().string());
}

enum class Flush { No, Yes };

OrError<void> Replace(const std::string& path, std::string_view data, mode_t mode, Flush flush = Flush::Yes) {
  if (auto made = MakeFolderOf(path); !made) return made;
  // Lies in the target's folder because rename replaces a file in one step only within the same
  // file system. The name is fixed for each path, so two writers at once would fill the same file.
  const std::string beside = path + std::string(unfinished);
  File file(beside, O_WRONLY | O_CREAT | O_TRUNC, mode);
  // The order matters: the data is flushed before the rename gives it the final name, or a loss of
  // power could leave that name with incomplete content. Closing is checked too, as it can report
  // a late write error.
  if (file && file.Put(data) && (flush == Flush::No || fsync(file) == 0) && file.Close() &&
      rename(beside.c_str(), path.c_str()) == 0)
    return {};
  // Built before unlink, which may change errno.
  const auto error = LastError(path);
  unlink(beside.c_str());
  return error;
}

}  // namespace

OrError<Bytes> Read(const std::string& path) {
  const File file(path, O_RDONLY);
  struct stat status;
  if (!file || fstat(file, &status) != 0) return LastError(path);
  Bytes data;
  bool isRefused = false;
  // Doesn't fill the buffer with zeros first, as resize would: that takes longer than reading the file.
  data.resize_and_overwrite(size_t(status.st_size), [&](char* bytes, size_t size) {
    // Reads at most the size that fstat reported; the returned count becomes the length of data,
    // so a file that has shrunk leaves no undefined bytes at the end.
    size_t done = 0;
    while (done < size) {
      const ssize_t count = read(file, bytes + done, size - done);
      isRefused = count < 0 && errno != EINTR;
      if (isRefused || count == 0) break;  // count 0: the file ends, or somebody has shortened it meanwhile
      done += size_t(std::max(count, ssize_t(0)));
    }
    return done;
  });
  if (isRefused) return LastError(path);
  return data;
}

OrError<void> Write(const std::string& path, std::string_view data) { return Replace(path, data, 0644); }
OrError<void> WriteUnflushed(const std::string& path, std::string_view data) {
  return Replace(path, data, 0644, Flush::No);
}
OrError<void> WriteSecret(const std::string& path, std::string_view data) { return Replace(path, data, 0600); }

OrError<void> Append(const std::string& path, std::string_view data) {
  if (auto made = MakeFolderOf(path); !made) return made;
  File file(path, O_WRONLY | O_CREAT | O_APPEND);
  // Remembers the old end for the undoing: if a file of 100 bytes takes only part of the data, it
  // is cut back to 100.
  const off_t size = file ? lseek(file, 0, SEEK_END) : 0;
  if (file && file.Put(data)) return {};
  const auto error = LastError(path);
  if (file && ftruncate(file, size) != 0) return LastError(path);
  return error;
}

bool Exists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

std::vector<std::string> List(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code ignored;
  // A folder that can't be opened gives an iterator equal to end, and an error while stepping ends
  // the loop as well. The list then holds what was found until then.
  for (std::filesystem::directory_iterator entry(folder, ignored), end; entry != end; entry.increment(ignored)) {
    std::string name = entry->path().filename().string();
    if (entry->is_regular_file(ignored) && !name.ends_with(unfinished)) names.push_back(std::move(name));
  }
  std::ranges::sort(names);
  return names;
}

OrError<void> Delete(const std::string& path) {
  std::error_code error;
  std::filesystem::remove_all(path, error);
  return Outcome(path, error);
}

OrError<void> MakeFolder(const std::string& path) {
  std::error_code error;
  // A bare name such as "a.txt" has an empty parent path, which leaves nothing to create.
  if (!path.empty()) std::filesystem::create_directories(path, error);
  return Outcome(path, error);
}

std::string BuiltIn(std::string_view name) {
  // Found once, from where the running program lies and not from the working directory.
  static const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/app";
  return folder / name;
}

}  // namespace Files
