// The precompiled header: what most of the game's files include and what hardly ever changes.
#pragma once

#include "rules/precompiled.h"
// The headers below rely on rules/precompiled.h.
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
