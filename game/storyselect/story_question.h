// StoryQuestion: the content of a window that asks whether to read a story, with or without voices.
#pragma once

#include "engine/component.h"

class Text;

namespace story {

class StoryQuestion : public Component {
 public:
  // offersVoices: false if the options already decide about the voices.
  void Show(std::string question, bool offersVoices);
  static void Describe(Description& d);

 private:
  Ref<Text> text;
  Ref<Object> choice, plain;
};

}  // namespace story
