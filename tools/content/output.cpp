#include "tools/content/output.h"

#include "core/files.h"
#include "core/formats/message_pack.h"
#include "core/log.h"

namespace Content {

namespace {

constexpr const char* notes = "versions";  // "built" in the same folder is the build's own stamp

using Notes = OrderedMap<std::string, BuiltFile>;

}  // namespace

int64_t Fingerprint(std::string_view data) { return int64_t(std::hash<std::string_view>()(data)); }

Output::Output(std::filesystem::path folder) : folder_(std::move(folder)) {
  for (const auto& [file, built] :
       MessagePack::Unpack<Notes>(Files::Read(folder_ / notes).value_or("")).value_or(Notes())) {
    files_[file] = built;
    version_ = std::max(version_, built.version + 1);
  }
}

BuiltFile Output::Want(const std::string& file) {
  const std::lock_guard lock(mutex_);
  wanted_.insert(file);
  const auto known = files_.find(file);
  return known == files_.end() ? BuiltFile() : known->second;
}

void Output::Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make) {
  const BuiltFile before = Want(file);
  if (before.origin == origin && std::filesystem::exists(folder_ / file)) return;
  const OrError<Bytes> data = make();
  if (!data) return Log::Error("{}", data.error());
  const bool isSame = before.version > 0 && Files::Read(folder_ / file) == *data;
  if (!isSame)
    if (const auto written = Files::WriteUnflushed(folder_ / file, *data); !written)
      return Log::Error("{}", written.error());
  const std::lock_guard lock(mutex_);
  files_[file] = {origin, isSame ? before.version : version_, int64_t(data->size())};
}

void Output::Finish() {
  Notes kept;
  for (auto& [file, built] : files_) {
    if (!built.isGone && !wanted_.contains(file)) {
      std::filesystem::remove(folder_ / file);
      built = {.version = version_, .isGone = true};
    }
    kept[file] = built;
  }
  if (const auto written = Files::WriteUnflushed(folder_ / notes, MessagePack::Pack(kept)); !written)
    Log::Error("{}", written.error());
}

}  // namespace Content
