// The web pages that the game shows.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

// Marks with <wbr> where a line of running text may end. The style sheet keeps the letters between together, as
// browsers would part Japanese words anywhere. Each paragraph, list item or label stands on a line of its own.
Bytes MarkPhrases(std::string_view page);

}  // namespace Content
