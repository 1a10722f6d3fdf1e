// VersionErrorWindow: says that the store has a newer version of the game, and leads there.
#pragma once

#include "engine/component.h"

class Text;
class Z8Window;

class VersionErrorWindow : public Component {
 public:
  void Init(const std::string& nextVer);
  void UpdateApply();  // opens the store

  std::function<void()> OnClose;

  static void Describe(Description& d);

 private:
  Ref<Z8Window> win;
  Ref<Text> nowVer, nextVer;
};
