// World: everything that lives, stepped one frame at a time. There is one; tests make their own.
#pragma once

#include "engine/answer.h"
#include "engine/bound_call.h"
#include "engine/component_list.h"
#include "engine/job.h"
#include "engine/object.h"
#include "engine/time.h"

class Renderer;
class TweenList;

class World {
 public:
  World();
  ~World();
  static World& Current();

  void Step(double seconds);  // runs one frame; docs/engine.md gives its order
  void Pause(bool paused);    // the app went to the background, or came back

  Object& Scene() { return *scene_; }          // holds the current scene's objects
  Object& Kept() { return *kept_; }            // holds the objects that outlive scenes, drawn above the scene's
  Object& Overlay() { return *overlay_; }      // in screen pixels, above all cameras and first to be tapped
  Object& Templates() { return *templates_; }  // never active: holds the prototypes that Instantiate copies

  // Replaces the scene at the end of this frame: first the old objects' last hooks, then build fills the new scene.
  // The awaiting task resumes before the new objects' first frame. False when build failed; the scene is then empty.
  Task<bool> ChangeScene(std::function<void()> build);

  template <class T>
  T* Find() const;  // the first active component that is a T, in tree order: the scene's first
  FrameWaits& WaitsOf(Phase phase) { return waits_[int(phase)]; }

  uint32_t treeVersion = 0;  // rises with every change of the tree or of the draw order
  Clock clock;
  JobList jobs;  // tasks without an owner
  ComponentList components;
  std::unique_ptr<TweenList> tweens;
  std::vector<BoundCall> clipCalls;  // operations that clips call; they run once all clips have moved their objects
  const std::unique_ptr<class Pointers> pointers;
  const std::unique_ptr<class Keys> keys;
  const std::unique_ptr<class LayoutQueue> layouts;
  const std::unique_ptr<class Mixer> mixer;
  std::unique_ptr<Renderer> renderer;

 private:
  friend void Destroy(Object&, double);
  friend void Destroy(Component&, double);
  friend void DestroyNow(Component&);

  struct Ending {
    Ref<Object> object;
    Ref<Component> component;
    Nanoseconds at;
  };
  void DestroyAfter(double seconds, Object* object, Component* component);
  void DestroyDue();
  void Delete(Object& object);
  void Delete(Component& component);
  void ReplaceScene();

  Object *root_, *scene_, *kept_, *overlay_, *templates_;
  FrameWaits waits_[2];
  std::vector<Ending> endings_;
  // Destroyed components, which are freed when none of their code can be running.
  std::vector<std::unique_ptr<Component>> removed_;
  std::function<void()> nextScene_;
  Answer<bool> sceneChanged_;
};

template <class T>
T* World::Find() const {
  for (const Object* root : {scene_, kept_, overlay_})
    if (T* found = root->GetInChildren<T>()) return found;
  return nullptr;
}
