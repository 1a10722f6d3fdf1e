// The dreaming mode on the screen: a button that shows the gauge, and starts a dream.
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/dreaming/dreaming_data_manager.h"
#include "training/views/mode_views.h"

namespace Ikusei::Dreaming {

class DreamingActionButton : public GaugeActionButton {};
class DreamingCutIn : public ModePlate {};

namespace {

// Pressing the button attempts a dream at once, with no terminal between. The outcome returns as a
// notice, which picks the result to show in the shared cut-in.
class DreamingPresenter : public ModePresenter<DreamingDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // Every value other than Success is shown as a failure.
    const bool hasSucceeded = info.value1 == int(DreamingNoticeType::Success);
    return view->ShowCommuResultCutIn(hasSucceeded ? CommuResultType::Success : CommuResultType::Failed, cutIn);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<DreamingActionButton>(
        [this] { ExecSpecial(specialData().IsConsumeTurn(), [this] { return specialData().ExecDreaming(); }); });
    cutIn = Instantiate<DreamingCutIn>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      const int point = specialData().DreamingPoint();
      specialButton->SetGauge(float(point) / DreamingDataManager::maxPoint, fmt::format("{}%", point));
      // The threshold comes from the mode's constants and not from maxPoint, so the button can
      // become usable before the gauge is full.
      SetSpecialUsable(specialData().CanDreaming());
    }
    // Runs for every type of area, so that the common handling isn't lost when this mode has
    // nothing to refresh.
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Ref<DreamingActionButton> specialButton;
  Ref<DreamingCutIn> cutIn;
};

const IkuseiMode<DreamingPresenter> mode(SpecialCommandId::Dreaming);

}  // namespace
}  // namespace Ikusei::Dreaming
