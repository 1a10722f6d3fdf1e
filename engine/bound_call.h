#pragma once

#include "engine/ref.h"

class Component;
class Object;

// An operation of a component that a template bound to an event or a clip, with its constant argument if any: a value
// or an object of the template.
struct BoundCall {
  Ref<Component> target;
  std::string operation;
  std::optional<std::string> argument;
  Ref<Object> object;

  void Run(std::string_view given = {}) const;  // given: the event's own value, used if there is no constant argument
};
