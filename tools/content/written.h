#pragma once

#include <filesystem>
#include <optional>

namespace Content {

// "content/plans/cards.csv: line 71": where people wrote what became a cell of a generated sheet or list, or a line of
// a generated story. Rows and columns count from 0. Nothing for other files, or if the generator doesn't know it. The
// first call for a generated file runs the generator, which takes a second.
std::optional<std::string> PlaceWritten(const std::filesystem::path& file, size_t row, size_t column);

}  // namespace Content
