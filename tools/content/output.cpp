#include "tools/content/output.h"

#include "core/files.h"
#include "core/log.h"

namespace Content {

namespace {

constexpr const char* notes = "versions";  // "built" in the same folder is the build's own stamp

using Notes = OrderedMap<std::string, BuiltFile>;

int64_t TimeOf(const std::filesystem::path& file) {
  std::error_code isMissing;
  return std::filesystem::last_write_time(file, isMissing).time_since_epoch().count();
}

}  // namespace

Output::Output(std::filesystem::path folder) : folder_(std::move(folder)) {
  for (const auto& [file, built] :
       MessagePack::Unpack<Notes>(Files::Read(folder_ / notes).value_or("")).value_or(Notes()))
    files_[file] = built;
}

BuiltFile Output::Want(const std::string& file) {
  const std::lock_guard lock(mutex_);
  wanted_.insert(file);
  const auto known = files_.find(file);
  return known == files_.end() ? BuiltFile() : known->second;
}

void Output::Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make) {
  const std::filesystem::path path = folder_ / file;
  const BuiltFile before = Want(file);
  if (before.origin == origin && before.written == TimeOf(path)) return;
  const OrError<Bytes> data = make();
  if (!data) return Log::Error("{}", data.error());
  if (Files::Read(path) != *data)
    if (const auto written = Files::WriteUnflushed(path, *data); !written) return Log::Error("{}", written.error());
  const std::lock_guard lock(mutex_);
  files_[file] = {origin, Fingerprint(*data), int64_t(data->size()), TimeOf(path)};
}

void Output::Finish() {
  std::erase_if(files_, [&](const auto& file) { return !wanted_.contains(file.first); });
  Notes kept;
  for (const auto& [file, built] : files_) kept[file] = built;
  if (const auto written = Files::WriteUnflushed(folder_ / notes, MessagePack::Pack(kept)); !written)
    Log::Error("{}", written.error());
}

void Output::RemoveAllBut(const std::string& other) {
  if (files_.empty()) return;  // the notes are lost
  std::vector<std::filesystem::path> others;
  for (const char* part : {"app", "network"}) {
    std::error_code isMissing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_ / part, isMissing))
      if (const std::string name = entry.path().lexically_relative(folder_);
          !entry.is_directory() && name != other && !files_.contains(name))
        others.push_back(entry);
  }
  for (const auto& file : others) std::filesystem::remove(file);
}

}  // namespace Content
