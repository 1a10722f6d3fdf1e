// ExitWindow: a notice whose only way out leads to another scene. Its template names that scene.
#pragma once

#include "engine/templates/templates.h"
#include "engine/world.h"

class Z8Window;

class ExitWindow : public Component {
 public:
  void Open();
  void OnCloseButton();

  static void Describe(Description& d);

 private:
  Ref<Z8Window> z8Window;
  std::string sceneName;
};

// The open window of this class, or else a new one above all scenes: many requests may be refused at once.
template <std::derived_from<ExitWindow> T>
T& TheExitWindow() {
  Object& above = World::Current().Overlay();
  T* const open = above.GetInChildren<T>();
  return open ? *open : Instantiate<T>(&above);
}
