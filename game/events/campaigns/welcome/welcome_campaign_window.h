// The welcome campaign's page. The server decides whether the player is a veteran or a beginner, and the page shows the
// view that fits.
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
  NoneAfterInviteTime  // the time for invitations is over, and the player hasn't taken part
};
WelcomeCpTopType TopTypeOf(const Manager::WelcomeInfo& welcome, bool isInviteOpen);

// Says how long the campaign, its invitations or the beginner's tasks last.
// hasRecord: whether the player is a veteran or a beginner. tasksFinish: the end of the last task, only for a beginner
// who has accepted a code.
std::string EndTimeTextOf(const Campaign& cpInfo, bool hasRecord, std::optional<DateTime> tasksFinish, DateTime now);

class WelcomeCampaignWindow : public Home::HomePage {
 public:
  Task<> Open();  // if the window can't open, it removes itself
  void OnDestroy() override { WelcomeCpUtil::SendFollowChanges(); }
  static void Describe(Description& d);

 private:
  void ShowWindowWithTopType();

  Ref<Image> parentBg, logoIcon;
  Ref<Text> endTimeText;
  std::vector<Ref<Object>> topWindows;  // in the order of WelcomeCpTopType
  Campaign cpInfo;
};

// Tells the player whether the server has made them a veteran or a beginner, and why.
class WelcomeCpFirstWindow : public PassingWindow {
 public:
  void Init(const Campaign& cpInfo);
  static void Describe(Description& d);

 private:
  Ref<Object> rankObj;
  Ref<Text> rankText1, rankText2, rankText3_beginner, cpText;
};

}  // namespace WelcomeCp
