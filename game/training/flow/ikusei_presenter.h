// IkuseiPresenter: leads a run through its stages, and answers the screen's buttons. Each training mode derives from it
// and registers itself; docs/training.md explains how.
//
// The stages call each other only through their virtual Call… hooks, so that a mode can act before or after a stage, or
// delay it. Whatever must survive an interruption is stored in the data manager.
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
  bool waitTouch = false;     // the notice ends with a touch
  bool isLogOnly = false;     // only written into the log, when a resumed episode is replayed
  bool isLastNotice = false;  // the last one of its stage
};

struct StageManner {
  bool isComeback = false;  // shows only the remaining notices that a resumed run needs
  bool isShowMainCharacterAfterSkillCutIn = true;
};

struct EpisodeManner {
  bool startOnTheWay = false;  // the first episode continues after its last recorded command
  bool fillBlackBG = false;    // the run's background is black during the episode, until its first gain
};

// What happens after a part's result.
enum class PartEnd { NextPart, Finish, TellSpotEnded, Interrupt };
struct PartEndFacts {
  bool isLastPart = false;
  bool hadSpotEnded = false, hasSpotEnded = false;  // the spot had ended when the result was shown, and has ended now
  bool wasSpotEndTold = false;
};
PartEnd DecidePartEnd(PartResultView::PartResultClickType click, PartEndFacts facts);

class IkuseiPresenter {
 public:
  using FinalInfo = Manager::IkuseiData::PartResultInfo::FinalInfo;

  IkuseiPresenter();
  virtual ~IkuseiPresenter();

  // Loads the run, builds its screen, and starts the first stage or the saved one. Throws if the run's data can't be
  // loaded.
  Task<> Initialize(Ref<IkuseiViewManager> screen);
  void SaveFrame();  // saves the run; called after each frame's update. If that fails, the run stops

  std::unique_ptr<IkuseiDataManager> data;
  Ref<IkuseiViewManager> view;

  // ==== For modes, notices and episodes to use

  // Saves the stage with its notices, shows its cut-ins and notices, and then runs onFinish.
  Work ShowCutInAndNotice(StageResult stage, Callback<> onFinish, StageManner manner = {});
  Task<> PlayCutInAndNotice(StageResult stage, StageManner manner = {});
  Task<> ShowNotice(NoticeInfo notice, NoticeManner manner = {});  // defined in notice_player.cpp
  // Plays the episodes one after another. `timing`: the stage at which the run resumes if it is interrupted meanwhile.
  // If a script sends the run back to turn 1, that turn starts and the awaiting task is cancelled.
  Task<> StartEpisodes(std::vector<IkuEpiId> idList, ComebackTimingType timing, EpisodeManner manner = {});

  void SetAuto(bool isAuto);
  void ChangeTerminalAreaSpecialCommand(bool isShowing);  // a mode's panel opens or closes
  void GoToHome();
  void KeepAwake(bool isAwake);  // keeps the device's screen on until the run is left

  // ==== For modes to override

  virtual Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info);  // for notices of the type SpecialCommand

  // ---- the stages, in the order of a run. A frame is a group of episodes; two frames follow each action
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
  // Called before the views are initialised, to replace the part result or to add a goal.
  virtual void ReplaceViews() {}
  virtual void InitializeSpecialCommandViews() = 0;  // called when the views are initialised
  virtual void PlayComeback(ComebackTimingType comebackTiming);

  // ---- within the stages. These change only the screen; the data manager has hooks that change the run
  virtual void ExecSpecialCommandProcessOnStartActionSelectBeforeCutin() {}
  virtual void OnChangeBottomArea(BottomAreaType type);
  virtual void OnShowPartner() {}
  virtual void OnClickSageBookWindowStatusTabButton() {}
  virtual void OnClickSageBookWindowCloseCallback() {}
  virtual Task<> ProcessAuto();  // chooses an action for the player

  // ---- results
  virtual Task<> ShowPartResultView(PartResultView::Result result);
  virtual void CallOnShowPartResultView() {}
  virtual void OnClickPartResultOffButton();
  // For a mode's window at the end of a part. Ends when the player has answered it or, with automatic results, after a
  // while.
  Task<> WaitPartEndAnswer(Signal answered);
  virtual void ShowScenarioResult(const FinalInfo& finalInfo);
  virtual void OnFinishedScenarioResultInfoAnimation() {}
  virtual void OnClickScenarioResultOKButton() {}
  virtual void OnShownKakuseiCharaWindow() {}
  virtual void SetIkuseiEndScreen();
  virtual void AfterResultAction() { GoToHome(); }

  void Continue(ComebackTimingType stage);  // calls the hook of this stage
  void ShowStage(StageResult stage);        // shows the stage, and continues with the next
  // Carries out a mode's own action, and shows it. If it doesn't end the turn, the player goes on choosing.
  void ExecSpecial(bool endsTurn, const std::function<Notices()>& action);
  // Greys out the mode's button if the turn doesn't offer it, or canUse is false.
  void SetSpecialUsable(bool canUse);
  void FadeCurtainOut();
  void ActionOnTheWayActionSelect();  // for a run that is resumed while the player chooses an action

  TaskScope scope;  // owns all tasks of the run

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
  bool isEndSpotOnShowTiming = false;  // the spot had ended when the part's result was shown
  int awakenedRow = 0;                 // the row id of the awakened character
  std::optional<Util::StayAwake> awake;
};

}  // namespace Ikusei
