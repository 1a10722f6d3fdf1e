#pragma once

#include <filesystem>

#include "tools/content/csv_table.h"

namespace Content {

// Finds where people wrote the texts of a generated row, in the module that makes the file, its plans, lines/ or
// stories/: "content/generate/gachas.py: line 88". That is the line with the blamed cell, or else with most of the
// row's Japanese words. Empty if there is none.
std::string PlaceWritten(const std::filesystem::path& generated, std::string_view blamed, const Cells& row);

// The module that makes a generated file; empty for others.
std::filesystem::path ModuleOf(const std::filesystem::path& generated);

// Whether a line has a word that isn't a part of a longer one.
bool HasWord(std::string_view line, std::string_view word);

}  // namespace Content
