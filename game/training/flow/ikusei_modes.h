// IkuseiMode: registers a presenter for a training mode. Define it in the presenter's own source file:
//
//   static const IkuseiMode<HiramekiPresenter> mode(SpecialCommandId::Hirameki);
#pragma once

#include "training/episodes/layered2d_character_view.h"
#include "training/flow/ikusei_presenter.h"
#include "training/results/cut_in_view.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/mode_views.h"
#include "training/views/panels/commu_playing_view.h"

namespace Ikusei {

enum class RunKind {
  ordinary,
  forcedTutorial,  // a new player's scripted run
  tutorialGoal,    // in the courtyard, for one of its goals
};

using MakePresenter = std::unique_ptr<IkuseiPresenter> (*)();
void RegisterMode(SpecialCommandId id, RunKind kind, MakePresenter make);
// For the current run as the server knows it. Throws if there is none.
std::unique_ptr<IkuseiPresenter> CreatePresenter();

// The common base for most modes' presenters.
template <class Rules>
class ModePresenter : public IkuseiPresenter {
 protected:
  void InitializeDataManager() override { data = std::make_unique<Rules>(); }
  Rules& specialData() { return static_cast<Rules&>(*data); }

  // Creates the mode's action button. A press plays the command's sound and hides the action buttons, then runs `act`.
  template <class Button>
  Button& MakeActionButton(std::function<void()> act) {
    Button& button = view->InitializeSpecialCommandButton<Button>();
    const auto press = [this, act = std::move(act)] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      view->ClearBottomArea(true, {scope, act});
    };
    button.Initialize({scope, press});
    return button;
  }

  // ---- the mode's terminal: its panel. While it is open, auto play pauses, and the character is hidden
  template <class Terminal>
  Terminal& MakeTerminal() {
    Object& below = view->commuPlaying->object;  // gains and messages show over the terminal
    Terminal& terminal = Instantiate<Terminal>(below.Parent());
    terminal.object.SetSiblingIndex(below.SiblingIndex());
    terminal.backButton->OnClick.Add(scope, [this, &terminal] { LeaveTerminal(terminal); });
    return terminal;
  }
  void OpenTerminal(ModeTerminal& terminal) {
    ChangeTerminalAreaSpecialCommand(true);
    view->layered2dCharacter->HideMainCharacter();
    terminal.panel->Show();
  }
  void CloseTerminal(ModeTerminal& terminal, Callback<> then = {}) {  // it takes no more touches from now on
    view->ShowMainCharacter();
    const auto leave = [this, then] {
      ChangeTerminalAreaSpecialCommand(false);
      then();
    };
    terminal.panel->Hide(true, {scope, leave});
  }
  void LeaveTerminal(ModeTerminal& terminal) {  // returns to the action buttons
    CloseTerminal(terminal, {scope, [this] { view->ShowActionButtons(); }});
  }
};

template <class Presenter>
struct IkuseiMode {
  explicit IkuseiMode(SpecialCommandId id, RunKind kind = RunKind::ordinary) {
    RegisterMode(id, kind, []() -> std::unique_ptr<IkuseiPresenter> { return std::make_unique<Presenter>(); });
  }
};

}  // namespace Ikusei
