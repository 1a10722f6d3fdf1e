#pragma once

#include "core/or_error.h"

using Bytes = std::string;  // raw bytes, such as the content of a file or reply
