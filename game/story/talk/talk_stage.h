// MiniConversationStage: the place of a mini conversation, with its speakers side by side.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class Image;

namespace story {

class MiniConversationStage : public Component {
 public:
  // place: the name of the background picture. speakers: the numbers N of their pictures, minitalk_figure_N. If there
  // are too many, the last ones aren't shown.
  Task<> Show(std::string place, std::vector<int> speakers);
  void Speak(int speaker);  // lets the speaker with this number nod

  static void Describe(Description& d);

 private:
  Ref<Image> backdrop;
  std::vector<Ref<Image>> figures;
  std::vector<int> speakers;
  Tween nod;
};

}  // namespace story
