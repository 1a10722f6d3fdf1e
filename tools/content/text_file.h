#pragma once

#include <filesystem>

namespace Content {

// A text without what editors on Windows add: a byte order mark, and a "\r" at the end of each line.
std::string AsText(std::string_view text);
std::string ReadText(const std::filesystem::path& file);  // empty if it can't be read
bool IsHidden(const std::filesystem::path& file);         // such as an editor's lock beside an open file

}  // namespace Content
