// What the engine knows about a component class: its name, its hooks, its fields and operations.
#pragma once

#include "core/type_name.h"

class Component;
class Description;

// The hooks that a class overrides, one bit each; see Component.
enum class Hook : uint32_t {
  PhysicsStep,
  Update,
  Animate,
  LateUpdate,
  Pose,
  AppPause,
  Moved,
  GroupChanged,
  RoomChanged,
  Arrange,
  PointerDown,
  PointerUp,
  PointerClick,
  PointerEnter,
  PointerExit,
  BeginDrag,
  Drag,
  EndDrag,
  Drop,
  Scroll,
};

class ComponentType {
 public:
  std::string_view name;
  uint32_t hooks;
  Component* (*create)();  // null for an abstract class
  void (*describe)(Description&);

  const Description& Members() const;  // its fields and operations
  bool Has(Hook hook) const { return hooks >> uint32_t(hook) & 1; }
};

template <class T>
const ComponentType& TypeOf();

// Finds a type by the name that code uses, such as "Ikusei::ResultView". Returns null if no such component is known.
const ComponentType* FindComponentType(std::string_view name);
std::vector<const ComponentType*> AllComponentTypes();

void AddKnownComponent(std::string_view name, const ComponentType& (*type)());

// Registers a component at start-up, so that templates can name it: one constant in its .cpp.
template <class T>
struct KnownComponent {
  KnownComponent() { AddKnownComponent(TypeName<T>(), &TypeOf<T>); }
};
template <class T>
inline const KnownComponent<T> knownComponent;

// Registers T at start-up wherever a call of this is compiled, even if the call never runs.
template <class T>
void RegisterAtStartUp() {
  (void)&knownComponent<T>;
}

// ---- finding the hooks that a class overrides

template <class Declaring, class... Args>
constexpr uint32_t HookBit(Hook hook, void (Declaring::*)(Args...)) {
  return std::is_same_v<Declaring, Component> ? 0 : 1u << uint32_t(hook);
}

template <class T>
constexpr uint32_t HooksOf() {
  return HookBit(Hook::PhysicsStep, &T::OnPhysicsStep) | HookBit(Hook::Update, &T::OnUpdate) |
         HookBit(Hook::Animate, &T::OnAnimate) | HookBit(Hook::LateUpdate, &T::OnLateUpdate) |
         HookBit(Hook::Pose, &T::OnPose) | HookBit(Hook::AppPause, &T::OnAppPause) | HookBit(Hook::Moved, &T::OnMoved) |
         HookBit(Hook::GroupChanged, &T::OnGroupChanged) | HookBit(Hook::RoomChanged, &T::OnRoomChanged) |
         HookBit(Hook::Arrange, &T::OnArrange) | HookBit(Hook::PointerDown, &T::OnPointerDown) |
         HookBit(Hook::PointerUp, &T::OnPointerUp) | HookBit(Hook::PointerClick, &T::OnPointerClick) |
         HookBit(Hook::PointerEnter, &T::OnPointerEnter) | HookBit(Hook::PointerExit, &T::OnPointerExit) |
         HookBit(Hook::BeginDrag, &T::OnBeginDrag) | HookBit(Hook::Drag, &T::OnDrag) |
         HookBit(Hook::EndDrag, &T::OnEndDrag) | HookBit(Hook::Drop, &T::OnDrop) | HookBit(Hook::Scroll, &T::OnScroll);
}

template <class T>
const ComponentType& TypeOf() {
  static const ComponentType type = [] {
    ComponentType made{TypeName<T>(), HooksOf<T>(), nullptr, &T::Describe};
    if constexpr (!std::is_abstract_v<T>) made.create = []() -> Component* { return new T; };
    return made;
  }();
  return type;
}
