// StageWeather: the weather of a battle's stage, which lies over the picture of its place.
#pragma once

#include "engine/component.h"

class Image;

class StageWeather : public Component {
 public:
  void Show(Image& place, int weather);  // also darkens the place's picture unless the weather is fair
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> dressings;  // indexed by weather
};
