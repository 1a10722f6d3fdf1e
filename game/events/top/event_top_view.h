// EventTopView: the top screen of all events that have no view of their own (see event_top_controller.h).
#pragma once

#include "data/events/event_info.h"
#include "events/top/event_top_controller.h"

class Outline;
class Text;
class Z8Button;

namespace Events {

constexpr Manager::EventId withManyBackgrounds{69};  // shows another background each time
constexpr int backgroundCount = 21;

enum class ChangeScreenTo { None, BingoCard, BoxGacha, Vote };  // what the main button opens

class EventTopView : public EventTopViewBase {
 public:
  void OnStart() override;
  void Init() override;

  // The mark on the main button that asks for attention.
  void SwitchBikkuriMark(bool active) { bikkuriObj->SetActive(active); }
  void SwitchTeamIcon(int teamNo);  // teamNo 0: no team
  void OnItemShopButton();          // called by the main button

  static void Describe(Description& d);

 private:
  // event_top_view.cpp: shows the event's state.
  void ShowEvent();
  void ShowPass();  // the event pass, if the player has bought one
  void ShowMainButton();
  void ShowPoints();
  void ShowNextReward();
  void ShowDuoBattle();
  void ShowReprint();
  void ShowEnd();
  void ShowVoteResult();

  // event_top_actions.cpp: what its buttons do
  void OnBackButton() { Controller().OnBackButton(); }
  void OnRuleButton() { Controller().OnRuleButton(); }
  void OnSpecialEffectCardButton() { Controller().OnSpecialEffectCardButton(); }
  void OnRankingButton() { Controller().OnRankingButton(); }
  void OnRewardListButton() { Controller().OnRewardListButton(); }
  void OnDuoLevelRewardListButton() { Controller().OnDuoLevelRewardListButton(); }
  void OnEventStoryButton() { Controller().OnEventStoryButton(); }
  void OnMissionButton();
  void OnReprintEventButton();
  void OpenReprintEventWindow();
  void OnDuoBattleButton();
  void OpenBoxGacha();
  void OpenVote();
  void ShowVoteInterimWindow();
  void RefreshMissionText();

  Ref<Image> eventLogoImg, itemIconImage, teamIconImage, eventTokkouPassImage;
  Ref<Outline> teamNameOutline;
  Ref<Text> eventPeriodText, allPointNameText, allPointCountText, eventFinishText, pointRewardCountText,
      missionButtonText, mainButtonText, teamNameText, multipleRreplayCountText, passText;
  Ref<Object> myRankingPos, nextPointRewardPos, pointRewardParent, allRewardsObj, eventFinishPos,
      selectMultipleRreplayWin, selectEventText, finishEventText, multipleRreplayCountRect, teamIconFrame,
      duoBattleButtonPos, duoBattleRewardPos, duoPlaying, bikkuriObj, creditText;
  Ref<Z8Button> itemShopButton, missionButton, eventStoryButton, reprintEventButton;

  ChangeScreenTo changeScreen = ChangeScreenTo::None;
  int voteTeamNo = 0;
};

}  // namespace Events
