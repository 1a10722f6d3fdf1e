#include "engine/component.h"

#include <map>

#include "engine/description.h"
#include "engine/guard.h"
#include "engine/world.h"

static std::map<std::string_view, const ComponentType& (*)()>& Known() {
  static std::map<std::string_view, const ComponentType& (*)()> known;
  return known;
}

void AddKnownComponent(std::string_view name, const ComponentType& (*type)()) { Known()[name] = type; }

const ComponentType* FindComponentType(std::string_view name) {
  const auto found = Known().find(name);
  return found == Known().end() ? nullptr : &found->second();
}

const Description& ComponentType::Members() const { return DescriptionBy(describe); }

std::vector<const ComponentType*> AllComponentTypes() {
  std::vector<const ComponentType*> types;
  for (const auto& [name, type] : Known()) types.push_back(&type());
  return types;
}

// The object and type of the component that is being constructed: so that no subclass needs to pass them on.
static thread_local Object* objectOfNext = nullptr;
static thread_local const ComponentType* typeOfNext = nullptr;

Component& Object::Construct(const ComponentType& type) {
  if (!type.create) throw std::logic_error(std::string(type.name) + " is abstract");
  objectOfNext = this;
  typeOfNext = &type;
  components_.push_back(type.create());
  return *components_.back();
}

Component::Component() : object(*objectOfNext), type_(typeOfNext) {}

Component::~Component() = default;

void Component::SetOn(bool on) {
  on_ = on;
  UpdateRunning();
}

void Component::UpdateRunning() {
  if (object.active_ && !created_) {
    created_ = true;
    Guard(&object, [&] { OnCreate(); });
  }
  const bool runs = on_ && object.active_;
  if (runs == enabled_) return;
  enabled_ = runs;
  ComponentList& list = World::Current().components;
  if (runs) {
    list.Add(*this);
    Guard(&object, [&] { OnEnable(); });
  } else {
    list.Remove(*this);
    Guard(&object, [&] { OnDisable(); });
  }
}

void Component::End() {
  on_ = false;
  if (enabled_) UpdateRunning();
  StopAll();
  if (std::exchange(created_, false)) Guard(&object, [&] { OnDestroy(); });
  created_ = true;  // never again
}

Work Component::StartRoutine(Task<> task) {
  if (!object.IsActive()) return {};
  return Job::Start(std::move(task), object.Jobs(), this, Job::Ends::WhenHidden);
}

Work Component::StartTask(Task<> task) {
  return Job::Start(std::move(task), object.Jobs(), this, Job::Ends::WhenDestroyed);
}

void Component::StopAll() {
  if (object.jobs_) object.jobs_->StopOf(*this);
}

// ---- the calls of each frame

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
  for (size_t i = 0; i < starting_.size(); ++i) {  // it grows when a first frame enables others
    Component* const component = starting_[i];
    if (!component) continue;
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
    if (!component->started_ && listed[list] != Hook::Animate && listed[list] != Hook::Pose) continue;
    Guard(&component->object, [&] { (component->*hook)(); });
  }
  std::erase(all, nullptr);
  for (size_t i = 0; i < all.size(); ++i) all[i]->slots_[list + 1] = int(i);
}

void ComponentList::PhysicsStep() { Call(0, &Component::OnPhysicsStep); }
void ComponentList::Update() { Call(1, &Component::OnUpdate); }
void ComponentList::Animate() { Call(2, &Component::OnAnimate); }
void ComponentList::LateUpdate() { Call(3, &Component::OnLateUpdate); }
void ComponentList::Pose() { Call(4, &Component::OnPose); }
