#pragma once

#include "core/or_error.h"

using Bytes = std::string;  // of a file or a reply
