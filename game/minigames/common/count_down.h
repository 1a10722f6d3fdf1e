// CountDown: "3, 2, 1" before a play begins, and again after a pause.
#pragma once

#include "engine/object.h"

class Text;

class CountDown : public Component {
 public:
  struct Sounds {
    std::string_view count, start;
    bool countsEach = false;  // the first is heard at every number, not once for all
  };
  Task<> Run(Sounds sounds);  // four seconds

  static void Describe(Description& d);

 private:
  Task<> Show(std::string words, double seconds);

  Ref<Object> curtain;
  Ref<Text> sign;
};
