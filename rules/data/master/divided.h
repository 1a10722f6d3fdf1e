// Splits lists inside a cell or setting, such as "3#5#8". An empty text gives an empty list.
#pragma once

namespace Manager {

std::vector<int> DivideCSVData(std::string_view text);  // throws std::invalid_argument for a part that isn't a number
std::vector<int> DivideCSVDataSafe(std::string_view text);  // a part that isn't a number counts as 0
std::vector<std::string> DivideCSVDataString(std::string_view text);

}  // namespace Manager
