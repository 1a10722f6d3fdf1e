// Turns the readable sources in content/ into what the application and the content network hold.
#pragma once

#include "tools/content/catalogue.h"

namespace Content {

struct ContentFolders {
  std::filesystem::path program;  // the source tree; what its changed code makes is rebuilt
  std::filesystem::path sources;  // content/
  std::filesystem::path output;   // gets app/ and network/
  std::filesystem::path cache;    // see cache.h; none when it is empty
};

Catalogue ReadCatalogue(const std::filesystem::path& sources);

// Builds what has changed since the last time, on all processors. Each fault is logged as an error, with its place.
// Returns the whole catalogue, also of what was built before.
Catalogue BuildContent(const ContentFolders& folders);

// Makes the last build the one that clients get, and removes files that it doesn't need any more. Call it once the
// build has passed all checks.
void Publish(const std::filesystem::path& output);

}  // namespace Content
