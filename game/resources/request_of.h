// RequestOf<Purpose>(object): the newest request on behalf of an object. It is made at the first use, beside the
// object's components, and ends with the object.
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
