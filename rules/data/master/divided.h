// Lists inside a cell or setting, "3#5#8". An empty text has no parts.
#pragma once

namespace Manager {

std::vector<int> DivideCSVData(std::string_view text);      // throws std::invalid_argument for a wrong part
std::vector<int> DivideCSVDataSafe(std::string_view text);  // such a part counts as 0
std::vector<std::string> DivideCSVDataString(std::string_view text);

}  // namespace Manager
