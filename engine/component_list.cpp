/*
 * Components enter these lists when enabled and remember their positions: slot 0 is the place in
 * starting_, slot i + 1 the place in updated_[i], and -1 means none. Remove only writes null
 * there, so the indices of the others hold while a list is being walked. Call drops the nulls
 * after its walk.
 */
#include "engine/component_list.h"

#include "engine/component.h"
#include "engine/guard.h"
#include "engine/object.h"

// The order fixes the list numbers passed to Call: Update is list 1 and uses slot 2.
constexpr Hook listed[] = {Hook::PhysicsStep, Hook::Update, Hook::Animate, Hook::LateUpdate, Hook::Pose};

void ComponentList::Put(List& list, int slot, Component& component) {
  component.slots_[slot] = int(list.size());
  list.push_back(&component);
}

void ComponentList::Add(Component& component) {
  if (!component.started_) Put(starting_, 0, component);
  for (int i = 0; i < std::ssize(listed); ++i)
    if (component.Type().Has(listed[i])) Put(updated_[i], i + 1, component);
}

void ComponentList::Remove(Component& component) {
  for (int slot = 0; slot < std::ssize(component.slots_); ++slot) {
    int& index = component.slots_[slot];
    if (index >= 0) (slot == 0 ? starting_ : updated_[slot - 1])[index] = nullptr;
    index = -1;
  }
}

void ComponentList::Start() {
  for (size_t i = 0; i < starting_.size(); ++i) {  // the list grows if an OnStart enables other components
    Component* const component = starting_[i];
    if (!component) continue;
    // starting_ is cleared at the end, so an index kept here could later make Remove null another
    // component's entry.
    component->slots_[0] = -1;
    if (component->object.ending_) continue;
    component->started_ = true;
    Guard(&component->object, [&] { component->OnStart(); });
  }
  starting_.clear();
}

void ComponentList::Call(int list, void (Component::*hook)()) {
  List& all = updated_[list];
  const size_t count = all.size();
  for (size_t i = 0; i < count; ++i) {
    Component* const component = all[i];
    if (!component || component->object.ending_) continue;
    // Before its OnStart, a component is left out of the physics step, update and late update.
    if (!component->started_ && listed[list] != Hook::Animate && listed[list] != Hook::Pose) continue;
    Guard(&component->object, [&] { (component->*hook)(); });
  }
  std::erase(all, nullptr);
  // Closing the gaps moves entries: [a, null, c] becomes [a, c], and c's index drops from 2 to 1.
  for (size_t i = 0; i < all.size(); ++i) all[i]->slots_[list + 1] = int(i);
}

void ComponentList::PhysicsStep() { Call(0, &Component::OnPhysicsStep); }
void ComponentList::Update() { Call(1, &Component::OnUpdate); }
void ComponentList::Animate() { Call(2, &Component::OnAnimate); }
void ComponentList::LateUpdate() { Call(3, &Component::OnLateUpdate); }
void ComponentList::Pose() { Call(4, &Component::OnPose); }
