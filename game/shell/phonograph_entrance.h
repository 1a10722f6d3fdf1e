// The ways to the phonograph from other screens. They load the magical house's map, which opens the phonograph.
#pragma once

namespace Phonograph {

enum class Return { ToHome, ToHouse };  // the tab that Home shows afterwards

void GoThere(Return back = Return::ToHome);    // asks the server about the house first
void LoadScene(Return back = Return::ToHome);  // for a caller that has done so

}  // namespace Phonograph
