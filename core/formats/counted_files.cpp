#include "core/formats/counted_files.h"

#include <map>

#include "core/formats/compression.h"

int64_t Fingerprint(std::string_view data) { return int64_t(std::hash<std::string_view>()(data)); }

namespace {

struct CountedList {
  CountedFiles files;
  static constexpr auto places = std::tuple(&CountedList::files);
};

// Lists that have nothing in common begin at different versions, so that a device's version tells whose files it has.
int FirstVersion() {
  static const DateTime start(2020, 1, 1);
  return int((DateTime::UtcNow() - start).TotalSeconds());
}

}  // namespace

void CountVersions(CountedFiles& files, const CountedFiles& former, int above) {
  // A list without fingerprints was made by an earlier content builder, which began at version 1 in each folder.
  const bool isFirst = std::ranges::none_of(former, &CountedFile::content);
  int version = std::max(above + 1, isFirst ? FirstVersion() : 0);
  std::map<std::pair<std::string_view, std::optional<DateTime>>, const CountedFile*> gone;
  for (const CountedFile& file : former) {
    version = std::max(version, file.ver + 1);
    gone[{file.filename, file.reservationDate}] = &file;
  }
  for (CountedFile& file : files) {
    const auto before = gone.extract({file.filename, file.reservationDate});
    const bool isSame = before && before.mapped()->content == file.content;
    file.ver = isSame ? before.mapped()->ver : version;
  }
  for (const auto& [key, file] : gone) {
    if (file->reservationDate) continue;
    const bool isKnown = file->actionType == ActionType::Delete;
    files.push_back({{file->filename, isKnown ? file->ver : version, file->type, ActionType::Delete}});
  }
}

CountedFiles ReadCountedFiles(std::string_view packed) {
  const OrError<Bytes> list = Deflate::Unpack(packed);
  return list ? MessagePack::Unpack<CountedList>(*list).value_or(CountedList()).files : CountedFiles();
}

Bytes WriteCountedFiles(const CountedFiles& files) { return Deflate::Pack(MessagePack::Pack(CountedList{files})); }
