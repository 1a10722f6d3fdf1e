// What most of the game's files use and hardly ever changes. It is compiled once, and comes with every file.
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
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/object.h"
#include "engine/task.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/button.h"
#include "engine/widgets/canvas_group.h"
#include "engine/world.h"
