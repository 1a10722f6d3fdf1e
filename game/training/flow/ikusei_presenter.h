// IkuseiPresenter: leads a run through its stages, and answers the screen's buttons. Each training mode derives from it
// and registers itself; docs/training.md explains how.
//
// The stages reach each other only through their virtual Call… hooks, so a mode can act around a stage, or hold it
// back and run it later. All that must outlive an interruption is in the data manager.
#pragma once

#include "engine/answer.h"
#include "engine/task_scope.h"
#include "training/flow/ikusei_view_manager.h"
#include "training/results/part_result_view.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/stages.h"
#include "util/platform/screen.h"

namespace Ikusei {

class EpisodePlayer;
enum class SettingTab : int32_t;

struct NoticeManner {
  bool waitTouch = false;     // it ends with a touch
  bool isLogOnly = false;     // a resumed episode replays it
  bool isLastNotice = false;  // of its stage
};

struct StageManner {
  bool isComeback = false;  // of the remaining notices, only those are shown that a resumed run needs
  bool isShowMainCharacterAfterSkillCutIn = true;
};

struct EpisodeManner {
  bool startOnTheWay = false;  // the first goes on behind its last recorded command
  bool fillBlackBG = false;
};

// What follows a part's result.
enum class PartEnd { NextPart, Finish, TellSpotEnded, Interrupt };
struct PartEndFacts {
  bool isLastPart = false;
  bool hadSpotEnded = false, hasSpotEnded = false;  // when the result was shown, and now
  bool wasSpotEndTold = false;
};
PartEnd DecidePartEnd(PartResultView::PartResultClickType click, PartEndFacts facts);

class IkuseiPresenter {
 public:
  using FinalInfo = Manager::IkuseiData::PartResultInfo::FinalInfo;

  IkuseiPresenter();
  virtual ~IkuseiPresenter();

  // Loads the run, builds its screen, and enters the first stage or the one that was saved. Throws when the run's data
  // can't be had.
  Task<> Initialize(Ref<IkuseiViewManager> screen);
  void SaveFrame();  // after each frame's update

  std::unique_ptr<IkuseiDataManager> data;
  Ref<IkuseiViewManager> view;

  // ==== What modes, notices and episodes build on

  // Saves the stage with its notices, shows its cut-ins and the notices, and goes on with onFinish.
  Work ShowCutInAndNotice(StageResult stage, Callback<> onFinish, StageManner manner = {});
  Task<> PlayCutInAndNotice(StageResult stage, StageManner manner = {});
  Task<> ShowNotice(NoticeInfo notice, NoticeManner manner = {});  // notice_player.cpp
  // Their saves name `timing`. When a script sends the run back to turn 1, that turn starts and the awaiting task is
  // cancelled.
  Task<> StartEpisodes(std::vector<IkuEpiId> idList, ComebackTimingType timing, EpisodeManner manner = {});

  void SetAuto(bool isAuto);
  void ChangeTerminalAreaSpecialCommand(bool isShowing);  // a mode's panel opens or closes
  void GoToHome();
  void KeepAwake(bool isAwake);  // the device's screen; until the run is left

  // ==== For modes to override

  virtual Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info);  // of the type SpecialCommand

  // ---- the stages, in the order of a run
  virtual void CallOnStartScenario();
  virtual void CallOnStartPart();
  virtual void CallOnStartTurn();
  virtual void CallOnStartActionSelect();
  virtual void CallOnEndActionSelect();
  virtual void CallOnStartBeforeFrameEpisode();
  virtual void CallOnEndBeforeFrameEpisode();
  virtual void CallOnStartAfterFrameEpisode();
  virtual void CallOnEndAfterFrameEpisode();
  virtual void CallOnSubTurn();
  virtual void CallOnEndActionSelectSubTurn();
  virtual void CallOnEndTurn();
  virtual void CallOnEndPart();
  virtual void CallOnEndScenario();
  virtual void CallShowPartResult();
  virtual void CallPostPartResultAPIAndNextPart();
  virtual void CallPostPartResultAPIAndFinish();

  // ---- the buttons of a turn
  virtual void OnClickCommuButton();
  virtual void OnClickCommuDetailButton(ParamType type);
  virtual void OnClickExecCommuButton(ParamType type);
  virtual void OnClickCommuBackButton();
  virtual void OnClickRestButton();
  virtual void OnClickSageBookButton();

