#pragma once

#include "engine/ref.h"

class Component;

// An operation of a component that a template bound to an event or a clip, with its constant argument if any.
struct BoundCall {
  Ref<Component> target;
  std::string operation;
  std::optional<std::string> argument;

  void Run(std::string_view given = {}) const;  // given: the event's own value
};
