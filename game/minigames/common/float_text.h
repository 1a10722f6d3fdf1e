// FloatText: a few words that rise from a place in a field and fade, such as "+20".
#pragma once

#include "engine/object.h"

class Text;

class FloatText : public Component {
 public:
  static void Show(Object& field, Vec3 position, const std::string& words);
  static void Describe(Description& d);

 private:
  Ref<Text> text;
};
