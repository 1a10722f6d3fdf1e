// What other features ask about the April games.
#pragma once

namespace AfUtil {

bool HasAF2025Data();
void ResetTopOpenFlag();  // no top screen of them is open any more

}  // namespace AfUtil
