// The welcome campaign's page. It asks the server for the player's side, and shows the view that fits it.
#pragma once

#include "events/campaigns/welcome/welcome_cp_util.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Image;
class Text;

namespace WelcomeCp {

enum class WelcomeCpTopType {
  VeteranBeforeCode,
  VeteranAfterCode,
  BeginnerBeforeCode,
  BeginnerAfterCode,
  NoneAfterInviteTime
};
WelcomeCpTopType TopTypeOf(const Manager::WelcomeInfo& welcome, bool isInviteOpen);

// tasksFinish: when the last task ends, for a beginner who has accepted a code. No task outlasts the campaign.
std::string EndTimeTextOf(const Campaign& cpInfo, bool hasRecord, std::optional<DateTime> tasksFinish, DateTime now);

class WelcomeCampaignWindow : public Home::HomePage {
 public:
  Task<> Open();  // a window that can't open removes itself
  void OnDestroy() override { WelcomeCpUtil::SendFollowChanges(); }
  static void Describe(Description& d);

 private:
  void ShowWindowWithTopType();

  Ref<Image> parentBg, logoIcon;
  Ref<Text> endTimeText;
  std::vector<Ref<Object>> topWindows;  // by WelcomeCpTopType
  Campaign cpInfo;
};

// Tells on which side the server has placed the player, and why.
class WelcomeCpFirstWindow : public PassingWindow {
 public:
  void Init(const Campaign& cpInfo);
  static void Describe(Description& d);

 private:
  Ref<Object> rankObj;
  Ref<Text> rankText1, rankText2, rankText3_beginner, cpText;
};

}  // namespace WelcomeCp
