// StoryQuestion: the frame of a window that asks whether to read a story, with or without voices.
#pragma once

#include "engine/component.h"

class Text;

namespace story {

class StoryQuestion : public Component {
 public:
  void Show(std::string question, bool offersVoices);  // the options may have settled them
  static void Describe(Description& d);

 private:
  Ref<Text> text;
  Ref<Object> choice, plain;
};

}  // namespace story
