// What the windows of the welcome campaign share: the campaign's periods, the player's data as a veteran or a beginner,
// and functions to share a code.
#pragma once

#include "data/campaigns/campaign_info.h"
#include "data/social/welcome_info.h"
#include "engine/component.h"

namespace WelcomeCp {

using Campaign = Manager::CampaignInfo::Info;
using Veteran = Manager::WelcomeInfo::VeteranWelcomeInfo;
using Beginner = Manager::WelcomeInfo::BeginnerWelcomeInfo;

// The base class of the views in the campaign's window.
class WelcomeView : public Component {
 public:
  struct Host {
    Ref<Object> winParent;
    Callback<> close;
    Callback<> refresh;  // call it when the player's data has changed; shows the view that fits now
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

// {0}: the campaign's id.
constexpr std::string_view WELCOME_BUTTON_FILE_NAME = "welcome_button_{0}", WELCOME_LOGO_FILE_NAME = "welcome_logo_{0}",
                           WELCOME_BG_FILE_NAME = "welcome_background_{0}",
                           WELCOME_SHARE_IMAGE_FILE_NAME = "welcome_share_image_{0}";

Campaign OpenCampaign();  // empty if no campaign is running
bool IsWelcomeCpOpen();
bool IsWelcomeCpInviteOpen();
// If the campaign or its time for invitations is over, shows a dialog that says so, and returns true.
bool CheckCpEndAndInviteEndWithErrorWindow();
void OpenCpEndErrorWindow();
void OpenInviteEndErrorWindow();

// VeteranInfo throws an exception if the player is a beginner, and BeginnerInfo if they are a veteran.
Veteran& VeteranInfo();
Beginner& BeginnerInfo();

// Adds the icons of the first `limit` rewards to `parent`.
void InstantiateRewardIcons(const Manager::RewardGroup& rewardGroup, Object& parent, float rewardIconScale, int limit);
void SendFollowChanges();  // sends the follows that the player has changed in a list of players

// When the time for invitations is over, these only show a dialog that says so.
void CopyWelcomeCode(const std::string& welcomeCode);
Task<> ShareWelcomeCode(std::string welcomeCode);

}  // namespace WelcomeCpUtil

}  // namespace WelcomeCp
