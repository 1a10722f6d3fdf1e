// Properties of characters in any script.
#pragma once

namespace Unicode {

bool IsNumber(char32_t character);  // a digit, or a number such as "Ⅳ" or "①"
bool RunsLeft(char32_t character);  // Hebrew, Arabic and their neighbours, with their marks

}  // namespace Unicode
