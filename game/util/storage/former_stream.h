// The binary object stream in which earlier versions stored lists and dictionaries (published as MS-NRBF).
#pragma once

#include "core/formats/bytes.h"

bool IsFormerStream(std::string_view data);

// The same list or dictionary as MessagePack. Knows lists of integers and enumerations, and dictionaries from integers,
// enumerations or texts to integers, enumerations, floats, texts or such lists; anything else is a fault.
OrError<Bytes> ReadFormerStream(std::string_view data);
