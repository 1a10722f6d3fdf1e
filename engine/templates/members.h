// Finds components, their fields and operations by the names that templates use. An unknown name throws BadValue.
#pragma once

#include <map>

#include "engine/description.h"

struct Member {
  Component& component;
  std::string_view path;  // "icon", "gauges[].label", "Close"
};

const ComponentType& ComponentNamed(std::string_view name);

// "name" belongs to the template's own component, "Class.name" to the nearest component of that class, from here up.
Member FindField(std::string_view path, Object& here, Component* own);
Member FindOperation(std::string_view name, Object& here, Component* own);

// Finds the field in the first of these components that has it.
Member FindField(std::string_view path, std::span<Component* const> components);

// Fills fields, and counts the elements that lists have been given: each "[]" stands for the next one.
class FieldFiller {
 public:
  void Fill(Member field, const FieldInput& input);

 private:
  std::map<std::pair<const Component*, std::string>, int> sizes_;
};
