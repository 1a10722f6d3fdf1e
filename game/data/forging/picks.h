// The server's draws for the player: a practice stage, and the rivals to choose from.
#pragma once

#include "data/forging/fighter.h"
#include "data/forging/stage.h"

namespace Forging {

struct ForgingPracticeStagePick {
  ForgingPracticeStagePick() = default;
  explicit ForgingPracticeStagePick(const Json& reply);

  Environment stage;
  int forging_drop_group_id = 0;
};

struct ForgingPracticeRivalPick {
  ForgingPracticeRivalPick() = default;
  explicit ForgingPracticeRivalPick(const Json& reply);
  const Rival* Find(int no) const;  // or null

  std::vector<Rival> rival_list;
};

}  // namespace Forging

namespace Manager {

// The environment that has been drawn for the limited stage.
struct ForgingLimitedStageInfo : Forging::Environment {
  int campaign_id = 0, stage_id = 0;
};

struct ForgingLimitedRivalPickInfo : Forging::ForgingPracticeRivalPick {
  ForgingLimitedRivalPickInfo() = default;
  explicit ForgingLimitedRivalPickInfo(const Json& reply);

  std::optional<int> debugSelfAveBasePt;  // the server's rating of the player's party, for developers
};

}  // namespace Manager
