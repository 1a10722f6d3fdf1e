// The stages where a player may fight now. These functions refuse stages that aren't open, or haven't been picked.
#pragma once

#include "data/forging/stage_tables.h"
#include "server/forging/ground.h"

namespace Server {

Forging::ForgingTrialStageTable::Info OpenTrial(const Call& call, int id);
bool IsLimitedCampaignOn(const Call& call, int campaignId);
const ForgingLimitedStageTable::Info& OpenLimitedStage(const Call& call, int campaignId, int id);
Forging::Stage PickedPractice(const Call& call);
Forging::Stage PickedLimitedStage(const Call& call);  // the stage that the request names

}  // namespace Server
