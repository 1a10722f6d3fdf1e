// What most rules use and hardly ever changes. It is compiled once, and comes with every file.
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
