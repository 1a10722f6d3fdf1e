// What a walk leaves behind when the game crashes. From then on the log tells the lines that led to an exception, too.
#pragma once

namespace Walks {

void CatchCrashes(std::function<void()> lastWords);  // prints the signal and the stack, runs lastWords and exits with 1
void KeepLastFrame(const std::string& path);         // draws the world as it is, without stepping it

}  // namespace Walks
