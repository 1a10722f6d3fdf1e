// CampaignWindow: lists the pages of the running campaign. Each is a banner with its period and a button that leads
// into the game.
#pragma once

#include "data/campaigns/campaign_page_info.h"
#include "shell/daily_parts.h"

class Image;

namespace Home::Campaign {

class CampaignBannerLoop;

class CampaignWindow : public HomePage {
 public:
  Task<> Open();
  static void Describe(Description& d);

 private:
  void LoadScene(const Manager::Campaign::CampaignPageInfo::ChildInfo& page);

  Ref<Image> parentBg, logoIcon;
  Ref<CampaignBannerLoop> campaignBannerLoop;
};

}  // namespace Home::Campaign
