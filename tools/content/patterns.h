// Patterns in braces, by which one row of a list stands for many:
//   {1..21}  {north|south}    once for each of these; {#} is the value of the first such pattern, {#2} of the second
//   {7.model_name}            once for each row of sheet 7; the column is given by its name or its number from 0
#pragma once

#include <map>

#include "core/or_error.h"
#include "tools/content/csv_table.h"

namespace Content {

class Patterns {
 public:
  explicit Patterns(std::filesystem::path sheets) : folder_(std::move(sheets)) {}

  // A sheet that doesn't exist has no rows, and a row whose cell for the name is empty is left out.
  OrError<std::vector<Cells>> Expand(const Cells& row);

  const CsvTable& Sheet(int index);

 private:
  OrError<std::vector<Cells>> ExpandFirst(const Cells& row, const std::string& pattern, int& choices);
  OrError<std::vector<Cells>> ExpandSheet(const Cells& row, int index);

  std::filesystem::path folder_;
  std::map<int, CsvTable> sheets_;
};

}  // namespace Content
