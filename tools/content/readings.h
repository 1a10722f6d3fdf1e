// Shows how lines are read aloud, to find what content/cast/readings.csv should mend.
#pragma once

#include "tools/content/catalogue.h"

namespace Content {

// Prints each spoken text once that contains the word, with its reading.
void ListReadings(const Catalogue& catalogue, std::string_view word);

}  // namespace Content
