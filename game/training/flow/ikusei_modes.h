// IkuseiMode: makes a presenter known as that of a training mode. It stands in the presenter's own source file:
//
//   static const IkuseiMode<HiramekiPresenter> mode(SpecialCommandId::Hirameki);
#pragma once

#include "training/flow/ikusei_presenter.h"

namespace Ikusei {

enum class RunKind {
  ordinary,
  forcedTutorial,  // a new player's scripted run
  tutorialGoal,    // in the courtyard, towards one of its goals
};

using MakePresenter = std::unique_ptr<IkuseiPresenter> (*)();
void RegisterMode(SpecialCommandId id, RunKind kind, MakePresenter make);
std::unique_ptr<IkuseiPresenter> CreatePresenter();  // for the run that the server knows; throws when there is none

template <class Presenter>
struct IkuseiMode {
  explicit IkuseiMode(SpecialCommandId id, RunKind kind = RunKind::ordinary) {
    RegisterMode(id, kind, []() -> std::unique_ptr<IkuseiPresenter> { return std::make_unique<Presenter>(); });
  }
};

}  // namespace Ikusei
