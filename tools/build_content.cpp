#include <cstdio>

#include "core/log.h"
#include "tools/content/builder.h"

// Usage: build-content PROGRAM OUTPUT
int main(int argc, char** argv) {
  if (argc != 3) return std::puts("usage: build-content PROGRAM OUTPUT"), 2;
  int faults = 0;
  const Log::Listener listener([&](Log::Level level, std::string_view) { faults += level == Log::Level::Error; });
  const std::filesystem::path program = argv[1];
  Content::BuildContent({program, program / "content", argv[2]});
  return faults > 0;
}
