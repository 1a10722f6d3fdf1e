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
int main(int argc, char** argv) {
  if (argc != 3) return std::puts("usage: check-tables PROGRAM CONTENT"), 2;
  std::atomic<int> faults = 0;
  const Log::Listener listener([&](Log::Level level, std::string_view) { faults += level == Log::Level::Error; });
  const std::filesystem::path sources = std::filesystem::path(argv[1]) / "content";
  Content::CheckTables(argv[2], sources / "sheets");
  if (faults == 0)
    Content::Rehearse(Files::Read(Content::NewestOf(argv[2], "network/Tables/Z8MasterData")).value(), sources,
                      DateTime::UtcNow() + TimeSpan::FromHours(9));
  if (faults == 0) Content::Publish(argv[2]);
  return faults > 0;
}
