// CountDown: shows "3, 2, 1" before a game starts, and again after a pause.
#pragma once

#include "engine/object.h"

class Text;

class CountDown : public Component {
 public:
  struct Sounds {
    std::string_view count, start;
    bool countsEach = false;  // plays `count` at every number instead of once
  };
  Task<> Run(Sounds sounds);  // takes four seconds

  static void Describe(Description& d);

 private:
  Task<> Show(std::string words, double seconds);

  Ref<Object> curtain;
  Ref<Text> sign;
};
