// RunningEffectsWindow: lists the lasting effects of a training mode's actions, and their remaining turns.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;
class Z8Window;

namespace Ikusei {

struct RunningEffect {
  Asset<Sprite> picture;
  std::string name, text;  // the name may be empty
  int turns = 0;           // 0: the row shows no number
};

class RunningEffectRow : public Component {
 public:
  void Show(const RunningEffect& effect);
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  Ref<Text> effectText, turnText;
};

class RunningEffectsWindow : public Component {
 public:
  void Show(const std::vector<RunningEffect>& effects);
  void Hide();
  static void Describe(Description& d);

 private:
  void SetWindowSize(size_t effects);

  Ref<Z8Window> window;
  Ref<Object> windowRect, effectParent, noText;
  std::optional<float> originalHeight;
};

}  // namespace Ikusei
