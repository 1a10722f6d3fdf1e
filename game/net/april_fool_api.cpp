#include "net/april_fool_api.h"

#include "core/json.h"
#include "data/april/af2023_tables.h"
#include "data/data_manager.h"
#include "util/not_yet.h"

namespace Manager {

// ---- 2020 to 2023

AprilScoreAPI::AprilScoreAPI(std::string_view path, CharaId id, int score)
    : IAPI(path, Json::Object({{"char_id", int(id)}, {"score", score}})) {}

void AprilScoreAPI::SetResponse(const Json& api_data) { is_high_score = api_data.Bool("high_score_flag", false); }

void AF2021InfoAPI::SetResponse(const Json& api_data) { highScore = api_data.Int("high_score", 0); }

AF2022ResultAPI::AF2022ResultAPI(CharaId charaId, int stageId, bool winFlag)
    : IAPI("game/aF2022Result",
           Json::Object({{"char_id", int(charaId)}, {"stage_id", stageId}, {"win_flag", winFlag}})) {}

void AF2023InfoAPI::SetResponse(const Json& api_data) {
  const auto record = [&](int level) { return api_data.Int(fmt::format("best_record_level_{}", level), 0); };
  Store().af2023_user_info->SetRecord(record(1), record(2), record(3));
}

AF2023ResultAPI::AF2023ResultAPI(CharaId charaId, int stageId, int clearMilliseconds)
    : IAPI("game/aF2023Result",
           Json::Object({{"char_id", int(charaId)}, {"stage_id", stageId}, {"clear_time", clearMilliseconds}})) {}

void AF2023ResultAPI::SetResponse(const Json& api_data) {
  Store().af2023_user_info->SetNewRecordFlag(api_data.Bool("new_record_flag", false));
}

// ---- 2025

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
