// The April games.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct AF2025BlogAPI : IAPI {
  AF2025BlogAPI(int blog_id, bool is_like_blog, const std::vector<int>& like_blog_comment_ids, int voice_play_count,
                int cost_item_count);
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
