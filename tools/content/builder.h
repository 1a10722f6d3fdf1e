// Turns the readable sources in content/ into what the application and the content network hold.
#pragma once

#include <filesystem>

namespace Content {

struct ContentFolders {
  std::filesystem::path program;  // the source tree: a new builder builds everything anew
  std::filesystem::path sources;  // content/
  std::filesystem::path output;   // gets app/ and network/
};

// Builds what has changed since the last time. Whatever is wrong is logged as an error, with its place.
void BuildContent(const ContentFolders& folders);

}  // namespace Content
