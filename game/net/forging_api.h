// The training ground: picks of stages and rivals, the practice parties, and the starts of battles.
//
// While Util::IsDebug, the requests carry what developers have set in data/battle/forging_switches.h.
#pragma once

#include "data/forging/battle.h"
#include "data/forging/parties.h"
#include "net/iapi.h"

namespace Manager {

// ---- practice

struct ForgingPracticeStagePickAPI : IAPI {
  ForgingPracticeStagePickAPI() : IAPI("game/forgingPracticeStagePick") {}
  void SetResponse(const Json& api_data) override;
};

struct ForgingPracticeRivalPickAPI : IAPI {
  ForgingPracticeRivalPickAPI(int partyNo, bool forceUpdateFlag);  // forceUpdateFlag: draws new rivals
  void SetResponse(const Json& api_data) override;
};

struct ForgingPracticePartyUpdateAPI : IAPI {
  explicit ForgingPracticePartyUpdateAPI(const Forging::Party& party);
  void SetResponse(const Json& api_data) override;
};

// ---- limited stages

struct ForgingLimitedStagePickAPI : IAPI {
  ForgingLimitedStagePickAPI(int campaignId, int stageId);
  void SetResponse(const Json& api_data) override;

 private:
  int campaignId, stageId;
};

struct ForgingLimitedRivalPickAPI : IAPI {
  ForgingLimitedRivalPickAPI(int campaignId, int stageId, const Awakened::NineSlots& party);
  void SetResponse(const Json& api_data) override;
};

// ---- battles: the reply becomes the store's current battle

struct ForgingStartAPI : IAPI {
  void SetResponse(const Json& api_data) override;

 protected:
  ForgingStartAPI(std::string_view path, Json body, Forging::Matchup matchup);

 private:
  Forging::Matchup matchup;
};

struct ForgingPracticeStartAPI : ForgingStartAPI {
  explicit ForgingPracticeStartAPI(Forging::Matchup matchup);
};
struct ForgingTrialStartAPI : ForgingStartAPI {
  explicit ForgingTrialStartAPI(Forging::Matchup matchup);
};
struct ForgingLimitedStartAPI : ForgingStartAPI {
  explicit ForgingLimitedStartAPI(Forging::Matchup matchup);
};

}  // namespace Manager
