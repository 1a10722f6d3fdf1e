// Shows a blog post with its voice, its gifts and its comments. The player's likes and played voices are reported to
// the server when the view closes, or together with a gift.
#pragma once

#include "engine/asset.h"
#include "engine/callback.h"
#include "engine/component.h"

class AudioClip;
class AudioSource;
class Image;
class Sprite;
class Text;
class Z8Window;

namespace AF2025 {

class BlogVoicePlayer;
class LikeButton;
struct BlogCommentData;
struct BlogData;

class BlogDetailView : public Component {
 public:
  struct Author {
    int characterId = 0;
    Asset<Sprite> shareSprite;
    Asset<AudioClip> giftVoice;
    Callback<> onClose;
  };
  void Init(const BlogData& data, const Author& author);  // `data` must live longer than this view

  void OnClickGiftButton();
  void OnClickShareButton();
  void OnClickBackButton();

  static void Describe(Description& d);

 private:
  void SetBlogUI();
  void SetCommentUI();
  void UpdateGiftCount();
  Task<> SendGift(int sendGiftCount);
  Task<> Share();
  Task<> Close();

  Ref<Z8Window> window;
  Ref<Text> titleText, postTimeText, mainText, giftCountText, commentCountText;
  Ref<BlogVoicePlayer> blogVoicePlayer;
  Ref<LikeButton> likeButton;
  Ref<AudioSource> giftOkSeAudioSource;
  Ref<Object> comments;

  const BlogData* blogData = nullptr;
  Author author;
  Work request;  // only one at a time
};

class CommentObject : public Component {
 public:
  void Init(const BlogCommentData& data);
  static void Describe(Description& d);

 private:
  Ref<Image> iconImage;
  Ref<Text> nameText, postTimeText, mainText;
  Ref<LikeButton> likeButton;
};

}  // namespace AF2025
