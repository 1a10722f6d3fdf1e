// KobetsuTutorialNotice: the banner that slides in from above to show which tutorial is being played.
#pragma once

#include "engine/component.h"

class Text;

class KobetsuTutorialNotice : public Component {
 public:
  void Init(std::string title);  // the banner waits above the screen until Show
  void Show(Callback<> callback = {});
  void Hide(Callback<> callback = {});

  static void Describe(Description& d);

 private:
  void SlideTo(float y, Callback<> callback);

  Ref<Text> description;
};
