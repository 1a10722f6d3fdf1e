/*
 * Decides on the data folder, and wraps the core's file functions so that failures become
 * exceptions. TrySaveText is the one that logs them instead.
 */
#include "util/storage/files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <stdexcept>

#include "core/files.h"
#include "core/log.h"
#include "util/servers/build_settings.h"

namespace Util {

// The folder that the system provides for this application's data.
static std::string OwnFolder() {
  // SDL allocates the path, so it must be released with SDL_free.
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("", BuildSetting("BUNDLEIDENTIFIER").c_str()),
                                                          SDL_free);
  if (!folder) throw std::runtime_error("there is no folder for the player's files");
  std::string path = folder.get();
  // SDL ends the path with a separator, but DataPath promises none.
  path.pop_back();  // a slash
  return path;
}

static std::string& Folder() {
  // Outlives accounts: the device's.
  static std::string folder;
  // Found at the first use and then kept: a path from SetDataPath comes first, then DATA_PATH,
  // then the system's folder.
  if (folder.empty()) folder = BuildSetting("DATA_PATH");
  if (folder.empty()) folder = OwnFolder();
  return folder;
}

const std::string& DataPath() { return Folder(); }
// Replaces the text that DataPath refers to, so references taken from it earlier show the new
// path.
void SetDataPath(std::string path) { Folder() = std::move(path); }

static void Check(const OrError<void>& outcome) {
  if (!outcome) throw std::runtime_error(outcome.error());
}

std::optional<Bytes> LoadByte(const std::string& path) {
  // A missing file is an ordinary case and gives nothing; one that exists but can't be read
  // throws.
  if (!Files::Exists(path)) return {};
  OrError<Bytes> data = Files::Read(path);
  return data ? std::move(*data) : throw std::runtime_error(data.error());
}
std::optional<std::string> LoadText(const std::string& path) { return LoadByte(path); }

void SaveBytes(const std::string& path, std::string_view data) { Check(Files::Write(path, data)); }
void SaveText(const std::string& path, std::string_view text) { SaveBytes(path, text); }

void TrySaveText(const std::string& path, std::string_view text) {
  if (const auto saved = Files::Write(path, text); !saved) Log::Error("{}", saved.error());
}

void DeleteFile(const std::string& path) { Check(Files::Delete(path)); }
void DeleteDirectory(const std::string& path) { Check(Files::Delete(path)); }

}  // namespace Util
