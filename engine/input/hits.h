// What lies at a point of the screen.
#pragma once

#include "core/geometry.h"
#include "engine/component_type.h"

class Object;

Object* TopmostAt(Vec2 point);
bool Handles(const Object& object, Hook hook);  // a running component of it overrides the hook
float DragStart();                              // how far a finger moves before that is a drag, in pixels
