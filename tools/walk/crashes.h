// What a walk leaves behind when the game crashes. Once CatchCrashes was called, the log also tells which lines led to
// an exception.
#pragma once

namespace Walks {

void CatchCrashes(std::function<void()> lastWords);  // prints the signal and the stack, runs lastWords and exits with 1
void KeepLastFrame(const std::string& path);         // saves a picture of the game's current state in this file

}  // namespace Walks
