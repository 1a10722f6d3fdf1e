/*
 * Writes the master data, moved to begin its events today, into a temporary content folder, then
 * runs each registered kind of rehearsal against it. The kinds find their faults through the Stage
 * they are handed; whatever escapes them ends the whole run and is logged with the sources' path.
 * The folder has to outlast the stages and is deleted after them.
 */
#include "tools/rehearsal/rehearsal.h"

#include "core/files.h"
#include "core/formats/counted_files.h"
#include "core/log.h"
#include "core/random.h"
#include "tools/rehearsal/stage.h"

namespace Content {

namespace {

// What a server reads of the content network.
class Network {
 public:
  explicit Network(const Bytes& masterData) {
    const CountedFiles list{{{"Z8MasterData", 1, AssetType::Table, ActionType::Normal, 1}, 1}};
    for (const auto& [name, data] :
         {std::pair("Z8MasterData", masterData), std::pair("Z8FileAssetList.z8dedo", WriteCountedFiles(list))})
      if (const auto written = Files::WriteUnflushed(folder / "Tables" / name, data); !written)
        throw std::runtime_error(written.error());
  }
  ~Network() { (void)Files::Delete(folder); }
  Network(const Network&) = delete;

  // The random number keeps two runs at the same time out of each other's files.
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / fmt::format("rehearsal-{}", SecureNumber());
};

}  // namespace

void Rehearse(const Bytes& masterData, const std::filesystem::path& sources, DateTime now) try {
  // A round of events begins today, so that each has its turn soon.
  const Network network(Server::Calendar::Move(masterData, Server::DayOf(now) - Server::Calendar::FirstDay()).value());
  for (const Rehearsal::Kind::Rehearse rehearse : Rehearsal::AllKinds()) {
    // A new stage for each kind, so that what one keeps with Live doesn't reach the next.
    Rehearsal::Stage stage(network.folder, sources, now);
    rehearse(stage);
  }
} catch (const std::exception& error) {
  Log::Error("{}: {}", sources.string(), error.what());
}

}  // namespace Content
