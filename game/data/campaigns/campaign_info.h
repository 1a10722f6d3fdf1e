// CampaignInfo: the campaigns that the server has announced to the player, in the order of its reply.
#pragma once

#include "core/date_time.h"
#include "data/campaigns/campaign_types.h"

class Json;

namespace Manager {

class CampaignInfo {
 public:
  struct Info {
    int id = 0;
    CampaignType type{};
    DateTime start_time, end_time;
    int value1 = 0, value2 = 0, value3 = 0;  // the meaning of these and the next members depends on the type
    DateTime date1;
    std::string text;

    bool CheckOpen() const;
  };

  CampaignInfo() = default;
  explicit CampaignInfo(const Json& reply);

  // ---- campaigns that are open now
  std::pair<bool, Info> GetCampaign(CampaignType type) const;  // whether there is one, and the first
  std::pair<bool, Info> GetOpenWelcomeCp() const { return GetCampaign(CampaignType::WelcomeCampaign); }
  bool IsStoryCampaignOpen() const;  // whether any opens or recommends stories
  bool IsOpenEventStory() const { return GetCampaign(CampaignType::OpeenEventStory).first; }
  std::vector<Info> GetOpenEventStoryList() const;
  bool IsCampaignEventStoryChapterId(int chapterId) const;
  // type: 0 for event stories, 1 for login stories (one less than value1).
  bool IsOpenCampaignEventStoryChapterIdAndType(int chapterId, int type) const;

  // ---- campaigns that are listed, whatever their period
  bool CheckCampaign(CampaignType campaign) const;  // also true while the welcome campaign recommends stories
  bool IsCampaignEventStoryChapterIdAndType(int chapterId, int type) const;
  bool IsCampaignMainStoryChapterId(int chapterId) const;
  // The lowest and the highest chapter of the main story that campaigns open; 0 if none does.
  int GetOpenMainStoryFirstChapterId() const;
  int GetOpenMainStoryLastChapterId() const;

  std::vector<Info> campaignList;
};

}  // namespace Manager
