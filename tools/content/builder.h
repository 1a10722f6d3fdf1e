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

// Builds what has changed since the last time, on all processors. Each fault is logged as an error, with its place;
// with any, also one that `check` finds, clients aren't told of the new files.
void BuildContent(const ContentFolders& folders, const std::function<void(const Catalogue&)>& check = {});

}  // namespace Content
