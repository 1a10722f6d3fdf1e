// What players do before they draw.
#pragma once

#include "server/gacha/sheets.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

constexpr std::string_view rarityNames[] = {"", "N", "R", "SR", "SSR"};

void Admit(Call& call, const GachaTable::Info& draw);            // gives the player all that lets them into this draw
void ChoosePickUps(Scene& scene, const GachaTable::Info& draw);  // if it asks for a choice, and has none yet

}  // namespace Rehearsal
