// Headers that most rules use and that hardly ever change. They are precompiled, and included in every file.
#pragma once

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <map>
#include <ranges>
#include <set>
#include <unordered_map>

#include "core/core.h"
#include "core/date_time.h"
#include "core/json.h"
#include "core/log.h"
#include "core/ordered_map.h"
