// ErrorLog: a line of text that shows itself to developers for a moment. Make it below a canvas.
#pragma once

#include "engine/object.h"

class Image;
class Text;

class ErrorLog : public Component {
 public:
  void SetWindow(const std::string& description, float time);  // seconds; nothing happens without a description

  static void Describe(Description& d);

 private:
  Ref<Image> winImage;
  Ref<Text> LogDescription;
};
