// The lengths that the player's own texts may have, in 16-bit units.
#pragma once

namespace Manager {

constexpr size_t longestName = 5, longestNickname = 12, longestComment = 30;

}  // namespace Manager
