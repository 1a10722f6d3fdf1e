#include "data/campaigns/campaign_info.h"
#include "framework/not_yet.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Campaigns, [](const HomeReply& home) { home.store.campaign_info = CampaignInfo(home.reply); }},
    {HomeStep::VoiceCampaign, [](const HomeReply&) { NotYet("the voice campaign's record"); }},
};

}  // namespace Manager
