/*
 * Reads the announced campaigns into one list and answers questions about it by searching that
 * list each time. One group of methods also compares the period with the server's clock, so its
 * answers can change between two calls; the other ignores the period. For event stories value1 is
 * the kind of story plus one and value2 the chapter, while for the main story both are chapters.
 */
#include "data/campaigns/campaign_info.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "data/stories/scenario_select_info.h"

namespace Manager {

using Info = CampaignInfo::Info;
using enum CampaignType;

static Info ReadCampaign(const Json& data) {
  // Read first because date1 falls back to it. Without dates a campaign runs from DateTime::Min to
  // DateTime::Max, so it counts as open.
  const DateTime end = DataManager::GetDateTimeFromJsonData(data, "end_time", DateTime::Max);
  return {.id = data.Int("id", 0),
          .type = CampaignType(data.Int("campaign_type", 0)),
          .start_time = DataManager::GetDateTimeFromJsonData(data, "start_time", DateTime::Min),
          .end_time = end,
          .value1 = data.Int("value1", 0),
          .value2 = data.Int("value2", 0),
          .value3 = data.Int("value3", 0),
          .date1 = DataManager::GetDateTimeFromJsonData(data, "date1", end),
          .text = data.String("text", "")};
}

CampaignInfo::CampaignInfo(const Json& reply)
    : campaignList(Reply::ToList(Reply::ItemsOf(reply, "campaigns"), ReadCampaign)) {}

// ---- open now

bool Info::CheckOpen() const { return IsNowWithin(start_time, end_time); }

// The campaign is a copy. If the first member is false, the second is a blank Info, so callers
// have to test the first.
std::pair<bool, Info> CampaignInfo::GetCampaign(CampaignType type) const {
  for (const Info& campaign : campaignList)
    if (campaign.type == type && campaign.CheckOpen()) return {true, campaign};
  return {};
}

bool CampaignInfo::IsStoryCampaignOpen() const {
  return GetCampaign(OpenMainStory).first || IsOpenEventStory() || GetOpenWelcomeCp().first;
}

std::vector<Info> CampaignInfo::GetOpenEventStoryList() const {
  return RowsWhere(campaignList, [](const Info& one) { return one.type == OpeenEventStory && one.CheckOpen(); });
}

bool CampaignInfo::IsCampaignEventStoryChapterId(int chapterId) const {
  return FindRow(GetOpenEventStoryList(), &Info::value2, chapterId);
}

bool CampaignInfo::IsOpenCampaignEventStoryChapterIdAndType(int chapterId, int type) const {
  // Type 0 looks for value1 = 1, and type 1 for value1 = 2.
  return FindRow(GetOpenEventStoryList(), &Info::value1, type + 1, &Info::value2, chapterId);
}

// ---- listed

bool CampaignInfo::CheckCampaign(CampaignType campaign) const {
  return FindRow(campaignList, &Info::type, campaign) || Store().scenario_select_info->WelcomeCampaignIsUnlocked();
}

bool CampaignInfo::IsCampaignEventStoryChapterIdAndType(int chapterId, int type) const {
  return FindRow(campaignList, &Info::type, OpeenEventStory, &Info::value1, type + 1, &Info::value2, chapterId);
}

// With value1 = 3 and value2 = 6, chapters 3 to 6 match. With value1 = 5 and value2 = 0, the
// maximum is 5, so only chapter 5 does.
bool CampaignInfo::IsCampaignMainStoryChapterId(int chapterId) const {
  return std::ranges::any_of(RowsWith(campaignList, &Info::type, OpenMainStory), [=](const Info& campaign) {
    return campaign.value1 <= chapterId && chapterId <= std::max(campaign.value1, campaign.value2);
  });
}

int CampaignInfo::GetOpenMainStoryFirstChapterId() const {
  int first = 0;
  // Here 0 means that no chapter has been taken yet. That is why an unused value2 of 0 is skipped
  // below: it would win the minimum. Campaigns with 5 and 0, then 3 and 6, give 5, then 3.
  const auto take = [&](int chapter) { first = first == 0 ? chapter : std::min(first, chapter); };
  for (const Info& campaign : RowsWith(campaignList, &Info::type, OpenMainStory)) {
    take(campaign.value1);
    if (campaign.value2 != 0) take(campaign.value2);
  }
  return first;
}

// An unused value2 needs no test here, since 0 can't raise the maximum: 5 and 0, then 3 and 6,
// give 6.
int CampaignInfo::GetOpenMainStoryLastChapterId() const {
  int last = 0;
  for (const Info& campaign : RowsWith(campaignList, &Info::type, OpenMainStory))
    last = std::max({last, campaign.value1, campaign.value2});
  return last;
}

}  // namespace Manager
