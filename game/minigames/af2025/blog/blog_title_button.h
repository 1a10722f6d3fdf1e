// A post in the list of a character's blog.
#pragma once

#include "core/date_time.h"
#include "engine/component.h"

class Text;

namespace AF2025 {

struct BlogData;

class BlogTitleButton : public Component {
 public:
  void Init(const BlogData& data, DateTime postTime, std::function<void()> onClick);  // the data must outlive it
  void UpdateStatus();                                                                // it is hidden until it is posted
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
