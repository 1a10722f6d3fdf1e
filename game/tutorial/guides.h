// The guides who explain the game: awakened forms, which walk across the screen as mini characters.
#pragma once

#include "util/ids.h"

constexpr Manager::MissionCharaId homeGuide{24};                     // leads through the first days
constexpr Manager::MissionCharaId elderGuide{44}, youngerGuide{54};  // the twins
