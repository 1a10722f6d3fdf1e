#include "net/april_fool_api.h"

#include "core/json.h"
#include "util/not_yet.h"

namespace Manager {

AF2025BlogAPI::AF2025BlogAPI(int blog_id, bool is_like_blog, const std::vector<int>& like_blog_comment_ids,
                             int voice_play_count, int cost_item_count)
    : IAPI("game/aF2025Blog") {
  Json body = Json::Object(
      {{"blog_id", blog_id}, {"like_blog_flag", is_like_blog}, {"like_blog_comment_ids", like_blog_comment_ids}});
  if (voice_play_count > 0) body.Set("voice_play_count", voice_play_count);
  if (cost_item_count > 0) body.Set("cost_item_count", cost_item_count);
  senddata = body.Write();
}

void AF2025BlogAPI::SetResponse(const Json&) { NotYet("the records of the April game of 2025"); }

}  // namespace Manager
