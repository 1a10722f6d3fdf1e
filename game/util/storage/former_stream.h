// The binary object stream in which earlier versions stored lists and dictionaries (published as MS-NRBF).
#pragma once

#include "core/formats/bytes.h"

bool IsFormerStream(std::string_view data);

// Converts such a stream to MessagePack. It may hold a list of integers or enumerations, or a dictionary from integers,
// enumerations or texts to integers, enumerations, floats, texts or such lists. Returns an error for anything else.
OrError<Bytes> ReadFormerStream(std::string_view data);
