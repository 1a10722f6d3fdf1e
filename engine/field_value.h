// How values of each type that a field may have are filled from templates and copied between components.
#pragma once

#include <charconv>
#include <stdexcept>

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/bound_call.h"
#include "engine/event.h"
#include "engine/ref.h"

class Description;
class Object;

// Thrown when a template gives a field a value that it can't hold; the message says which values it takes.
struct BadValue : std::runtime_error {
  using std::runtime_error::runtime_error;
};

const Description& DescriptionBy(void (*describe)(Description&));  // creates the description at the first call

// What a template gives to a field: text, an object of its own tree, or an operation.
struct FieldInput {
  std::string_view text;
  Object* object = nullptr;
  const BoundCall* call = nullptr;
};

// Maps the objects of a copied tree to their copies, and all other objects to themselves.
class Copying {
 public:
  Object* Find(Object* original) const;
  Component* Find(Component* original) const;
};

// Throws BadValue if the target lacks the operation, or if the operation can't take the call's argument. givesValue:
// whether the event passes a value, which serves as the argument when the call has none.
void CheckCall(const BoundCall& call, bool givesValue);
Component* FindComponent(Object& object, const std::function<bool(Component&)>& matches);
Object& TemplateNamed(std::string_view name);  // throws BadValue when there is none

std::vector<float> ReadNumbers(std::string_view text, size_t least, size_t most);  // "3,4.5"

void ReadValue(std::string_view text, bool& value);
void ReadValue(std::string_view text, int& value);
void ReadValue(std::string_view text, float& value);
void ReadValue(std::string_view text, double& value);
void ReadValue(std::string_view text, std::string& value);
void ReadValue(std::string_view text, Vec2& value);    // "3,4"
void ReadValue(std::string_view text, Vec3& value);    // "3,4" or "3,4,5"
void ReadValue(std::string_view text, Edges& value);   // "3" on all sides, or "left,bottom,right,top"
void ReadValue(std::string_view text, Colour& value);  // "#rrggbb", "#rrggbbaa" or a name such as "white"

Vec3 ReadAxes(std::string_view text, Vec3 each);  // "3,4,5"; a single number is multiplied by `each`

// Enumerations: define `std::span<const EnumName<E>> NamesOf(E)` beside E.
template <class E>
struct EnumName {
  std::string_view name;
  E value;
};
template <class E>
  requires std::is_enum_v<E>
void ReadValue(std::string_view text, E& value) {
  for (const EnumName<E>& one : NamesOf(E{}))
    if (one.name == text) return void(value = one.value);
  throw BadValue("no such name: " + std::string(text));
}

template <class T>
void ReadValue(std::string_view text, Asset<T>& value) {
  value = std::static_pointer_cast<T>(LookUpAsset(TypeName<T>(), text));
  if (!value) throw BadValue("no " + std::string(TypeName<T>()) + " is called " + std::string(text));
}

// Binds a reference to an object: to the object itself, or to its component of the wanted class.
template <class T>
void BindValue(Object& target, Ref<T>& value) {
  if constexpr (std::is_same_v<T, Object>) {
    value = target;
  } else {
    Component* found = FindComponent(target, [](Component& one) { return dynamic_cast<T*>(&one) != nullptr; });
    if (!found) throw BadValue("the object has no " + std::string(TypeName<T>()));
    value = dynamic_cast<T*>(found);
  }
}

template <class V>
concept HasMembers = requires(Description& d) { V::Describe(d); };

// Fills a value, or the part of it that the path names: ".member", "[2]", "[]" for one more element.
template <class V>
void FillValue(V& value, std::string_view path, const FieldInput& input);
template <class V>
void FillValue(std::vector<V>& list, std::string_view path, const FieldInput& input);
template <class V, size_t N>
void FillValue(std::array<V, N>& list, std::string_view path, const FieldInput& input);
void FillMember(const Description& description, void* value, std::string_view path, const FieldInput& input);
size_t TakeIndex(std::string_view& path, size_t size);  // cuts "[2]" off the path

