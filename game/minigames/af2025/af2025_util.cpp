#include "minigames/af2025/af2025_util.h"

#include "core/contains.h"
#include "data/april/af2025_data.h"
#include "data/data_manager.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "util/features.h"
#include "util/storage/stored_collections.h"

namespace AF2025::AF2025Util {

static void Remember(std::string_view key, const std::vector<int>& ids) {
  std::vector<int> all = Util::LoadList<int>(key);
  for (const int id : ids)
    if (!Contains(all, id)) all.push_back(id);
  Util::SaveList(key, all);
  Util::Save();
}

static void SaveTmpData(int blogId, bool tmpBlogLikeFlag, const std::vector<int>& tmpBlogLikeCommentIds) {
  if (blogId != 0 && tmpBlogLikeFlag) Remember("af2025_like_blog_ids", {blogId});
  Remember("af2025_like_comment_ids", tmpBlogLikeCommentIds);
  if (const auto game = Manager::Store().AF2025Data) game->TopInfo.ResetTmpData();
}

void CallBlogAPI(int blogId, int costItemCount) {
  const TopInfo done = Manager::Store().AF2025Data->TopInfo;
  Manager::ApiManager::Instance()->Post(
      Manager::AF2025BlogAPI(blogId, done.TmpLikeBlogFlag, done.TmpLikeBlogCommentIds, done.TmpVoicePlayCount,
                             costItemCount),
      Unowned{[=] { SaveTmpData(blogId, done.TmpLikeBlogFlag, done.TmpLikeBlogCommentIds); }});
}

}  // namespace AF2025::AF2025Util

void Features::SendPendingAprilEdits() {
  const auto game = Manager::Store().AF2025Data;
  if (game && game->TopInfo.IsHaveTmpData() && game->TopInfo.TmpBlogId >= 1)
    AF2025::AF2025Util::CallBlogAPI(game->TopInfo.TmpBlogId, 0);
}
