// The button on the title that opens this year's April game.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Z8Button;

class AfTitleButton : public Component {
 public:
  Ref<Z8Button> button;

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  std::vector<Asset<Sprite>> pictures;  // by AfYear
};
