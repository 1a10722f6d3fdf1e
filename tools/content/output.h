// The folder of built files, with what is known about each from the last time.
#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <set>

#include "core/formats/counted_files.h"

namespace Content {

struct BuiltFile {
  int64_t origin = 0;   // a fingerprint of all that it was made of
  int64_t content = 0;  // and one of itself
  int64_t size = 0;     // in bytes
  int64_t written = 0;  // when: what somebody else has written since is another file

  static constexpr auto places =
      std::tuple(&BuiltFile::origin, &BuiltFile::content, &BuiltFile::size, &BuiltFile::written);
};

class Output {
 public:
  explicit Output(std::filesystem::path folder);

  // Writes the file unless it stands there already, made of the same. Threads may make different files side by side.
  void Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make);

  void Finish();  // forgets the files that were not asked for, and notes the rest for the next time

  void RemoveAllBut(const std::string& other);  // and the noted ones

  const std::map<std::string, BuiltFile>& Files() const { return files_; }

 private:
  BuiltFile Want(const std::string& file);

  std::filesystem::path folder_;
  std::mutex mutex_;
  std::map<std::string, BuiltFile> files_;
  std::set<std::string> wanted_;
};

}  // namespace Content
