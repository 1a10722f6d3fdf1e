// IkuseiViewManager: the training screen. For one view, call that view; here is what moves several together.
#pragma once

#include "data/training/part_result_info.h"
#include "data/training/run_values.h"
#include "engine/event.h"
#include "training/flow/ikusei_ui_view.h"
#include "training/rules/run_log.h"

class Z8Button;

namespace Ikusei {

class FadingPanel;
class IkuseiDataManager;
class ModePlate;
class Skippable;
struct SystemMessage;

class IkuseiViewManager : public IkuseiUIView {
 public:
  Event<BottomAreaType> onChangeBottomArea;
  Event<> onShowPartner;
  Event<> onHideText;               // before the player hides it, to see the picture
  double TextWaitTimeInAuto = 0.1;  // seconds; it stands for a touch

  void Initialize(IkuseiDataManager& run);  // with all views. The run must outlive their use

  // Makes a mode's action button from its template, in the place that the action buttons keep for it.
  template <class Button>
  Button& InitializeSpecialCommandButton() {
    Button& button = Instantiate<Button>(&SpecialButtonParent());
    SetSpecialButton(button.GetSpecialButton());
    return button;
  }

  // ---- the bottom area: one of the two message boxes, the action buttons or the interactions
  void ClearBottomArea(bool isAnimate = true, Callback<> onFinish = {});
  void ShowActionButtons();
  void ShowDisasterButtons();                                          // among them; they follow the run's settings
  void ShowCommuButtons(const std::string& serif, Callback<> onHide);  // onHide: when the action buttons have gone
  void ShowCommuDetail(ParamType type);
  void HideCommuSelect(Callback<> onFinish = {});
  void ShowActionButtonsFromCommu();

  // ---- header, system buttons and bottom area
  void MoveIn(bool isAnimate, Callback<> onFinish = {}, bool isShowBasicInfo = true);
  void MoveOut(bool isAnimate, Callback<> onFinish = {});
  void HideBasicInfoView();
  void OpenSageBookWindow(MissionCharaId form);  // on the form that the run would awaken as, with its figure
  void CloseAllWindow();
  void SetAutoInProgress();  // the curtain of auto play follows the run's settings

  // ---- the main character, in the pose of the moment
  void ShowMainCharacter();
  void RefreshMainCharaMotion();

  // ---- messages. They go into the log too
  void ShowCharaMessage();  // the box as it is
  Task<> ShowCharaMessage(EpisodeInfo info, Callback<> voiceAction);
  Task<> ShowCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                          std::string voiceFileName = {});
  Task<> ShowSystemMessage(SystemMessage message);
  Task<> ShowSystemMessageCaseParamAtCommu(std::string text, std::string color);  // only into the log
  Task<> ShowSystemMessageCaseCommuResultTitle(std::string titleText, std::string resultText, std::string color);
  Task<> WaitTouchOrAuto();  // until the player has read
  Task<> WaitForReader();    // the same, if a message box holds what has come since the last touch
  void ClearMessage();
  void ApplyTextSettings();

  // ---- episodes
  void ChangeStillScreen(bool isStill);
  void SetEpisodeSkip(bool skip);
  void ClearEpisode();

  // ---- cut-ins and results that involve the models (view_sequences.cpp). A touch may skip the cut-ins
  Task<> ShowSkillCutIn(SkillCutInInfo info, bool isAuto);
  Task<bool> ShowCommuResultCutIn(CommuResultType result);  // with pose and voice; true when it was skipped
  Task<> ShowCommuResultCutIn(CommuResultType result, Ref<ModePlate> plate);  // that of a mode's own action
  void ShowScenarioResult(const Manager::IkuseiData::PartResultInfo::FinalInfo& info);

 private:
  void InitializeEpisodeViews();
  Task<> PlaySkill(SkillCutInInfo info, bool isAuto, Skippable skip);
  Task<> PlayCommuResult(CommuResultType result, Skippable skip);
  Task<> PresentResult(Manager::IkuseiData::PartResultInfo::FinalInfo info);
  Object& SpecialButtonParent();
  void SetSpecialButton(Z8Button& button);
  void ShowOnlyStill(bool isOnly);
  void ChangeBottomArea(BottomAreaType type);
  Task<> AfterHiding(std::vector<Ref<FadingPanel>> panels, bool isAnimate, Callback<> then);
  Task<> After(double seconds, Callback<> then);

  IkuseiDataManager* data = nullptr;
  Work nextBottomArea;  // waits for a fade, and is replaced by any other change
  bool isMovedIn = false, isStillScreen = false;
};

}  // namespace Ikusei
