// What the windows of the welcome campaign share: its periods, the player's side of it, and sharing a code.
#pragma once

#include "data/campaigns/campaign_info.h"
#include "data/social/welcome_info.h"
#include "engine/component.h"

namespace WelcomeCp {

using Campaign = Manager::CampaignInfo::Info;
using Veteran = Manager::WelcomeInfo::VeteranWelcomeInfo;
using Beginner = Manager::WelcomeInfo::BeginnerWelcomeInfo;

// One of the campaign window's views.
class WelcomeView : public Component {
 public:
  struct Host {
    Ref<Object> winParent;
    Callback<> close;
    Callback<> refresh;  // the record has changed: shows the view and the period that fit it now
  };

  void Init(Host given) {
    host = std::move(given);
    Show();
  }

 protected:
  virtual void Show() = 0;
  Host host;
};

namespace WelcomeCpUtil {

constexpr std::string_view WELCOME_BUTTON_FILE_NAME = "welcome_button_{0}", WELCOME_LOGO_FILE_NAME = "welcome_logo_{0}",
                           WELCOME_BG_FILE_NAME = "welcome_background_{0}",
                           WELCOME_SHARE_IMAGE_FILE_NAME = "welcome_share_image_{0}";

Campaign OpenCampaign();  // all zero without one
bool IsWelcomeCpOpen();
bool IsWelcomeCpInviteOpen();
bool CheckCpEndAndInviteEndWithErrorWindow();  // true: a period is over, and a dialog says so
void OpenCpEndErrorWindow();
void OpenInviteEndErrorWindow();

// These throw for a player on the other side.
Veteran& VeteranInfo();
Beginner& BeginnerInfo();

void InstantiateRewardIcons(const Manager::RewardGroup& rewardGroup, Object& parent, float rewardIconScale, int limit);
void SendFollowChanges();  // those made on a player's row

// These check the periods first.
void CopyWelcomeCode(const std::string& welcomeCode);
Task<> ShareWelcomeCode(std::string welcomeCode);

}  // namespace WelcomeCpUtil

}  // namespace WelcomeCp
