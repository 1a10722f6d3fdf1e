#include <atomic>
#include <cstdio>

#include "core/files.h"
#include "core/log.h"
#include "tools/content/builder.h"
#include "tools/content/output.h"
#include "tools/rehearsal/rehearsal.h"
#include "tools/tables/tables.h"

// Usage: check-tables PROGRAM CONTENT. Clients get the content once it finds no fault. It stands apart from
// build-content, which needn't wait for the game's code.
//
// If only the server has changed, a fault in the rehearsal doesn't end the build: the tests that tell its cause are
// built with it.
int main(int argc, char** argv) {
  if (argc != 3) return std::puts("usage: check-tables PROGRAM CONTENT"), 2;
  std::atomic<int> faults = 0;
  const Log::Listener listener([&](Log::Level level, std::string_view) { faults += level == Log::Level::Error; });
  const std::filesystem::path sources = std::filesystem::path(argv[1]) / "content";
  Content::CheckTables(argv[2], sources / "sheets");
  if (faults > 0) return 1;
  const std::string masterData = "network/Tables/Z8MasterData";
  const Bytes tables = Files::Read(Content::NewestOf(argv[2], masterData)).value();
  Content::Rehearse(tables, sources, DateTime::UtcNow() + TimeSpan::FromHours(9));
  if (faults > 0 && tables != Files::Read(std::filesystem::path(argv[2]) / masterData)) return 1;
  if (faults.exchange(0) > 0)
    Log::Warning("The content's tables are as before, but the server isn't. RehearsalOnAnyDayTest tells these, too");
  Content::Publish(argv[2]);
  return faults > 0;
}
