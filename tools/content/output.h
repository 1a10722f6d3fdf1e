// The folder of built files, with what is known about each from the last time. A running game reads it, so new and
// changed files wait in a folder of their own until they have passed all checks.
#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <set>

#include "core/formats/counted_files.h"

namespace Content {

struct BuiltFile {
  int64_t origin = 0;   // a fingerprint of all that it was made of
  int64_t content = 0;  // a fingerprint of the file itself
  int64_t size = 0;     // in bytes
  int64_t written = 0;  // its modification time: another one means that somebody else has written it

  static constexpr auto places =
      std::tuple(&BuiltFile::origin, &BuiltFile::content, &BuiltFile::size, &BuiltFile::written);
};

std::filesystem::path WaitingPlace(const std::filesystem::path& output, const std::string& file);
std::filesystem::path NewestOf(const std::filesystem::path& output, const std::string& file);  // waiting or published

class Output {
 public:
  explicit Output(std::filesystem::path folder);

  // Makes the file, unless it is there already with the same origin. Threads may make different files at the same time.
  void Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make);

  void Finish();  // stores what is known of the files that Make was called for, and forgets all others

  // Moves the waiting files to their places, the list as the last one, and deletes what is neither known nor this list.
  void Publish(const std::string& list);

  const std::map<std::string, BuiltFile>& Files() const { return files_; }

 private:
  BuiltFile Want(const std::string& file);
  void RemoveAllBut(const std::string& other);

  std::filesystem::path folder_;
  std::mutex mutex_;
  std::map<std::string, BuiltFile> files_;
  std::set<std::string> wanted_;
};

}  // namespace Content
