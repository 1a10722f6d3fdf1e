// The April games. A record that is posted as a shared pointer has the reply's values afterwards.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

// ---- 2020 to 2023. Each reports a play when it has ended

struct AprilScoreAPI : IAPI {  // "game/aF2020Result" and "game/aF2021Result"
  AprilScoreAPI(std::string_view path, CharaId id, int score);
  void SetResponse(const Json& api_data) override;
  bool is_high_score = false;
};
struct AF2020ResultAPI : AprilScoreAPI {
  AF2020ResultAPI(CharaId id, int score) : AprilScoreAPI("game/aF2020Result", id, score) {}
};
struct AF2021ResultAPI : AprilScoreAPI {
  AF2021ResultAPI(CharaId id, int score) : AprilScoreAPI("game/aF2021Result", id, score) {}
};

struct AF2021InfoAPI : IAPI {
  AF2021InfoAPI() : IAPI("game/aF2021Info") {}
  void SetResponse(const Json& api_data) override;
  int highScore = 0;
};

struct AF2022ResultAPI : IAPI {
  AF2022ResultAPI(CharaId charaId, int stageId, bool winFlag);
};

struct AF2023InfoAPI : IAPI {  // the best records go to the data store
  AF2023InfoAPI() : IAPI("game/aF2023Info") {}
  void SetResponse(const Json& api_data) override;
};
struct AF2023ResultAPI : IAPI {
  AF2023ResultAPI(CharaId charaId, int stageId, int clearMilliseconds);
  void SetResponse(const Json& api_data) override;
};

// ---- 2025

struct AF2025BlogAPI : IAPI {
  AF2025BlogAPI(int blog_id, bool is_like_blog, const std::vector<int>& like_blog_comment_ids, int voice_play_count,
                int cost_item_count);
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
