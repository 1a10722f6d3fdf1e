// A character's blog: a picture, a voiced greeting, and the posts, newest first.
#pragma once

#include "engine/component.h"
#include "minigames/af2025/blog/blog_data.h"

class AudioSource;
class Image;
class Z8Window;

namespace AF2025 {

class BlogTitleButton;

class CharacterBlogListView : public Component {
 public:
  // blogListCloseAction receives the character's id.
  void Open(int characterId, Callback<int> blogListCloseAction) { StartTask(Init(characterId, blogListCloseAction)); }
  void UpdateDisplay();
  void Close();
  void PlayVoice();  // starts from the beginning, even if it is already playing

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Task<> Init(int characterId, Callback<int> blogListCloseAction);
  void StopVoice();
  void OpenPost(const BlogData& post);

  Ref<Z8Window> window;
  Ref<Image> headerImage;
  Ref<Object> contents, noBlogTextObject, playingMark;
  Ref<AudioSource> audioSource;

  BlogCharacterData blogCharacterData;
  std::vector<Ref<BlogTitleButton>> blogTitleButtonList;  // oldest first
  Callback<int> onClose;
};

}  // namespace AF2025
