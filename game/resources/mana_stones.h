// Texts and links that every window must show in which mana stones are spent.
#pragma once

#include <string>

#include "util/ids.h"

namespace Manager {
struct Stones;
}

namespace Util {

bool IsManaStone(Manager::ItemID item);                                          // paid or free stones
std::string StoneSplit(std::string_view colour, const Manager::Stones& stones);  // "(有償分：1,000 無償分：1)"
void OpenSalesPage(std::string_view htmlName);                                   // opens the page over the scene
void OpenLegalNotice();  // the page that the law asks for wherever something is sold

}  // namespace Util
