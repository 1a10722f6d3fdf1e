// The April games: small games that the title offers around the first of April. To read the members that a reply fills,
// post a shared pointer to the record.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace AF2025 {
struct LiveData;
namespace AF2025Util {
enum class AF2025Share : int32_t;
}
}  // namespace AF2025

namespace Manager {

// ---- 2020 to 2023: each game reports its result when it has ended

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

struct AF2023InfoAPI : IAPI {  // the reply's best times go to the data store
  AF2023InfoAPI() : IAPI("game/aF2023Info") {}
  void SetResponse(const Json& api_data) override;
};
struct AF2023ResultAPI : IAPI {
  AF2023ResultAPI(CharaId charaId, int stageId, int clearMilliseconds);
  void SetResponse(const Json& api_data) override;
};

// ---- 2024, blackjack: one request begins a hand, another reports it. The deck follows from a seed that the client
// chooses

struct Af2024InfoAPI : IAPI {
  explicit Af2024InfoAPI(bool isShowFirstCoinWindow);  // true: the server gives the player the first coins
  void SetResponse(const Json& api_data) override;
};
struct AF2024GameStartAPI : IAPI {
  AF2024GameStartAPI(CharaId CharaId, int BaseBetCoinCount, std::string_view GenerateCardSeed);
  // Begins a hand of the special stage. SpecialBetRate: by how much the bet is multiplied.
  AF2024GameStartAPI(int SpecialBetRate, std::string_view GenerateCardSeed);
  void SetResponse(const Json& api_data) override;
  int CoinCountAfterBet = 0, TotalEarnedCoinCount = 0;
  bool PlayerNaturalBlackjackFlag = false, CharacterNaturalBlackjackFlag = false;
};
struct AF2024ResultAPI : IAPI {                                  // the reply's member card goes to the data store
  AF2024ResultAPI(int resultType, std::string_view PlayRecord);  // a ResultType, and the hand's moves as JSON
  void SetResponse(const Json& api_data) override;
  int CoinCountAfterResult = 0;
};
struct AF2024ResetAPI : IAPI {  // gives up the current hand, or the offer of the special stage
  AF2024ResetAPI() : IAPI("game/aF2024Reset", dont_show_popup) {}
};

// ---- 2025, a fan club: the replies go to AF2025::Data

struct Af2025InfoAPI : IAPI {
  Af2025InfoAPI() : IAPI("game/aF2025Info") {}
  void SetResponse(const Json& api_data) override;
};
struct Af2025LiveAPI : IAPI {
  explicit Af2025LiveAPI(const AF2025::LiveData& live);
  void SetResponse(const Json& api_data) override;
};
struct AF2025ShareAPI : IAPI {
  explicit AF2025ShareAPI(AF2025::AF2025Util::AF2025Share state);
};
struct AF2025BlogAPI : IAPI {
  // What the player has done in a blog post; cost_item_count: how many coins they have sent to it.
  AF2025BlogAPI(int blog_id, bool is_like_blog, const std::vector<int>& like_blog_comment_ids, int voice_play_count,
                int cost_item_count);
  void SetResponse(const Json& api_data) override;
};

// ---- 2026

struct AF2026InfoAPI : IAPI {
  AF2026InfoAPI() : IAPI("game/aF2026Info", dont_show_popup) {}
  void SetResponse(const Json& api_data) override;
  int HighScore = 0, TotalStickCount = 0;
  CharaId PreviousCharaId{21};
  bool IsFirstPlay = true;
};
struct AF2026ResultAPI : IAPI {
  AF2026ResultAPI(CharaId charaId, int score, int stickCount, int skillCount);
  void SetResponse(const Json& api_data) override;
  bool IsHighScore = false;
  std::vector<int> SyougouIdList;  // the titles that this game has earned
};

}  // namespace Manager
