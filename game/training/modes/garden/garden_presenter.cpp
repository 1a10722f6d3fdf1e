// The garden mode on the screen.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/garden/garden_views.h"

namespace Ikusei::Garden {
namespace {

// Carries the player's work from the terminal to the rules and the answer back. The terminal's
// events start an action, the action's notices return through ExecSpecialCommandProcessOnNotice,
// and each picks the next thing to show. Touches are blocked from the event until the terminal is
// reset or shown again.
class GardenPresenter : public ModePresenter<GardenDataManager> {
 public:
  // The common end of the part is not called here but by ShowHarvestBonus, once the player has
  // read the window.
  void CallOnEndPart() override { scope.StartTask(ShowHarvestBonus()); }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    switch (GardenNoticeType(info.value1)) {
      case GardenNoticeType::PruningFinish:
        co_return co_await ShowPruning(info.value2, info.value3, info.value4, info.value5);
      case GardenNoticeType::HarvestFinish:
        co_await terminal->ShowHarvestResult(info.value2, info.value3);
        co_return co_await view->WaitTouchOrAuto();
      case GardenNoticeType::SetDefaultBottomArea:
        terminal->SetDefaultBottomArea();
        // Lifts the block that Prune set; without this the garden would ignore strokes after a
        // free pruning.
        co_return terminal->SetBlocksRaycasts(true);
      case GardenNoticeType::Hide:
        CloseTerminal(*terminal);
        // Lets the panel fade out before this notice counts as done.
        co_return co_await Seconds(FadingPanel::fadeTime);
    }
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<GardenActionButton>([this] {
      terminal->Show();
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<GardenTerminal>();
    terminal->Initialize(specialData());
    terminal->onFinishHarvest.Add(scope, [this] {
      terminal->SetBlocksRaycasts(false);
      ExecSpecial(specialData().IsConsumeTurnAtHarest(), [this] { return specialData().ExecHarvest(); });
    });
    // Prune takes its own copy of the slots, since a coroutine can outlive the argument of the
    // event.
    terminal->onFinishPruning.Add(scope, [this](const std::vector<int>& slots) { scope.StartTask(Prune(slots)); });
    harvestBonus = Instantiate<GardenHarvestWindow>(&view->cutIn->GetTransform());
    // The signal lets ShowHarvestBonus go on, and that method then hides the window.
    harvestBonus->onClose.Add(scope, [this] {
      OnClickPartResultOffButton();
      bonusRead.Give();
    });
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) specialButton->SetNum(specialData().GetHerbNumInGarden());
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  // After a free pruning, the player stays in the garden.
  Task<> Prune(std::vector<int> slots) {
    terminal->SetBlocksRaycasts(false);
    const bool endsTurn = specialData().IsConsumeTurnAtPruning();
    StageResult stage = Stages::ExecSpecial(*data, endsTurn, [&] { return specialData().ExecPruning(slots); });
    // Copied out first, because stage is moved away in the next step and must not be read
    // afterwards.
    const ComebackTimingType next = stage.next;
    co_await PlayCutInAndNotice(std::move(stage));
    if (endsTurn) Continue(next);
  }

  Task<> ShowPruning(int herbNum, int budNum, int before, int after) {
    co_await terminal->ShowPruiningResult(herbNum, budNum, before, after);
    co_await view->WaitTouchOrAuto();
    // The number changes only when a gauge was filled: 80 to 130 gives one bud more and a second
    // message, 30 to 80 does not.
    const int growNum = specialData().GetGrowNum(after);
    if (growNum == specialData().GetGrowNum(before)) co_return;
    terminal->ShowNewGrowNum(growNum);
    co_await view->WaitTouchOrAuto();
  }

  Task<> ShowHarvestBonus() {
    // Each part needs a fresh signal, as the one from the previous part has already been given.
    bonusRead = Signal();
    harvestBonus->Show(specialData());
    co_await WaitPartEndAnswer(bonusRead);
    harvestBonus->Hide();
    IkuseiPresenter::CallOnEndPart();
  }

  Ref<GardenActionButton> specialButton;
  Ref<GardenTerminal> terminal;
  Ref<GardenHarvestWindow> harvestBonus;
  Signal bonusRead;
};

const IkuseiMode<GardenPresenter> mode(SpecialCommandId::Garden);

}  // namespace
}  // namespace Ikusei::Garden
