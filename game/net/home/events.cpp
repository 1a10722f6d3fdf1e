#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/caulis/explore_tables.h"
#include "data/events/event_info.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Events, [](const HomeReply& home) { home.store.event_info = EventInfo(home.reply); }},
    {HomeStep::Campaigns, [](const HomeReply& home) { home.store.campaign_info = CampaignInfo(home.reply); }},
    {HomeStep::CampaignPages,
     [](const HomeReply& home) { home.store.CampaignPageInfo = Campaign::CampaignPageInfo(home.reply); }},
    {HomeStep::CaulisExploreRewards,
     [](const HomeReply& home) {
       if (constexpr std::string_view key = "caulis_explore_reward"; home.user.Has(key))
         home.store.caulisExploreEewardTable = CaulisExploreRewardTable(home.user[key]);
     }},
    {HomeStep::CollectItemReward,
     [](const HomeReply& home) {
       if (home.reply.Has("collect_item_cp_info")) home.store.collectItemCpData = CollectItemCpData(home.reply);
     }},
    {HomeStep::VoiceCampaign,
     [](const HomeReply& home) { VoiceCampaign::VoiceCampaignInfo::CheckTaskPresentFlag(home.user); }},
};

}  // namespace Manager
