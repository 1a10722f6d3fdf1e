// What other features ask about the April games.
#pragma once

#include "util/common_se.h"

namespace AfUtil {

bool HasAF2025Data();
std::string_view GetEndEventWindowMainText();  // the game of the year is over
Manager::CommonSE GetEndEventWindowButtonSE();
void ResetTopOpenFlag();  // no top screen of them is open any more

}  // namespace AfUtil
