// Properties of characters in any script.
#pragma once

namespace Unicode {

bool IsNumber(char32_t character);  // a digit, or a number such as "Ⅳ" or "①"

}
