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

// Returns the open window of this class, or else opens a new one above all scenes. So many requests that are refused
// together lead to one window.
template <std::derived_from<ExitWindow> T>
T& TheExitWindow() {
  Object& above = World::Current().Overlay();
  T* const open = above.GetInChildren<T>();
  return open ? *open : Instantiate<T>(&above);
}
