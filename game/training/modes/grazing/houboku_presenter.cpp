// The grazing mode on the screen.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/grazing/houboku_result_win.h"
#include "training/modes/grazing/houboku_views.h"

namespace Ikusei::Grazing {
namespace {

// Connects the grazing views to HoubokuDataManager: taps change the data, and the views beside the
// actions are filled from it again when the bottom area changes.
class HoubokuPresenter : public ModePresenter<HoubokuDataManager> {
 public:
  void CallOnEndPart() override {
    specialData().InitBonus();
    data->SaveData(ComebackTimingType::OnEndPart);  // so that a resumed run gets the same offer
    // The common end of the part waits for the player's answers; AskForBonus calls it as its last
    // step.
    scope.StartTask(AskForBonus());
  }

  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    co_await cutIn->Show(IkuseiSoundManager::SENameSpecialCommandSuccess);
    co_await view->ShowSystemMessage({.text = "羊を" + info.text1 + "に移動させた。"});
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<HoubokuActionButton>([this] {
      // The member is read on the press, so the terminal may be made after the button.
      terminal->Show();
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<HoubokuTerminal>();
    terminal->Initialize(specialData());
    terminal->onSelect.Add(scope, [this](int idx) {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      // ExecMoveBokusouti uses this stored index. The terminal keeps the move button disabled
      // until a pasture has been tapped.
      specialData().SelectBokusoutiIdx(idx);
    });
    terminal->doMoveBokusoutiButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      // The move is carried out first, and EndAction gets its notices.
      ShowStage(Stages::EndAction(*data, specialData().ExecMoveBokusouti()));
    });
    for (const ParamType param : IkuseiUtil::ParamTypeList)
      commuButton[IndexOf(param)] =
          Instantiate<HoubokuCommuButton>(view->commuButtonsRenovate->GetCommuButton(param).onObj->Parent());
    countView = Instantiate<HoubokuSheepCountView>(&view->actionButtons->panel->object);
    cutIn = Instantiate<HoubokuCutIn>(&view->cutIn->GetTransform());
    resultWin = Instantiate<HoubokuResultWin>(&view->cutIn->GetTransform());
    resultWin->Initialize(specialData());
    resultWin->onTouch.Add(scope, [this] { OnClickPartResultOffButton(); });
    resultWin->onSageBook.Add(scope, [this] { OnClickSageBookButton(); });
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    // The sheep are drawn anew each turn, so the buttons take them whenever they appear.
    if (type == BottomAreaType::CommuButtons)
      for (const auto& [param, sheep] : specialData().CommuButtonBySheep())
        commuButton[IndexOf(param)]->SetSheep(sheep);
    if (type == BottomAreaType::ActionButtons) {
      specialButton->SetPercent(specialData().HaveFeedPer());
      countView->Show(specialData());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Task<> AskForBonus() {
    co_await WaitPartEndAnswer(resultWin->ShowWhiteWin());
    // This hands the choice to the data, so it must come after the answer and before the common
    // end.
    resultWin->HideWhiteWin();
    // Going back leads to the points as they were spread, not to the characteristics, which are
    // settled by then.
    do {
      co_await WaitPartEndAnswer(resultWin->ShowBlackWin());
      co_await WaitPartEndAnswer(resultWin->ShowBonusDecideWin());
      resultWin->HideBonusDecideWin();
    } while (resultWin->GoesBack());
    IkuseiPresenter::CallOnEndPart();
  }

  Ref<HoubokuActionButton> specialButton;
  Ref<HoubokuTerminal> terminal;
  // The index is IndexOf(param).
  std::array<Ref<HoubokuCommuButton>, 5> commuButton;
  Ref<HoubokuSheepCountView> countView;
  Ref<HoubokuCutIn> cutIn;
  Ref<HoubokuResultWin> resultWin;
};

// The constructor of this static object runs at program start and ties the presenter to the
// special command.
const IkuseiMode<HoubokuPresenter> mode(SpecialCommandId::Houboku);

}  // namespace
}  // namespace Ikusei::Grazing
