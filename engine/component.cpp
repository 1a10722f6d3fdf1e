/*
 * Keeps the registry of component types and takes components from construction to destruction.
 * Object::Construct leaves the object and type in thread-local variables, and the base constructor
 * picks them up. UpdateRunning then compares the wanted state with the last one and runs the hooks
 * for the difference; End turns a running component off through it before OnDestroy.
 */
#include "engine/component.h"

#include <map>

#include "core/log.h"
#include "engine/description.h"
#include "engine/guard.h"
#include "engine/world.h"

static std::map<std::string_view, const ComponentType& (*)()>& Known() {
  static std::map<std::string_view, const ComponentType& (*)()> known;
  return known;
}

void AddKnownComponent(std::string_view name, const ComponentType& (*type)()) {
  // emplace keeps an existing entry, so registering the same function twice changes nothing, as
  // when a class has its own KnownComponent constant and RegisterAtStartUp is used too. A
  // different function under that name throws.
  if (Known().emplace(name, type).first->second != type)
    throw std::logic_error(fmt::format("two components are called {}", name));
}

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

// The object and type of the component that is constructed next. Passed in this way, subclasses needn't pass them to
// the base.
static thread_local Object* objectOfNext = nullptr;
static thread_local const ComponentType* typeOfNext = nullptr;

static Object& TakeObjectOfNext() {
  if (!objectOfNext) throw std::logic_error("a component is created by Object::Add only");
  // Emptied as it is read, so one Construct allows one component: a second one made with plain new
  // in its constructor throws.
  return *std::exchange(objectOfNext, nullptr);
}

Component& Object::Construct(const ComponentType& type) {
  if (!type.create) throw std::logic_error(std::string(type.name) + " is abstract");
  objectOfNext = this;
  typeOfNext = &type;
  components_.push_back(type.create());
  return *components_.back();
}

Component::Component() : object(TakeObjectOfNext()), type_(typeOfNext) {}

Component::~Component() = default;

void Component::SetOn(bool on) {
  on_ = on;
  UpdateRunning();
}

void Component::UpdateRunning() {
  if (ended_) return;
  if (object.active_ && !created_) {
    created_ = true;
    Guard(&object, [&] { OnCreate(); });
  }
  // Worked out only now, as OnCreate may have switched the component off. One that is off still
  // gets OnCreate, but no OnEnable.
  const bool runs = on_ && object.active_;
  if (runs == enabled_) return;
  enabled_ = runs;
  if (type_->Has(Hook::Arrange)) World::Current().treeVersion++;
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
  // ended_ is set before OnDestroy runs, so tasks started there are refused; those started in
  // OnDisable were stopped by StopAll above.
  if (!std::exchange(ended_, true) && created_) Guard(&object, [&] { OnDestroy(); });
}

static Work Refuse(const Object& object) {
  Log::Warning("{}: a component starts a task after its end, so it doesn't run", object.Path());
  return {};
}

Work Component::StartRoutine(Task<> task) {
  if (ended_) return Refuse(object);
  if (!object.IsActive()) return {};
  return Job::Start(std::move(task), object.Jobs(), this, Job::Ends::WhenHidden);
}

Work Component::StartTask(Task<> task) {
  if (ended_) return Refuse(object);
  return Job::Start(std::move(task), object.Jobs(), this, Job::Ends::WhenDestroyed);
}

void Component::StopAll() {
  if (object.jobs_) object.jobs_->StopOf(*this);
}
