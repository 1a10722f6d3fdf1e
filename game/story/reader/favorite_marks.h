// FavoriteMarks: the star on the button that makes a story or a voice a favourite. Style "story.star".
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class Image;

namespace story {

class FavoriteMarks : public Component {
 public:
  void Show(bool isFavorite);
  void Light();                   // it has just become one
  std::vector<Ref<Image>> marks;  // no favourite, a favourite

  static void Describe(Description& d);

 private:
  Ref<Object> sparks;
  Tween lighting;
};

}  // namespace story
