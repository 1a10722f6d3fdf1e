// FavoriteMarks: the star on the button that marks a story or a voice as a favourite. Its style is "story.star".
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class Image;

namespace story {

class FavoriteMarks : public Component {
 public:
  void Show(bool isFavorite);
  void Light();                   // plays the animation for a new favourite
  std::vector<Ref<Image>> marks;  // for no favourite, and for a favourite

  static void Describe(Description& d);

 private:
  Ref<Object> sparks;
  Tween lighting;
};

}  // namespace story
