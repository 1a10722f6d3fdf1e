// LikeButton: the heart with which the player can like a post or a comment once.
#pragma once

#include "engine/component.h"

class Text;

namespace AF2025 {

class LikeButton : public Component {
 public:
  void Init(int likesOfOthers, bool isLiked, std::function<void()> onLike);
  void OnClickLikeButton();
  static void Describe(Description& d);

 private:
  void Show(bool liked);

  Ref<Object> likedHeart;
  Ref<Text> likeCountText;
  int others = 0;
  bool isLiked = false;
  std::function<void()> like;
};

}  // namespace AF2025
