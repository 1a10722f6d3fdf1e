// Finds places where a line may end, and where it ends well. Japanese has no spaces, so phrases are recognised by the
// kinds of letters.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Returns for each letter whether the line may end after it: a LINEBREAK_... of <linebreak.h>.
std::vector<char> FindBreaks(const std::u32string& letters);

// Returns how badly a line reads that begins with letter i in the middle of a paragraph. For comparison: a half-empty
// line counts 0.25, and a line that begins with a phrase at most 0.3.
float HarmOfBreak(std::u32string_view letters, size_t i);
