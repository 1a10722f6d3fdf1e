// The presenters of a new player's scripted run: those of a mode, which also tell the guide what happens.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/modes/inspiration/hirameki_presenter.h"
#include "training/saves/save_files.h"
#include "training/tutorial/forced/interrupted_run.h"
#include "training/tutorial/forced/tutorial_data_manager.h"
#include "training/tutorial/forced/tutorial_guide.h"
#include "tutorial/mini_tutorial_controller.h"

namespace Ikusei {
namespace {

// Runs the presenter of a mode with a guide beside it. Stage and button overrides tell the guide
// what happens and then go on to Mode; where lines may delay a stage, Mode's step is handed to the
// guide as a callback instead. The data manager has to be made first and the special command views
// after it, because the guide is built there from the view and the data, and the other overrides
// use it without a check. At the end, the result screens start the closing scripts or move the
// running one on.
template <class Mode, class Rules, TutorialGuide::Twin twin>
class TutorialPresenter : public Mode {
 public:
  // ---- the stages
  void CallOnStartScenario() override {
    if (twin == TutorialGuide::Twin::garden) TrimTurns();
    Mode::CallOnStartScenario();
  }
  void CallOnStartTurn() override {
    TrimTurns();
    Mode::CallOnStartTurn();
  }
  void CallOnStartActionSelect() override {
    guide->OnStartActionSelect();
    Mode::CallOnStartActionSelect();
  }
  void CallOnEndActionSelect() override { guide->OnEndActionSelect(EndActionSelect()); }
  void CallOnStartAfterFrameEpisode() override {
    guide->OnStartAfterFrameEpisode();
    Mode::CallOnStartAfterFrameEpisode();
  }
  void CallOnEndAfterFrameEpisode() override {
    guide->OnEndAfterFrameEpisode({this->scope, [this] { Mode::CallOnEndAfterFrameEpisode(); }});
  }

  // ---- the buttons
  void OnClickCommuButton() override {
    guide->OnClickCommuButton();
    Mode::OnClickCommuButton();
  }
  void OnClickExecCommuButton(ParamType type) override {
    guide->OnClickExecCommuButton();
    Mode::OnClickExecCommuButton(type);
  }
  void OnClickCommuBackButton() override {
    guide->OnClickCommuBackButton();
    Mode::OnClickCommuBackButton();
  }
  void OnClickRestButton() override {
    guide->OnClickRestButton();
    Mode::OnClickRestButton();
  }
  void OnClickSageBookButton() override {
    guide->OnClickSageBookButton();
    Mode::OnClickSageBookButton();
  }

 protected:
  void InitializeDataManager() override {
    // The mere presence of an InterruptedRun handed over by the last scene tells that a run was
    // left; its content isn't read.
    startsOver = Manager::SceneManager::Instance()->GetTransferData<InterruptedRun>() != nullptr;
    IkuseiUtil::DeleteSaveFile();
    this->data = std::make_unique<Rules>();
  }
  void InitializeSpecialCommandViews() override {
    Mode::InitializeSpecialCommandViews();
    // The guide keeps references to the view, the data and the course, so the data manager must
    // not be replaced after this.
    guide.emplace(twin, *this->view, *this->data, tutorialData().course, startsOver);
    this->view->TextWaitTimeInAuto = 2;
  }
  void OnChangeBottomArea(BottomAreaType type) override {
    Mode::OnChangeBottomArea(type);
    if (type == BottomAreaType::ActionButtons) guide->OnActionsOffered(EndActionSelect());
  }
  void OnClickSageBookWindowCloseCallback() override { guide->OnSageBookClosed(); }

  // ---- the results
  void CallOnShowPartResultView() override { MiniTutorialController::SkipIfRunning(); }
  void OnClickPartResultOffButton() override {
    guide->OnClickPartResultButton();
    Mode::OnClickPartResultOffButton();
  }
  void ShowScenarioResult(const IkuseiPresenter::FinalInfo& finalInfo) override {
    guide->SetTutorial12();
    Mode::ShowScenarioResult(finalInfo);
  }
  void OnClickScenarioResultOKButton() override { MiniTutorialController::SkipIfRunning(); }
  void OnShownKakuseiCharaWindow() override { guide->SetTutorial13(); }
  void SetIkuseiEndScreen() override {}  // Home opens with its main screen

 private:
  // The cast is unchecked. It holds because InitializeDataManager stores a Rules object, so
  // nothing may call this before.
  Rules& tutorialData() { return static_cast<Rules&>(*this->data); }
  void TrimTurns() {
    if (this->data->CurrentTurnNo() == 1) tutorialData().InitializeTurnData();
  }
  Callback<> EndActionSelect() {
    // Names Mode's version explicitly. A virtual call would come back to the override above, which
    // would hand the stage to the guide again.
    return {this->scope, [this] { Mode::CallOnEndActionSelect(); }};
  }

  bool startsOver = false;
  // Empty until InitializeSpecialCommandViews. As a member of the derived class, it is destroyed
  // before the members of the base, such as the data to which it refers.
  std::optional<TutorialGuide> guide;
};

using HiramekiTutorialPresenter =
    TutorialPresenter<HiramekiPresenter, HiramekiTutorialDataManager, TutorialGuide::Twin::inspiration>;
using MagicalHouseTutorialPresenter =
    TutorialPresenter<MagicalHouseGardenPresenter, MagicalHouseTutorialDataManager, TutorialGuide::Twin::garden>;

const IkuseiMode<HiramekiTutorialPresenter> inspiration(SpecialCommandId::Hirameki, RunKind::forcedTutorial);
const IkuseiMode<MagicalHouseTutorialPresenter> garden(SpecialCommandId::MagicalHouseGarden, RunKind::forcedTutorial);

}  // namespace
}  // namespace Ikusei