 protected:
  // ---- setting up
  virtual void InitializeDataManager() = 0;  // creates `data`
  virtual Task<> LoadResource();
  virtual void ReplaceViews() {}                     // before they are initialised: a part result of its own, a goal
  virtual void InitializeSpecialCommandViews() = 0;  // after that
  virtual void PlayComeback(ComebackTimingType comebackTiming);

  // ---- within the stages. What they do to the run is for the data manager's hooks
  virtual void ExecSpecialCommandProcessOnStartActionSelectBeforeCutin() {}
  virtual void OnChangeBottomArea(BottomAreaType type);
  virtual void OnShowPartner() {}
  virtual void OnClickSageBookWindowStatusTabButton() {}
  virtual void OnClickSageBookWindowCloseCallback() {}
  virtual Task<> ProcessAuto();  // chooses one action

  // ---- results
  virtual Task<> ShowPartResultView(PartResultView::Result result);
  virtual void CallOnShowPartResultView() {}
  virtual void OnClickPartResultOffButton();
  // For a mode's window at the end of a part: until the player has answered it or, when results are automatic, for a
  // while.
  Task<> WaitPartEndAnswer(Signal answered);
  virtual void ShowScenarioResult(const FinalInfo& finalInfo);
  virtual void OnFinishedScenarioResultInfoAnimation() {}
  virtual void OnClickScenarioResultOKButton() {}
  virtual void OnShownKakuseiCharaWindow() {}
  virtual void SetIkuseiEndScreen();
  virtual void AfterResultAction() { GoToHome(); }

  void Continue(ComebackTimingType stage);  // calls its hook
  void ShowStage(StageResult stage);        // and continues with its next
  // A mode's own action: carries it out, and shows it. After a free one the player goes on choosing.
  void ExecSpecial(bool endsTurn, const std::function<Notices()>& action);
  // Greys the mode's button out when the turn doesn't offer it, or the mode can't use it now.
  void SetSpecialUsable(bool canUse);
  void FadeCurtainOut();
  void ActionOnTheWayActionSelect();

  TaskScope scope;  // of all that the run does

 private:
  // ---- ikusei_presenter.cpp
  void InitializeView();
  Task<> OnComeback();
  void RestoreScreen();
  Task<> ResumeEpisodes(ComebackTimingType timing, bool startOnTheWay);

  // ---- turn_stages.cpp
  Task<> RunStage(StageResult stage, Callback<> onFinish, StageManner manner);
  Task<> ShowSkillCutIns(std::vector<SkillCutInInfo> cutIns, bool showMainAgain);
  Task<> ShowRemainingNotices(ComebackTimingType timing, bool isComeback);
  Task<> CheckDisaster();
  Task<> OpenScenario();
  Task<> OpenPart(Callback<> onOpen);
  void ShowStanding();
  Task<> LoadPart(StageResult stage);
  void StartFrame(FrameEpisodes frame);
  Task<> PlayFrame(FrameEpisodes frame);
  void OfferActions();
  void Greet();
  void LeaveFrame();

  // ---- part_end.cpp
  void BindResults();
  void ShowPartSelect(const std::vector<IkuPartId>& partIds);
  Task<> WaitPartResultAutoOrTime();
  void StopAutoAtPartEnd();
  void DecidePartResult(PartResultView::PartResultClickType click, bool isAuto);

  // ---- screen_handlers.cpp
  void BindActions();
  void BindWindows();
  void BindAutoAndSkip();
  void OnClickItemUseButton(int idx);
  void OnClickDisasterAppearingButton();
  void OnClickDisasterDiscontinueButton();
  void OnClickAutoButton();
  void OnClickSkipButton();
  void SetSkip(bool isSkip);
  void StopAuto();
  void OpenSettings(SettingTab tab);
  void PlayInterruptionVoice();
  void OnInterruption();
  void OnDiscontinue();

  std::unique_ptr<EpisodePlayer> episodes;
  Work autoPlay, itemNotices;
  bool isEndSpotOnShowTiming = false;  // the spot had closed when the part result was shown
  int awakenedRow = 0;
  std::optional<Util::StayAwake> awake;
};

}  // namespace Ikusei
