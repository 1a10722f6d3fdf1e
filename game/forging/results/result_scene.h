// The scene "ForgingResult": what a battle of the training ground has brought, for all its modes.
#pragma once

#include "battle/results/result_gauges.h"
#include "data/forging/battle.h"
#include "popup/popup_manager.h"

class StageWeather;
class Z8Button;

namespace Forging {

class ForgingResultDetail;

class ForgingResultSceneController : public Component {
 public:
  void OnStart() override { StartTask(Play()); }
  void OnSkip() { CancelSource(skip).Cancel(); }  // shows the whole result at once
  void OnOkButtonClick();
  void OnDetailButtonClick(bool isOpen);
  void OnAgainButtonClick();

  static void Describe(Description& d);

 private:
  Task<> LoadResourceAsync();
  void SetResultData();
  Task<> ShowLeaders();  // the leaders cheer or hang their heads below the gauges
  Task<> Play();
  Task<> FightAgain();

  // ---- what is announced, one after another
  Task<> ShowPopup();
  Task<> ShowUserRankUpPopup();
  Task<> ShowRankUpPopUp();
  Task<> ShowFirstRewards();

  // ---- the guide, after a newcomer's first practice and first trial
  Task<> OpenPracticeTutorial();
  Task<> OpenTrialTutorial();

  Ref<UserRankGauge> userRank;
  Ref<LeagueGauge> sageLeagueRank, practiceWinnerRank, limitEventRank;
  Ref<DropList> dropItems;
  Ref<ForgingResultDetail> detail;
  Ref<Object> resultPage, screenButton, winMark, loseMark, leaders;
  Ref<Text> stageNameText, eventLeagueName;
  Ref<Image> eventLogoImage, place;
  Ref<StageWeather> weather;
  Ref<Z8Button> okButton, detailButton, againButton;

  std::shared_ptr<const Battle> battle;
  Manager::CharaId leader{};
  CancelSource skip;
  std::optional<Manager::PopupPause> popupPause;  // holds popups back until the result has been presented
};

}  // namespace Forging
