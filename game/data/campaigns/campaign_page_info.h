// CampaignPageInfo: the campaign window's titles, each with pages whose buttons lead somewhere in the game.
#pragma once

#include "core/date_time.h"
#include "data/campaigns/campaign_types.h"
#include "util/ids.h"

class Json;

namespace Manager {
enum class PickUpCharaId : int32_t;
}

namespace Manager::Campaign {

class CampaignPageInfo {
 public:
  struct ChildInfo {
    int OrderNo = 0;
    DateTime StartTime, EndTime;
    Campaign::LinkId LinkId{};
    std::string LinkOption;  // its meaning depends on the link
    std::string BannerImageFileName, ButtonText;
    PickUpCharaId PickupCharaId{};
    int FukkokuFlag = 0;  // 1: about an event that is repeated
  };
  struct TitleInfo {
    Manager::CampaignId CampaignId{};
    DateTime StartTime, EndTime;
    std::string HomeButtonFileName, BgFileName, LogoFileName;
    std::vector<ChildInfo> CampaignPages;
  };

  CampaignPageInfo() = default;
  explicit CampaignPageInfo(const Json& reply);

  // The first title in the list, even if it has ended; but if others that haven't ended start earlier, the earliest of
  // them. Without titles, an empty one.
  const TitleInfo& GetActiveCampaignList() const;

 private:
  std::vector<TitleInfo> titles;
};

}  // namespace Manager::Campaign
