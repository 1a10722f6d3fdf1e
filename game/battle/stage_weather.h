// StageWeather: the weather of a battle's stage, which lies over the picture of its place.
#pragma once

#include "engine/component.h"

class Image;

class StageWeather : public Component {
 public:
  // weather: its number in the stage's data, from 1. Also darkens `place`, the picture of the place, unless the weather
  // is fair.
  void Show(Image& place, int weather);
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> dressings;  // one for each weather, beginning with number 1
};
