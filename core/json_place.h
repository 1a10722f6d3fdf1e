// The path to a faulty value in a JSON document, for error messages. Code that reads only a part of the document can't
// tell the path; the caller that holds the whole document finds it with PlaceIn.
#pragma once

#include "core/json.h"

struct PlacedJsonError : JsonError {
  PlacedJsonError(const std::string& text, const Json& json);
  const void* place;  // identifies the value; equal for all copies of an object or list
};

std::string PlaceIn(const Json& whole, const JsonError& error);  // "user.cards[3]"; empty at the root, or when unknown
