// FloatText: a short text such as "+20" that rises from a place on the field and fades out.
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
