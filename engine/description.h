// What a class tells of itself: the fields that templates fill and copies take over, the operations they may call.
#pragma once

#include "engine/component.h"
#include "engine/field_value.h"
#include "engine/numbers.h"
#include "engine/object.h"

class Description {
 public:
  // A template must say where its references lead.
  template <class Class, class V>
  void Field(std::string_view name, V Class::* member) {
    OptionalField(name, member);
    fields_.back().findEmptyRef = [member](const void* owner) {
      return FindEmptyRef(From<Class>(const_cast<void*>(owner))->*member);
    };
  }

  // A field whose references a template may leave out: code fills them, or does without.
  template <class Class, class V>
  void OptionalField(std::string_view name, V Class::* member) {
    fields_.push_back({name,
                       [member](void* owner, std::string_view path, const FieldInput& input) {
                         FillValue(From<Class>(owner)->*member, path, input);
                       },
                       [member](const void* from, void* to, const Copying& copying) {
                         CopyValue(From<Class>(const_cast<void*>(from))->*member, From<Class>(to)->*member, copying);
                       },
                       elementsOf<V>,
                       MembersOf<V>()});
    AddNumbers<V>([member](const void* owner) { return From<Class>(const_cast<void*>(owner))->*member; },
                  [member](void* owner, const V& value) { From<Class>(owner)->*member = value; });
  }

  // A field behind functions, where a change has consequences. Copies and templates use them too.
  template <class Class, class Got, class Set>
  void Property(std::string_view name, Got (Class::*get)() const, void (Class::*set)(Set)) {
    using V = std::remove_cvref_t<Set>;
    fields_.push_back({name,
                       [get, set](void* owner, std::string_view path, const FieldInput& input) {
                         V value{};
                         if (!path.empty()) value = (From<Class>(owner)->*get)();
                         FillValue(value, path, input);
                         (From<Class>(owner)->*set)(value);
                       },
                       [get, set](const void* from, void* to, const Copying& copying) {
                         const V& original = (From<Class>(const_cast<void*>(from))->*get)();
                         V value{};
                         CopyValue(original, value, copying);
                         (From<Class>(to)->*set)(value);
                       }});
    AddNumbers<V>([get](const void* owner) { return (From<Class>(const_cast<void*>(owner))->*get)(); },
                  [set](void* owner, const V& value) { (From<Class>(owner)->*set)(value); });
  }

  // Called by name with no or one argument.
  template <class Class, class... Arg>
    requires(sizeof...(Arg) <= 1)
  void Operation(std::string_view name, void (Class::*operation)(Arg...)) {
    using Values = std::tuple<std::remove_cvref_t<Arg>...>;
    operations_.push_back({name, sizeof...(Arg) > 0, [](const FieldInput& argument) { Read<Values>(argument); },
                           [operation](void* owner, const FieldInput& argument) {
                             Values values = Read<Values>(argument);
                             std::apply([&](auto&... value) { (From<Class>(owner)->*operation)(value...); }, values);
                           }});
  }

  struct FieldEntry {
    std::string_view name;
    std::function<void(void* owner, std::string_view path, const FieldInput& input)> fill;
    std::function<void(const void* from, void* to, const Copying& copying)> copy;
    int elements = 0;                           // of an array; -1: of a list
    const Description& (*members)() = nullptr;  // of a record, or of the records in a list
    std::function<std::optional<std::string>(const void* owner)> findEmptyRef;  // may be none
    std::optional<NumberAccess> numbers;                                        // for what is made of numbers
  };
  struct OperationEntry {
    std::string_view name;
    bool takesArgument;
    void (*check)(const FieldInput& argument);  // throws BadValue when it can't take that
    std::function<void(void* owner, const FieldInput& argument)> call;
  };
  const FieldEntry* FindField(std::string_view name) const;
  const OperationEntry* FindOperation(std::string_view name) const;
  const std::vector<FieldEntry>& Fields() const { return fields_; }
  const std::vector<OperationEntry>& Operations() const { return operations_; }

 private:
  template <class V>
  static constexpr int elementsOf = 0;
  template <class V>
  static constexpr int elementsOf<std::vector<V>> = -1;
  template <class V, size_t N>
  static constexpr int elementsOf<std::array<V, N>> = int(N);

  template <class V>
  static auto MembersOf() -> const Description& (*)() {
    if constexpr (HasMembers<V>)
      return [] -> const Description& { return DescriptionBy(&V::Describe); };
    else if constexpr (elementsOf<V> != 0)
      return MembersOf<typename V::value_type>();
    else
      return nullptr;
  }

  // Of the field that was added last.
  template <class V, class Get, class Set>
  void AddNumbers(Get get, Set set) {
    if constexpr (MadeOfNumbers<V>)
      fields_.back().numbers = {[](std::string_view text) {
                                  V value{};
                                  ReadValue(text, value);
                                  return ToNumbers(value);
                                },
                                [get](const void* owner) { return ToNumbers<V>(get(owner)); },
                                [set](void* owner, const Vec4& numbers) { set(owner, FromNumbers<V>(numbers)); },
                                !std::is_same_v<V, bool>};
  }

  template <class Values>
  static Values Read(const FieldInput& argument) {
    Values values;
    std::apply([&](auto&... value) { (FillValue(value, "", argument), ...); }, values);
    return values;
  }

  // Components are reached through their common base, described values as they are.
  template <class Class>
  static Class* From(void* owner) {
    if constexpr (std::is_base_of_v<Component, Class>)
      return static_cast<Class*>(static_cast<Component*>(owner));
    else
      return static_cast<Class*>(owner);
  }

  std::vector<FieldEntry> fields_;
  std::vector<OperationEntry> operations_;
};
