// Clip: how properties of an object and of those below it change over a time, and what is called on the way.
//
//   clip star_in 0.5 loop=1                   name, seconds; loop=1 if it begins again at its end
//     .          alpha  0:0 0.25:1            the object itself, a property, its values as TIME:VALUE
//     Icon/Star  scale  0:1.6 0.25:1,outBack  an object below it; an ease leads to the value that it follows
//     0.25 call PlaySe "star_se"              an operation of a component of the object itself
//
// A property is position, x, y, size, scale, rotation or active, or a field of the first component that has it;
// "CanvasGroup.alpha" names the component, too. Numbers glide from key to key; texts, pictures and switches change at
// their keys.
#pragma once

#include "engine/motion/ease.h"

struct Clip {
  struct Key {
    double time;
    std::string value;  // as a template would give it to the property
    Ease ease = Ease::Linear;
  };
  struct Track {
    std::string object;  // ".", or the path of an object below
    std::string property;
    std::vector<Key> keys;  // in order of time
  };
  struct Call {
    double time;
    std::string operation;
    std::optional<std::string> argument;
  };

  std::string name;
  double length = 0;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Call> calls;  // in order of time
};
