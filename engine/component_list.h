#pragma once

#include <array>

class Component;

// The running components that want a call in each frame, in the order in which they were enabled.
class ComponentList {
 public:
  void Add(Component& component);  // a component added during a call is first called in the next frame
  void Remove(Component& component);

  void Start();  // runs OnStart of all components that haven't had it
  void PhysicsStep();
  void Update();
  void Animate();
  void LateUpdate();
  void Pose();

 private:
  using List = std::vector<Component*>;  // null where one was removed
  static void Put(List& list, int slot, Component& component);
  void Call(int list, void (Component::*hook)());

  List starting_;
  std::array<List, 5> updated_;
};
