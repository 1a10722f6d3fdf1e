// TutorialSpotPresenter: a run in the courtyard, with its goal on the screen and in the results.
#include "popup/popup_manager.h"
#include "training/episodes/message_views.h"
#include "training/flow/ikusei_modes.h"
#include "training/tutorial/goals/goal_views.h"
#include "training/tutorial/goals/tutorial_spot_data_manager.h"
#include "training/views/fading_panel.h"
#include "training/views/panels/action_buttons_view.h"
#include "training/views/panels/basic_info_view.h"
#include "training/views/panels/menu_view.h"

namespace Ikusei {
namespace {

using Manager::PopupManager;

// Creates a view that is drawn directly above another.
template <class View>
View& InstantiateOver(Object& other) {
  View& made = Instantiate<View>(other.Parent());
  // If the other view has index 3, the new one gets 4, and what stood at 4 or higher moves up and
  // stays in front.
  made.object.SetSiblingIndex(other.SiblingIndex() + 1);
  return made;
}

// Adds a goal to the base class's run by putting its own data manager and two views in place of
// the common ones. ReplaceViews and InitializeSpecialCommandViews must have run before the other
// overrides, which use goalView, partResult and goal unchecked.
class TutorialSpotPresenter : public MagicalHouseGardenPresenter {
  using Base = MagicalHouseGardenPresenter;

 public:
  void CallOnStartActionSelect() override {
    ShowGoal();
    Base::CallOnStartActionSelect();
  }

  void OnClickExecCommuButton(ParamType type) override {
    Base::OnClickExecCommuButton(type);
    // Read after the base class has handled the choice, so that the gauge includes what it
    // changed.
    goalView->SetProgress(specialData().Progress());
  }

  // Shows the goal's result among the popups of the final result, and then continues these.
  void CallPostPartResultAPIAndFinish() override {
    // The reward is looked up now and not when the window opens: GetRewardGroupId gives `none` as
    // soon as the reward is marked as received, and the window would then leave it out.
    const auto open = [this, reward = specialData().GetRewardGroupId()] {
      scope.StartTask(OpenTutorialSpotGoalResultWindow(reward));
    };
    // Set before the base call, so that it is in place when the final popups start.
    PopupManager::Instance()->TutorialSpotInterruptCancel = {scope, open};
    Base::CallPostPartResultAPIAndFinish();
  }

 protected:
  void InitializeDataManager() override { data = std::make_unique<TutorialSpotDataManager>(); }

  void ReplaceViews() override {
    // Both names refer to one view. The screen knows it as a GoalView, while this class needs its
    // full type.
    view->tutorialSpot = goalView = InstantiateOver<TutorialSpotView>(view->basicInfo->object);
    Object& common = view->partResult->object;
    // The new view takes its parent and index from the common one, which is therefore destroyed
    // only afterwards.
    view->partResult = partResult = InstantiateOver<TutorialSpotPartResultView>(common);
    Destroy(common);
  }

  void InitializeSpecialCommandViews() override {
    Base::InitializeSpecialCommandViews();
    goal = TutorialSpotDataManager::GetGoalInfo();
    goalView->Initialize(goal.text, specialData().GetAdviceCharacterIconId());
    partResult->InitializeTutorialSpot(goal.text);
  }

  void PlayComeback(ComebackTimingType comebackTiming) override {
    Base::PlayComeback(comebackTiming);
    // Only a return to the choice of an action shows the goal here.
    if (comebackTiming != ComebackTimingType::OnTheWayActionSelect) return;
    ShowGoal();
    goalView->Advise();
  }

  void ExecSpecialCommandProcessOnStartActionSelectBeforeCutin() override {
    goalView->SetProgress(specialData().Progress());
    if (data->CurrentTurnNo() > 1) return goalView->Advise();
    scope.StartTask(AdviseAfterGreeting());
  }

  Task<> ShowPartResultView(PartResultView::Result result) override {
    partResult->Show(result);
    partResult->ShowTutorialSpot(specialData().Progress());
    co_return;
  }

 private:
  // The cast holds because InitializeDataManager creates exactly this type.
  TutorialSpotDataManager& specialData() { return static_cast<TutorialSpotDataManager&>(*data); }

  // Draws the advice for this choice.
  void ShowGoal() {
    goalView->SetProgress(specialData().Progress());
    // Has to precede ShowAll, which shows the advice view only if it has a text. The draw happens
    // once here, and Advise later brings up this same text.
    goalView->SetAdvice(specialData().GetAdviceText());
    goalView->ShowAll();
  }

  // Greeting and advice share a place, so the advice appears later.
  Task<> AdviseAfterGreeting() {
    constexpr double greetingSeconds = 3;
    // ShowAll has left the advice transparent but open to taps. Hiding it keeps a tap from raising
    // it over the greeting.
    goalView->HideAdviceView();
    co_await Seconds(greetingSeconds);
    if (!view->actionButtons->panel->IsShown()) co_return;  // the player has already chosen an action
    // Clears the shared place first. Advise then activates the advice view again.
    view->commuSerif->Hide();
    goalView->Advise();
  }

  Task<> OpenTutorialSpotGoalResultWindow(Manager::RewardGroupId reward) {
    TutorialSpotDataManager& run = specialData();
    co_await ShowGoalResult(view->menu->object,
                            {goal, run.Progress(), reward, run.GetAdviceCharacterIconId(), run.GetResultText()});
    // Reached only when the result and its tips are closed, so the remaining popups don't open on
    // top of them.
    PopupManager::Instance()->PushPopupSkipShowRankPack();
  }

  Goal goal;
  Ref<TutorialSpotView> goalView;
  Ref<TutorialSpotPartResultView> partResult;
};

const IkuseiMode<TutorialSpotPresenter> mode(SpecialCommandId::MagicalHouseGarden, RunKind::tutorialGoal);

}  // namespace
}  // namespace Ikusei
