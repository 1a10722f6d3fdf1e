// The fishing mode on the screen.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/fishing/fishing_views.h"

namespace Ikusei::Fishing {
namespace {

// Joins the fishing rules, read through specialData(), to the button, the terminal, the cut-in and
// the fish on the interaction buttons. InitializeSpecialCommandViews must have run before the
// other methods, which use its views without a check.
class FishingPresenter : public ModePresenter<FishingDataManager> {
 public:
  void OnClickCommuDetailButton(ParamType type) override {
    // The base handles the click first, so that the arrows and the darkening are read from the
    // state after the choice.
    IkuseiPresenter::OnClickCommuDetailButton(type);
    ShowFishAtCommus();
  }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    // value2 is a fish only for Find and Lost; the two results ignore it and use the common cut-in
    // with this mode's plate.
    const auto fish = FishingFishType(info.value2);
    switch (FishingNoticeType(info.value1)) {
      case FishingNoticeType::Find:
        return cutIn->ShowFindCutIn(fish);
      case FishingNoticeType::Lost:
        return cutIn->ShowLostCutIn(fish);
      case FishingNoticeType::Success:
        return view->ShowCommuResultCutIn(CommuResultType::Success, plate);
      case FishingNoticeType::Failed:
        return view->ShowCommuResultCutIn(CommuResultType::Failed, plate);
    }
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<FishingActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<FishingTerminal>();
    terminal->onUseFeed.Add(scope, [this] {
      specialData().UseFeed();
      terminal->Show(specialData());
    });
    terminal->execButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      // Fishing passes true in every case, so it uses up the turn; the garden asks its constants
      // instead.
      ExecSpecial(true, [this] { return specialData().ExecFishing(); });
    });
    for (const ParamType param : IkuseiUtil::ParamTypeList)
      commuButton[IndexOf(param)] =
          Instantiate<FishingCommuButton>(&view->commuButtonsRenovate->GetCommuButton(param).object);
    cutIn = Instantiate<FishingCutIn>(&view->cutIn->GetTransform());
    plate = Instantiate<FishingPlate>(&view->cutIn->GetTransform());
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::CommuButtons) {
      // The old place is reset before the buttons are drawn, since ShowFishAtCommus compares each
      // of them with it.
      if (!specialData().ExistFish()) specialData().ResetVisitParam();
      ShowFishAtCommus();
    }
    if (type == BottomAreaType::ActionButtons) {
      SetSpecialUsable(specialData().ExistFish());
      // A fish that visits no interaction is at the fishing spot. SetButton itself rules out the
      // case that there is no fish.
      specialButton->SetButton(specialData().VisitParam() == ParamType::None, specialData().FishType());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  void ShowFishAtCommus() {
    for (const ParamType param : IkuseiUtil::ParamTypeList)
      commuButton[IndexOf(param)]->SetFish(param == specialData().VisitParam(), specialData().GetArrow(),
                                           specialData().FishType(), specialData().IsDarkening());
  }

  Ref<FishingActionButton> specialButton;
  Ref<FishingTerminal> terminal;
  std::array<Ref<FishingCommuButton>, 5> commuButton;
  Ref<FishingCutIn> cutIn;
  Ref<FishingPlate> plate;
};

const IkuseiMode<FishingPresenter> mode(SpecialCommandId::Fishing);

}  // namespace
}  // namespace Ikusei::Fishing
