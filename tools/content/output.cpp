#include "tools/content/output.h"

#include "core/files.h"
#include "core/formats/message_pack.h"
#include "core/log.h"

namespace Content {

namespace {

constexpr const char* notes = "built";

using Notes = OrderedMap<std::string, BuiltFile>;

}  // namespace

int64_t Fingerprint(std::string_view data) { return int64_t(std::hash<std::string_view>()(data)); }

Output::Output(std::filesystem::path folder, int64_t tool) : folder_(std::move(folder)), tool_(tool) {
  for (const auto& [file, built] :
       MessagePack::Unpack<Notes>(Files::Read(folder_ / notes).value_or("")).value_or(Notes())) {
    files_[file] = built;
    version_ = std::max(version_, built.version + 1);
  }
}

bool Output::IsMade(const std::string& file, int64_t origin) const {
  const auto known = files_.find(file);
  return known != files_.end() && known->second.origin == origin && std::filesystem::exists(folder_ / file);
}

void Output::Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make) {
  wanted_.push_back(file);
  origin ^= tool_;
  if (IsMade(file, origin)) return;
  const OrError<Bytes> data = make();
  if (!data) return Log::Error("{}", data.error());
  BuiltFile& built = files_[file];
  if (Files::Read(folder_ / file) != *data || built.version == 0) {
    if (const auto written = Files::Write(folder_ / file, *data); !written) return Log::Error("{}", written.error());
    built.version = version_;
    Log::Info("built {}", file);
  }
  built.size = int64_t(data->size());
  built.origin = origin;
  built.isGone = false;
}

void Output::Finish() {
  std::ranges::sort(wanted_);
  Notes kept;
  for (auto& [file, built] : files_) {
    if (!built.isGone && !std::ranges::binary_search(wanted_, file)) {
      std::filesystem::remove(folder_ / file);
      built = {.version = version_, .isGone = true};
    }
    kept[file] = built;
  }
  if (const auto written = Files::Write(folder_ / notes, MessagePack::Pack(kept)); !written)
    Log::Error("{}", written.error());
}

}  // namespace Content
