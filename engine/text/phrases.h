// Where lines may end, and where they end well: Japanese has no spaces, so the kinds of letters tell the phrases.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Whether the line may end after each letter: a LINEBREAK_... of <linebreak.h>.
std::vector<char> FindBreaks(const std::u32string& letters);

// How badly a line reads that begins with letter i, in the middle of a paragraph. To compare: a line that is half
// empty counts 0.25, one that begins with a phrase at most 0.3.
float HarmOfBreak(std::u32string_view letters, size_t i);
