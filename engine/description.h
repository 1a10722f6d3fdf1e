// Description: the fields of a class that templates fill and copies take over, and the operations that templates call.
#pragma once

#include "engine/component.h"
#include "engine/field_value.h"
#include "engine/numbers.h"
#include "engine/object.h"

class Description {
 public:
  // Fields and operations under their own names: d.Members<&T::label, &T::Close>(). A template must bind every Ref.
  template <auto... members>
  void Members() {
    (AddMember<members>(members, Binding::Required), ...);
  }

  // Fields whose references a template may leave unbound: code fills them, or does without.
  template <auto... members>
  void OptionalMembers() {
    (AddMember<members>(members, Binding::Optional), ...);
  }

  // Like Members and OptionalMembers, for one field that templates know by another name.
  template <class Class, class V>
  void Field(std::string_view name, V Class::* member) {
    AddField(name, LocatorOf(member), valueType<V>, Binding::Required);
  }
  template <class Class, class V>
  void OptionalField(std::string_view name, V Class::* member) {
    AddField(name, LocatorOf(member), valueType<V>, Binding::Optional);
  }

  // A field behind a getter and a setter. Copies and templates use them too.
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
    if constexpr (MadeOfNumbers<V>)
      fields_.back().numbers = {
          numberType<V>.read,
          [get](const void* owner) { return ToNumbers<V>((From<Class>(const_cast<void*>(owner))->*get)()); },
          [set](void* owner, const Vec4& numbers) { (From<Class>(owner)->*set)(FromNumbers<V>(numbers)); },
          numberType<V>.hasBetween};
  }

  struct FieldEntry {
    std::string_view name;
    std::function<void(void* owner, std::string_view path, const FieldInput& input)> fill;
    std::function<void(const void* from, void* to, const Copying& copying)> copy;
    int elements = 0;                           // the number of elements of an array; -1 for a list
    const Description& (*members)() = nullptr;  // the fields of a record, or of the records in a list
    std::function<std::optional<std::string>(const void* owner)> findEmptyRef;  // unset for an optional field
    std::optional<NumberAccess> numbers;                                        // set for values made of numbers
  };
  struct OperationEntry {
    std::string_view name;
    bool takesArgument;
    void (*check)(const FieldInput& argument);  // throws BadValue when the operation can't take this argument
    void (*call)(void* owner, const FieldInput& argument);
  };
  const FieldEntry* FindField(std::string_view name) const;
  const OperationEntry* FindOperation(std::string_view name) const;
  const std::vector<FieldEntry>& Fields() const { return fields_; }
  const std::vector<OperationEntry>& Operations() const { return operations_; }

 private:
  enum class Binding { Required, Optional };
  using Locator = std::function<void*(void* owner)>;  // returns the address of a field in its owner

  template <class V>
  static constexpr int elementsOf = 0;
  template <class V>
  static constexpr int elementsOf<std::vector<V>> = -1;
  template <class V, size_t N>
  static constexpr int elementsOf<std::array<V, N>> = int(N);

  template <class V>
  static constexpr auto MembersOf() -> const Description& (*)() {
    if constexpr (HasMembers<V>)
      return [] -> const Description& { return DescriptionBy(&V::Describe); };
    else if constexpr (elementsOf<V> != 0)
      return MembersOf<typename V::value_type>();
    else
      return nullptr;
  }

  // The functions for one type of value, shared by all fields of that type: a field itself compiles to one small
  // function.
  struct NumberType {
    Vec4 (*read)(std::string_view text);
    Vec4 (*get)(const void* value);
    void (*set)(void* value, const Vec4& numbers);
    bool hasBetween;  // whether values between two others exist; false for bool
  };
  struct ValueType {
    void (*fill)(void* value, std::string_view path, const FieldInput& input);
    void (*copy)(const void* from, void* to, const Copying& copying);
    std::optional<std::string> (*findEmptyRef)(const void* value);
    int elements;
    const Description& (*members)();
    const NumberType* numbers;  // null unless clips can animate it
  };

  template <class V>
  static constexpr NumberType numberType = {
      [](std::string_view text) {
        V value{};
        ReadValue(text, value);
        return ToNumbers(value);
      },
      [](const void* value) { return ToNumbers(*static_cast<const V*>(value)); },
      [](void* value, const Vec4& numbers) { *static_cast<V*>(value) = FromNumbers<V>(numbers); },
      !std::is_same_v<V, bool>};

  template <class V>
  static constexpr const NumberType* NumbersOf() {
    if constexpr (MadeOfNumbers<V>) return &numberType<V>;
    return nullptr;
  }

  template <class V>
  static constexpr ValueType valueType = {[](void* value, std::string_view path, const FieldInput& input) {
                                            FillValue(*static_cast<V*>(value), path, input);
                                          },
                                          [](const void* from, void* to, const Copying& copying) {
                                            CopyValue(*static_cast<const V*>(from), *static_cast<V*>(to), copying);
                                          },
                                          [](const void* value) { return FindEmptyRef(*static_cast<const V*>(value)); },
                                          elementsOf<V>,
                                          MembersOf<V>(),
                                          NumbersOf<V>()};

  void AddField(std::string_view name, const Locator& locate, const ValueType& type, Binding binding);
  void AddOperation(std::string_view name, bool takesArgument, void (*check)(const FieldInput&),
                    void (*call)(void* owner, const FieldInput&));

  template <class Class, class V>
  static Locator LocatorOf(V Class::* member) {
    return [member](void* owner) -> void* { return &(From<Class>(owner)->*member); };
  }

  template <auto member, class Class, class V>
    requires std::is_object_v<V>
  void AddMember(V Class::*, Binding binding) {
    constexpr std::string_view name = MemberName<member>();
    AddField(name, +[](void* owner) -> void* { return &(From<Class>(owner)->*member); }, valueType<V>, binding);
  }
  template <auto operation, class Class, class... Arg>
  void AddMember(void (Class::*)(Arg...), Binding) {
    constexpr std::string_view name = MemberName<operation>();
    AddOperation(
        name, sizeof...(Arg) > 0, &Check<Arg...>,
        +[](void* owner, const FieldInput& argument) { Call(operation, owner, argument); });
  }

  template <class Arg>
  static std::remove_cvref_t<Arg> Read(const FieldInput& argument) {
    std::remove_cvref_t<Arg> value{};
    FillValue(value, "", argument);
    return value;
  }
  template <class... Arg>
  static void Check([[maybe_unused]] const FieldInput& argument) {
    static_assert(sizeof...(Arg) <= 1, "an operation takes no or one argument");
    (Read<Arg>(argument), ...);
  }
  template <class Class>
  static void Call(void (Class::*operation)(), void* owner, const FieldInput&) {
    (From<Class>(owner)->*operation)();
  }
  template <class Class, class Arg>
  static void Call(void (Class::*operation)(Arg), void* owner, const FieldInput& argument) {
    auto value = Read<Arg>(argument);
    (From<Class>(owner)->*operation)(value);
  }

  // `owner` points to the Component base of a component, and to any other described value itself.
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
