// IkuseiViewManager: the training screen. Its functions move several views together; to change a single view, call that
// view.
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
  Event<> onHideText;               // raised before the player hides the text to see the picture
  double TextWaitTimeInAuto = 0.1;  // seconds to wait in auto play instead of a touch

  void Initialize(IkuseiDataManager& run);  // initialises all views. `run` must outlive them

  // Creates a mode's action button from its template, in the place that is reserved among the action buttons.
  template <class Button>
  Button& InitializeSpecialCommandButton() {
    Button& button = Instantiate<Button>(&SpecialButtonParent());
    SetSpecialButton(button.GetSpecialButton());
    return button;
  }

  // ---- the bottom area: one of the two message boxes, the action buttons or the interactions
  void ClearBottomArea(bool isAnimate = true, Callback<> onFinish = {});
  void ShowActionButtons();
  void ShowDisasterButtons();  // shows or hides the buttons that concern disasters, as the run's state requires
  // onHide runs when the action buttons have disappeared.
  void ShowCommuButtons(const std::string& serif, Callback<> onHide);
  void ShowCommuDetail(ParamType type);
  void HideCommuSelect(Callback<> onFinish = {});  // hides the interactions, and the partners beside them
  void ShowActionButtonsFromCommu();               // shows the actions again in place of the interactions

  // ---- header, system buttons and bottom area
  void MoveIn(bool isAnimate, Callback<> onFinish = {}, bool isShowBasicInfo = true);
  void MoveOut(bool isAnimate, Callback<> onFinish = {});
  void HideBasicInfoView();
  void OpenSageBookWindow(MissionCharaId form);  // opens on the form that the run would awaken now, with its figure
  void CloseAllWindow();
  void SetAutoInProgress();  // shows or hides the curtain of auto play, as the run's settings say

  // ---- the main character, in the pose that suits the run's state
  void ShowMainCharacter();
  void RefreshMainCharaMotion();

  // ---- messages. They are also written into the log. `color` is that of a <color=...> tag
  void ShowCharaMessage();                                            // shows the box again as it is
  Task<> ShowCharaMessage(EpisodeInfo info, Callback<> voiceAction);  // voiceAction: replays the voice; may be empty
  // isOwn: the player speaks; iconIdx: the numbers of the speakers' icons in the log (GetLogIconIndexByPartner).
  Task<> ShowCharaMessage(std::string text, std::string name, bool isOwn, std::vector<int> iconIdx,
                          std::string voiceFileName = {});
  Task<> ShowSystemMessage(SystemMessage message);
  Task<> ShowSystemMessageCaseParamAtCommu(std::string text, std::string color);  // only writes into the log
  // Isn't written into the log.
  Task<> ShowSystemMessageCaseCommuResultTitle(std::string titleText, std::string resultText, std::string color);
  Task<> WaitTouchOrAuto();  // ends when the player has touched the screen, or after the time of auto play
  // Like WaitTouchOrAuto, but returns at once if the player has touched the screen since the last message.
  Task<> WaitForReader();
  void ClearMessage();
  void ApplyTextSettings();

  // ---- episodes
  void ChangeStillScreen(bool isStill);  // isStill: an episode's picture replaces header and characters
  void SetEpisodeSkip(bool skip);
  void ClearEpisode();

  // ---- cut-ins and results that involve the models (view_sequences.cpp). The cut-ins can be skipped by a touch
  Task<> ShowSkillCutIn(SkillCutInInfo info, bool isAuto);  // isAuto: ends the cut-in early, like a touch
  Task<bool> ShowCommuResultCutIn(CommuResultType result);  // plays pose and voice, too; true if it was skipped
  Task<> ShowCommuResultCutIn(CommuResultType result, Ref<ModePlate> plate);  // for the result of a mode's own action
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
  Work nextBottomArea;  // waits until a panel has faded; any other change replaces it
  bool isMovedIn = false, isStillScreen = false;
};

}  // namespace Ikusei
