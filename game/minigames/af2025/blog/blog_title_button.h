// A post in a character's list of posts.
#pragma once

#include "core/date_time.h"
#include "engine/component.h"

class Text;

namespace AF2025 {

struct BlogData;

class BlogTitleButton : public Component {
 public:
  // `data` must live longer than this button.
  void Init(const BlogData& data, DateTime postTime, std::function<void()> onClick);
  void UpdateStatus();  // hides the button until the post's time has come
  bool IsPosted() const;
  void OnClickButton() { click(); }
  static void Describe(Description& d);

 private:
  Ref<Object> unreadPopup;
  Ref<Text> postTimeText, titleText, commentCountText;
  const BlogData* data = nullptr;
  std::function<void()> click;
};

}  // namespace AF2025
