// The twins guide in an elder's words, and now and then like the children that they look.
#pragma once

#include <string>

// Such a line of a MiniTutorialStep: the plate on its balloon says that the guide is in high spirits.
std::string Merrily(std::string_view line);
