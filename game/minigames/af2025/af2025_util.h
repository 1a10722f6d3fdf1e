// What the screens of the April game of 2025 share.
#pragma once

namespace AF2025::AF2025Util {

void CallBlogAPI(int blogId, int costItemCount);  // sends what the player has done in this blog

}  // namespace AF2025::AF2025Util
