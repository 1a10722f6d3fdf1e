/*
 * Stores the event and campaign parts of the home reply. The Events step replaces the event record
 * and then compares the event's turn with the one noted on the device, to clear notes left from an
 * earlier turn. The reward steps that test for their member leave the store alone when the reply
 * lacks it.
 */
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/caulis/explore_results.h"
#include "data/events/event_info.h"
#include "net/home/steps.h"
#include "util/storage/settings.h"

namespace Manager {

// An event may be held again some weeks later, with the same id. Then this deletes what the device has noted about it
// the last time.
static void ForgetFormerTurn(const EventInfo& events) {
  using namespace Util::PPKeys;
  const EventId event = events.GetEventId();
  // Without an event the noted turn stays, so a later turn with the same id is still recognised.
  if (event == EventId::none) return;
  const DateTime end = events.GetEventTopInfo(event).end_time;
  // The id alone can't tell two turns apart, so the end time is part of the text. If the server
  // moves the end of a running event, that counts as a new turn too.
  const std::string turn = fmt::format("{} {}", int(event), end.ToText("yyyy/MM/dd HH:mm"));
  const std::string former = Util::LoadString(EventTurn);
  if (turn == former) return;
  // On a device that has noted no turn yet, the notes may belong to the present event, so they are
  // kept and only the turn is written.
  if (!former.empty())
    for (const std::string_view note :
         {EVENT_TOP_ENTER, EVENT_VOTE_INTERIM_CHECK, EVENT_BOXGACHA_AUTORESETFLAG, DuoBattleFirstSetting,
          DuoBattleCostAdded, DuoBattleSaveData, DuoBattleLotterySaveData, StoryRallySaveData,
          StoryRallyGroupSelectCheckSkipEventId, StoryRallyCourseSelectCheckSkipEventId,
          StoryRallyDiningHallAdviceSkipEventId, StoryRallyGroupUnlockEffectData, StoryRallyCourseTutorialPlayedEventId,
          CaulisEventOpendKeyRateId})
      Util::Delete(note);
  Util::SaveString(EventTurn, turn);
  Util::Save();
}

static const HomeSteps eventsSteps{
    {HomeStep::Events,
     [](const HomeReply& home) {
       home.store.event_info = EventInfo(home.reply);
       // Reads the record stored just above, so the two lines can't change places.
       ForgetFormerTurn(*home.store.event_info);
     }},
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
