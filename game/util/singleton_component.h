// SingletonComponent<T>: the base of every manager and of most scene controllers.
//
//   class AudioManager : public SingletonComponent<AudioManager> { ... };
//   AudioManager::Instance()->StopVoice();
#pragma once

#include "engine/world.h"
#include "util/debug.h"

template <class T>
class SingletonComponent : public Component {
 public:
  // The instance, wherever it is in the tree; empty while there is none on an active object.
  static const Ref<T>& Instance() {
    if (!instance) instance = World::Current().Find<T>();
    return instance;
  }

  // A subclass with hooks of its own replaces these: it is then found by search, and a second one stays.
  void OnCreate() override {
    if (!instance) instance = static_cast<T*>(this);
    if (instance == static_cast<T*>(this)) return;
    Debug::LogError("no double instance permitted");
    Destroy(object);
  }
  void OnDestroy() override {
    if (instance == static_cast<T*>(this)) instance = nullptr;
  }

 protected:
  inline static Ref<T> instance;
};
