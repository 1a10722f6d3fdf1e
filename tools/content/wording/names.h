// Finds names of the cast that have a slip of the hand: ナデイア for ナディア, ミリオ for ミオリ.
#pragma once

#include <filesystem>

#include "tools/content/csv_table.h"

namespace Content {

class CastNames {
 public:
  explicit CastNames(const std::filesystem::path& content);
  void Check(const std::string& path, std::string_view text) const;  // logs each with its line

 private:
  struct Name {
    std::u16string letters;
    Cells lookalikes;  // correct words that look like it: the column "but" of wording/terms.csv
  };
  std::vector<Name> names_;
};

}  // namespace Content
