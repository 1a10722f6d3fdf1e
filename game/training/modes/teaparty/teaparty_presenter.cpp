// The tea party mode on the screen.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/teaparty/teaparty_views.h"

namespace Ikusei::Teaparty {
namespace {

// Joins the shared training presenter to the rules in TeapartyDataManager. The terminal collects a
// choice of cups, and its button runs the party and hands the resulting notices to the stages.
class TeapartyPresenter : public ModePresenter<TeapartyDataManager> {
 public:
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    return cutIn->ShowParty(TeaType(info.value2), TeaType(info.value3));
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<TeapartyActionButton>([this] {
      terminal->Show();
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<TeapartyTerminal>();
    terminal->Initialize(specialData());
    // The choice is kept in the data manager and not in the terminal, so ExecTeaparty can still
    // read it after the terminal has closed.
    terminal->execTeapartyButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      ShowStage(Stages::EndAction(*data, specialData().ExecTeaparty()));
    });
    cutIn = Instantiate<TeapartyCutIn>(&view->cutIn->GetTransform());
    effectView = Instantiate<TeapartyEffectView>(&view->actionButtons->panel->object);
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      // The badge stays between turns, so 0 turns must write an empty text, or the last count
      // would remain.
      const int turns = specialData().SpecialTeaEffectTurn();
      effectView->SetText(turns == 0 ? "" : fmt::format("あと <size=28>{}</size>ターン", turns));
      specialButton->SetPercent(specialData().JunnbiGauge());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  Ref<TeapartyActionButton> specialButton;
  Ref<TeapartyTerminal> terminal;
  Ref<TeapartyCutIn> cutIn;
  Ref<TeapartyEffectView> effectView;
};

// Being a static object, it ties the presenter to the command's id as the program starts, and no
// other file has to name the class.
const IkuseiMode<TeapartyPresenter> mode(SpecialCommandId::Teaparty);

}  // namespace
}  // namespace Ikusei::Teaparty
