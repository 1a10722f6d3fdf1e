// The buttons on the top screen that open a live stream or a character's blog.
#pragma once

#include "engine/component.h"

class Image;
class Text;

namespace AF2025 {

class LiveButton : public Component {
 public:
  void Init(int liveId);  // hides the button if there is no such live
  void UpdateDisplay();
  void OnClickButton();
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  Ref<Object> onAirMark, unreadMark;
  int liveId = 0;  // 0: there is none
};

class TopCharacterButton : public Component {
 public:
  // blogListViewInitAction must open the blog of the character whose id it receives.
  void Init(int characterId, std::function<void(int)> blogListViewInitAction);
  void UpdateStatus();
  void OnClickButton();
  static void Describe(Description& d);

  int CharacterId = 0;

 private:
  Ref<Image> picture;
  Ref<Object> unreadMark;
  Ref<Text> countText;
  std::function<void(int)> openBlogs;
};

}  // namespace AF2025
