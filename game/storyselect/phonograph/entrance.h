// The ways to the phonograph from other screens. The magical house's map opens it as it arrives.
#pragma once

namespace Phonograph {

void GoThere();    // asks the server about the house first
void LoadScene();  // for a caller that has done so

}  // namespace Phonograph
