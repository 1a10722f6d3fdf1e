#pragma once

#include <filesystem>

namespace Content {

// Reports each line that calls a thing by another word than content/wording/terms.csv: in the texts of the content, the
// game and the servers.
void CheckTerms(const std::filesystem::path& program);

}  // namespace Content