template <class V>
void FillValue(std::vector<V>& list, std::string_view path, const FieldInput& input) {
  if (path.empty()) path = "[]";
  const size_t index = TakeIndex(path, list.size());
  if (index >= list.size()) list.resize(index + 1);
  FillValue(list[index], path, input);
}
template <class V, size_t N>
void FillValue(std::array<V, N>& list, std::string_view path, const FieldInput& input) {
  const size_t index = TakeIndex(path, 0);
  if (index >= N) throw BadValue("there are only " + std::to_string(N));
  FillValue(list[index], path, input);
}
template <class T>
void FillValue(Ref<T>& value, std::string_view path, const FieldInput& input) {
  if (!path.empty()) throw BadValue("takes an object, not a part of one");
  BindValue(input.object ? *input.object : TemplateNamed(input.text), value);
}
template <class... Args>
void FillValue(Event<Args...>& event, std::string_view, const FieldInput& input) {
  if (!input.call) throw BadValue("an event takes an operation");
  CheckCall(*input.call, sizeof...(Args) > 0);
  event.Bound().push_back(*input.call);
}
template <class V>
void FillValue(V& value, std::string_view path, const FieldInput& input) {
  if constexpr (HasMembers<V>) {
    static const Description& description = DescriptionBy(&V::Describe);
    FillMember(description, &value, path, input);
  } else {
    if (input.object || input.call || !path.empty()) throw BadValue("takes a plain value");
    ReadValue(input.text, value);
  }
}

// Returns the path to the first empty reference in a value, such as ".label".
std::optional<std::string> FindEmptyMember(const Description& description, const void* value);
template <class V>
std::optional<std::string> FindEmptyRef(const V& value) {
  if constexpr (!HasMembers<V>)
    return std::nullopt;
  else
    return FindEmptyMember(DescriptionBy(&V::Describe), &value);
}
template <class T>
std::optional<std::string> FindEmptyRef(const Ref<T>& value) {
  return value ? std::nullopt : std::optional("");
}
template <class T>
std::optional<std::string> FindEmptyRef(const std::vector<Ref<T>>& list) {
  return list.empty() ? std::optional("[]") : std::nullopt;
}
template <class T, size_t N>
std::optional<std::string> FindEmptyRef(const std::array<Ref<T>, N>& list) {
  const auto empty = std::ranges::find(list, Ref<T>());
  return empty == list.end() ? std::nullopt : std::optional("[" + std::to_string(empty - list.begin()) + "]");
}

template <class V>
void CopyValue(const V& from, V& to, const Copying& copying);
template <class V>
void CopyValue(const std::vector<V>& from, std::vector<V>& to, const Copying& copying);
template <class V, size_t N>
void CopyValue(const std::array<V, N>& from, std::array<V, N>& to, const Copying& copying);
void CopyMembers(const Description& description, const void* from, void* to, const Copying& copying);

template <class V>
void CopyValue(const std::vector<V>& from, std::vector<V>& to, const Copying& copying) {
  to.resize(from.size());
  for (size_t i = 0; i < from.size(); ++i) CopyValue(from[i], to[i], copying);
}
template <class V, size_t N>
void CopyValue(const std::array<V, N>& from, std::array<V, N>& to, const Copying& copying) {
  for (size_t i = 0; i < N; ++i) CopyValue(from[i], to[i], copying);
}
template <class T>
void CopyValue(const Ref<T>& from, Ref<T>& to, const Copying& copying) {
  if constexpr (std::is_same_v<T, Object>)
    to = copying.Find(from.Get());
  else
    to = dynamic_cast<T*>(copying.Find(from.Get()));
}
template <class... Args>
void CopyValue(const Event<Args...>& from, Event<Args...>& to, const Copying& copying) {
  to.Bound() = from.Bound();
  for (BoundCall& call : to.Bound()) {
    call.target = copying.Find(call.target.Get());
    call.object = copying.Find(call.object.Get());
  }
}
template <class V>
void CopyValue(const V& from, V& to, const Copying& copying) {
  if constexpr (HasMembers<V>) {
    static const Description& description = DescriptionBy(&V::Describe);
    CopyMembers(description, &from, &to, copying);
  } else {
    to = from;
  }
}
