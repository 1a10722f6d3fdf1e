/*
 * Builds the table of a class's fields and operations. A field's functions join two parts: a
 * locator that finds the field in its owner, and the functions of its value type, which work on a
 * bare address. Lookups search the names in order.
 */
#include "engine/description.h"

#include <fmt/format.h>
#include <map>

#include "engine/object.h"

void Description::AddField(std::string_view name, const Locator& locate, const ValueType& type, Binding binding) {
  // Holds its own copy of the locator, since the entry outlives this call. The const_cast lets one
  // locator serve const owners as well.
  const auto at = [locate](const void* owner) { return locate(const_cast<void*>(owner)); };
  FieldEntry& field =
      fields_.emplace_back(FieldEntry{.name = name, .elements = type.elements, .members = type.members});
  // Capturing the type by reference works because the templates pass a static valueType.
  field.fill = [at, &type](void* owner, std::string_view path, const FieldInput& input) {
    type.fill(at(owner), path, input);
  };
  field.copy = [at, &type](const void* from, void* to, const Copying& copying) {
    type.copy(at(from), at(to), copying);
  };
  if (binding == Binding::Required)
    field.findEmptyRef = [at, &type](const void* owner) { return type.findEmptyRef(at(owner)); };
  if (const NumberType* numbers = type.numbers)
    field.numbers = {numbers->read, [at, numbers](const void* owner) { return numbers->get(at(owner)); },
                     [at, numbers](void* owner, const Vec4& value) { numbers->set(at(owner), value); },
                     numbers->hasBetween};
}

void Description::AddOperation(std::string_view name, bool takesArgument, void (*check)(const FieldInput&),
                               void (*call)(void*, const FieldInput&)) {
  operations_.push_back({name, takesArgument, check, call});
}

template <class Entry>
static const Entry* FindEntry(const std::vector<Entry>& entries, std::string_view name) {
  // Of two entries with the same name, the first is found. Adding an entry may move the vector, so
  // pointers returned earlier don't outlast that.
  const auto found = std::ranges::find(entries, name, &Entry::name);
  return found == entries.end() ? nullptr : &*found;
}

const Description::FieldEntry* Description::FindField(std::string_view name) const { return FindEntry(fields_, name); }
const Description::OperationEntry* Description::FindOperation(std::string_view name) const {
  return FindEntry(operations_, name);
}
