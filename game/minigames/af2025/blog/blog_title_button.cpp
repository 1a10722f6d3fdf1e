/*
 * Shows one post as a row and runs the given callback on a click. Init fills in the fixed texts,
 * while UpdateStatus sets what can change while the list is open, so the list calls it again after
 * a post is closed.
 */
#include "minigames/af2025/blog/blog_title_button.h"

#include "data/april/af2025_tables.h"
#include "engine/text/text.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/blog/blog_data.h"

namespace AF2025 {

using namespace AF2025Util;

void BlogTitleButton::Init(const BlogData& post, DateTime postTime, std::function<void()> onClick) {
  data = &post;
  click = std::move(onClick);
  titleText->SetText(post.titleText);
  postTimeText->SetText(GetPostTimeText(postTime));
  UpdateStatus();
}

void BlogTitleButton::UpdateStatus() {
  unreadPopup->SetActive(!IsBlogRead(data->blogId));
  object.SetActive(IsPosted());
  commentCountText->SetText(GetCommentCountText(data->PostedCommentCount()));
}

// Asked anew each time, as the answer changes once the post's time comes.
bool BlogTitleButton::IsPosted() const { return FanClub().BlogTable->IsBlogPost(data->blogId); }

void BlogTitleButton::Describe(Description& d) {
  using T = BlogTitleButton;
  d.Members<&T::unreadPopup, &T::postTimeText, &T::titleText, &T::commentCountText, &T::OnClickButton>();
}

}  // namespace AF2025
