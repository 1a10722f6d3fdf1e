// MiniConversationStage: the place of a mini conversation, where its speakers stand side by side.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class Image;

namespace story {

class MiniConversationStage : public Component {
 public:
  // Speakers are the numbers of their icons. Those who find no room aren't seen.
  Task<> Show(std::string place, std::vector<int> speakers);
  void Speak(int speaker);  // who nods

  static void Describe(Description& d);

 private:
  Ref<Image> backdrop;
  std::vector<Ref<Image>> figures;
  std::vector<int> speakers;
  Tween nod;
};

}  // namespace story
