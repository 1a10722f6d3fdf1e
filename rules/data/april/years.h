// The years that have an April game.
#pragma once

enum class AfYear : int32_t { Y20, Y21, Y22, Y23, Y24, Y25, Y26 };

namespace AfUtil {
constexpr int firstYear = 2020;
}
