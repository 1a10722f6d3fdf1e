// What every window shows in which mana stones are spent.
#pragma once

#include <string>

namespace Util {

std::string StoneSplit(std::string_view colour, int paid, int free);  // "(有償分：2 無償分：1)"
void OpenSalesPage(std::string_view htmlName);                        // over the scene
void OpenLegalNotice();  // the page that the law asks for wherever something is sold

}  // namespace Util
