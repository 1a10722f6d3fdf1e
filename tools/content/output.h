// The folder of built files, with what is known about each from the last time.
#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <set>

#include "core/formats/bytes.h"

namespace Content {

int64_t Fingerprint(std::string_view data);

struct BuiltFile {
  int64_t origin = 0;   // a fingerprint of all that it was made of
  int32_t version = 0;  // the build in which its content last changed
  int64_t size = 0;     // in bytes
  bool isGone = false;  // there was such a file once

  static constexpr auto places =
      std::tuple(&BuiltFile::origin, &BuiltFile::version, &BuiltFile::size, &BuiltFile::isGone);
};

class Output {
 public:
  explicit Output(std::filesystem::path folder);

  // Writes the file unless it stands there already with that origin. Threads may make different files side by side.
  void Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make);

  // Removes the files that were not asked for this time, and notes the rest for the next time.
  void Finish();

  const std::map<std::string, BuiltFile>& Files() const { return files_; }

 private:
  BuiltFile Want(const std::string& file);

  std::filesystem::path folder_;
  std::mutex mutex_;
  std::map<std::string, BuiltFile> files_;
  std::set<std::string> wanted_;
  int32_t version_ = 1;
};

}  // namespace Content
