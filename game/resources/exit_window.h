// ExitWindow: a notice whose only way out leads to another scene. Its template says to which.
#pragma once

#include "engine/component.h"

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
