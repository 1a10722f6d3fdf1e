// RequestOf<Purpose>(object): the latest request that was made for an object. The LatestRequest is created at the first
// use, beside the object's components, and ends with the object.
#pragma once

#include "engine/callback.h"
#include "engine/object.h"

template <class Purpose>
LatestRequest& RequestOf(Object& object) {
  struct Request : Component {
    LatestRequest latest;
  };
  Request* const known = object.Get<Request>();
  return (known ? *known : object.Add<Request>()).latest;
}
