/*
 * Turns the names in templates into a component and a path inside it, then writes values there.
 * The finders return a Member, which only refers to the component and to the caller's text, so
 * both must outlive it. FieldFiller replaces each "[]" in the path with an index before it passes
 * the value on.
 */
#include "engine/templates/members.h"

#include <fmt/format.h>

#include "engine/object.h"

const ComponentType& ComponentNamed(std::string_view name) {
  if (const ComponentType* type = FindComponentType(name)) return *type;
  // A type inside a namespace has a qualified name, so this suggests "Shop::Badge" to a template
  // that says just "Badge".
  for (const ComponentType* type : AllComponentTypes())
    if (type->name.ends_with(fmt::format("::{}", name)))
      throw BadValue(fmt::format("there is no component {}, but {}", name, type->name));
  throw BadValue(fmt::format("there is no component {0}, or its .cpp lacks a KnownComponent<{0}>", name));
}

using Has = bool (*)(const Component& component, std::string_view name);

// Only the first step is looked up, "gauges" for "gauges[].label"; the rest of the path is left to
// FillMember.
static std::string_view FirstName(std::string_view path) { return path.substr(0, path.find_first_of(".[")); }
static bool HasField(const Component& component, std::string_view path) {
  return component.Type().Members().FindField(FirstName(path)) != nullptr;
}
static bool HasOperation(const Component& component, std::string_view name) {
  return component.Type().Members().FindOperation(name) != nullptr;
}

static Component* FindAbove(Object& here, std::string_view className) {
  for (Object* at = &here; at; at = at->Parent())
    for (Component* one : at->Components())
      if (one->Type().name == className) return one;
  return nullptr;
}

// The own component comes first, so "icon.color" is its field if it has an "icon". Only otherwise
// is the part before the dot taken as a class name.
static Member Find(std::string_view path, Object& here, Component* own, Has has) {
  if (own && has(*own, path)) return {*own, path};
  const size_t dot = path.find('.');
  Component* const above = dot == path.npos ? nullptr : FindAbove(here, path.substr(0, dot));
  if (above && has(*above, path.substr(dot + 1))) return {*above, path.substr(dot + 1)};
  if (!own) throw BadValue(fmt::format("the template has no {}", path));
  throw BadValue(fmt::format("{} has no {} in its Describe", own->Type().name, path));
}

Member FindField(std::string_view path, Object& here, Component* own) { return Find(path, here, own, &HasField); }
Member FindOperation(std::string_view name, Object& here, Component* own) {
  return Find(name, here, own, &HasOperation);
}

Member FindField(std::string_view path, std::span<Component* const> components) {
  for (Component* one : components)
    if (HasField(*one, path)) return {*one, path};
  throw BadValue(fmt::format("no component here has a field {}", path));
}

void FieldFiller::Fill(Member field, const FieldInput& input) {
  std::string path;
  // The first "gauges[].label" for a component becomes "gauges[0].label", the next
  // "gauges[1].label". The count belongs to the path resolved so far, so in "rows[].cells[]" the
  // cells are counted separately for "rows[0].cells" and "rows[1].cells". One filler must
  // therefore serve all lines that add to the same list.
  for (size_t list; (list = field.path.find("[]")) != field.path.npos; field.path.remove_prefix(list + 2)) {
    path += field.path.substr(0, list);
    path += fmt::format("[{}]", sizes_[{&field.component, path}]++);
  }
  path += field.path;
  FillMember(field.component.Type().Members(), &field.component, path, input);
}
