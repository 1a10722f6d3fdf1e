// The folder of built files, with what is known about each from the last time.
#pragma once

#include <filesystem>
#include <map>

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
  Output(std::filesystem::path folder, int64_t tool);  // tool: a fingerprint of what makes the files

  // Writes the file unless it stands there already, made of the same things by the same tool.
  void Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make);

  // Removes the files that were not asked for this time, and notes the rest for the next time.
  void Finish();

  const std::map<std::string, BuiltFile>& Files() const { return files_; }

 private:
  bool IsMade(const std::string& file, int64_t origin) const;

  std::filesystem::path folder_;
  std::map<std::string, BuiltFile> files_;
  std::vector<std::string> wanted_;
  int64_t tool_;
  int32_t version_ = 1;
};

}  // namespace Content
