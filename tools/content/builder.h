// Turns the readable sources in content/ into what the application and the content network hold.
#pragma once

#include "tools/content/catalogue.h"

namespace Content {

struct ContentFolders {
  std::filesystem::path program;  // the source tree: what changed code makes is made anew
  std::filesystem::path sources;  // content/
  std::filesystem::path output;   // gets app/ and network/
  std::filesystem::path cache;    // see cache.h; none when it is empty
};

Catalogue ReadCatalogue(const std::filesystem::path& sources);

// Builds what has changed since the last time, on all processors. Each fault is logged as an error, with its place.
// Returns all that there is.
Catalogue BuildContent(const ContentFolders& folders);

// Tells clients of what was built last, once it has stood all checks, and removes what that doesn't need any more.
void Publish(const std::filesystem::path& output);

}  // namespace Content
