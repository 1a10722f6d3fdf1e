// Component: behaviour on an object. Its class names its fields and operations once, so that templates can fill them:
//
//   class Counter : public Component {            // counter.h
//    public:
//     void Add(int points);
//     static void Describe(Description& d);
//     void OnStart() override;
//    private:
//     Ref<Text> label;
//     int start = 0;
//   };
//
//   void Counter::Describe(Description& d) {      // counter.cpp
//     using T = Counter;
//     d.Members<&T::label, &T::start, &T::Add>();
//   }
//   static const KnownComponent<Counter> known;   // lets templates name it; Instantiate<Counter>() does that, too
#pragma once

#include "engine/callback.h"
#include "engine/component_type.h"
#include "engine/ref.h"
#include "engine/task.h"

class DrawOrder;
class Object;
struct PointerEvent;

class Component : public Watched {
 public:
  virtual ~Component();

  Object& object;

  bool IsOn() const { return on_; }
  void SetOn(bool on);                         // off: gets no start, updates or taps, but its tasks go on
  bool IsRunning() const { return enabled_; }  // whether it is on and its object is active

  Work StartRoutine(Task<> task);  // ends when the object is hidden or destroyed; refused while it is hidden
  Work StartTask(Task<> task);     // ends when this component is destroyed; refused from then on
  void StopAll();                  // stops all tasks that this component started

  // Hooks. Override what you need, publicly; an override replaces the base's. One that isn't overridden costs nothing.
  // Called once, when the object is first active; if it is active already, inside Add or Instantiate.
  virtual void OnCreate() {}
  virtual void OnEnable() {}
  virtual void OnStart() {}        // called once, before the first update
  virtual void OnPhysicsStep() {}  // 50 times in each second of game time, before the updates
  virtual void OnUpdate() {}
  virtual void OnAnimate() {}     // after tweens, for animations; runs already in the frame that enables the component
  virtual void OnLateUpdate() {}  // after OnAnimate
  virtual void OnPose() {}        // last: figures place their parts here, already in the frame that enables them
  virtual void OnDisable() {}
  virtual void OnDestroy() {}       // called only if OnCreate was
  virtual void OnAppPause(bool) {}  // the app went to the background, or came back
  virtual void OnMoved() {}         // the object was moved, turned or resized; not called again until ToWorld() is read
  virtual void OnGroupChanged() {}  // a canvas group on the object or above it changed
  virtual void OnRoomChanged() {}   // the object's size changed, or its children's number, order, size or visibility
  virtual void OnArrange(DrawOrder&) {}  // the draw order is rebuilt: see engine/draw/draw_order.h

  virtual void OnPointerDown(PointerEvent&) {}
  virtual void OnPointerUp(PointerEvent&) {}
  virtual void OnPointerClick(PointerEvent&) {}  // released over the object that was pressed, before the exit
  virtual void OnPointerEnter(PointerEvent&) {}
  virtual void OnPointerExit(PointerEvent&) {}
  virtual void OnBeginDrag(PointerEvent&) {}
  virtual void OnDrag(PointerEvent&) {}
  virtual void OnEndDrag(PointerEvent&) {}
  virtual void OnDrop(PointerEvent&) {}
  virtual void OnScroll(PointerEvent&) {}

  static void Describe(Description&) {}
  const ComponentType& Type() const { return *type_; }

 protected:
  Component();  // throws outside Object::Add: a component always belongs to an object

 private:
  friend class Object;
  friend class ComponentList;
  friend class World;
  friend class Cloner;
  void UpdateRunning();  // runs the hooks that are due after its own or its object's state changed
  void End();            // runs the hooks of its destruction

  const ComponentType* type_;
  int slots_[6] = {-1, -1, -1, -1, -1, -1};  // its indices in the lists of ComponentList
  bool on_ = true, created_ = false, enabled_ = false, started_ = false, ended_ = false;
};
