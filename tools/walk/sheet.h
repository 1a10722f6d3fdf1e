// A walk's pictures on one sheet, to be looked at in one go.
#pragma once

namespace Walks {

// Lays the files RESULTS.NAME.png out, each above its name, and returns the path, RESULTS.SHEET.png. Missing ones are
// left out.
std::string WriteSheet(const std::string& results, const std::vector<std::string>& names,
                       std::string_view sheet = "sheet");

}  // namespace Walks
