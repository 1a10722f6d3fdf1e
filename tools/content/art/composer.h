// Composes SVG pictures from the parts and tables of content/cast/, whose README describes their language.
//
//   composer.Picture("portrait chara=3 expression=smile01", 256, 256)
//
// Such a text is a look: the name of a part, then settings.
#pragma once

#include <map>
#include <mutex>
#include <set>

#include "core/or_error.h"
#include "tools/content/csv_table.h"

namespace Content {

float WidthInLetters(std::string_view text);  // how many Japanese letters are as wide

class Composer {
 public:
  explicit Composer(std::filesystem::path folder);  // logs what is wrong with its files
  ~Composer();

  const std::filesystem::path& Folder() const { return folder_; }
  bool IsWhole() const;  // whether all its parts could be read

  // The part's viewBox fills the picture; what doesn't fit its shape is cut off.
  OrError<std::string> Picture(std::string_view look, int width, int height) const;

  // A figure's layer: as large as the part's viewBox, trimmed, with its pivot at the part's origin.
  OrError<std::string> Layer(std::string_view look) const;

  // Replaces each $name by the value of that setting.
  OrError<std::string> Fill(std::string_view text, std::string_view settings) const;

  // A table is named by its first column. Setting that name to a row's first cell sets the other columns, too.
  const CsvTable* Table(std::string_view name) const;
  void AddTable(CsvTable table);

 private:
  class Writer;
  struct Parts;

  std::optional<std::string> Unread(std::string_view settings) const;  // the first setting that nothing reads
  void Blame(const Cells& row, std::string_view setting, std::string_view missing) const;

  std::filesystem::path folder_;
  std::unique_ptr<Parts> parts_;
  std::map<std::string, CsvTable, std::less<>> tables_;
  mutable std::mutex blaming_;
  mutable std::set<std::pair<const Cells*, std::string>> blamed_;  // logged faults: a table's row and a setting
};

}  // namespace Content
