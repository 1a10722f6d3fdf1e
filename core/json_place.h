// Where in a JSON an error of reading it arose. Whoever reads a small part of it can't tell; whoever holds the whole
// can.
#pragma once

#include "core/json.h"

struct PlacedJsonError : JsonError {
  PlacedJsonError(const std::string& text, const Json& json);
  const void* place;  // the same for copies of an object or list
};

std::string PlaceIn(const Json& whole, const JsonError& error);  // "user.cards[3]"; empty at the root, or when unknown
