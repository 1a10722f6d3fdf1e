/*
 * Adds the player's own like to the likes of others, and tells its owner about a new one through
 * the callback. A like can't be taken back here: once isLiked is set, further clicks do nothing.
 */
#include "minigames/af2025/blog/like_button.h"

#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"

namespace AF2025 {

using namespace AF2025Util;

static const KnownComponent<LikeButton> knownLikeButton;

void LikeButton::Init(int likesOfOthers, bool wasLiked, std::function<void()> onLike) {
  others = likesOfOthers;
  like = std::move(onLike);
  Show(wasLiked);
}

void LikeButton::Show(bool liked) {
  isLiked = liked;
  likedHeart->SetActive(liked);
  // With 12 likes of others, this shows 12 before the click and 13 after it.
  likeCountText->SetText(GetLikeCountText(others + (liked ? 1 : 0)));
}

void LikeButton::OnClickLikeButton() {
  if (isLiked) return;
  like();
  VibrationHeartTouch();
  Show(true);
}

void LikeButton::Describe(Description& d) {
  using T = LikeButton;
  d.Members<&T::likedHeart, &T::likeCountText, &T::OnClickLikeButton>();
}

}  // namespace AF2025
