/*
 * Decides which tutorial tip is due from flags in the run's storage and from the current part and
 * turn. The caller asks a CanShow method, shows the tip and then calls the matching Complete
 * method, whose flag opens the way for the next tip. The happening tip comes first, the commu tip
 * in a different turn, and the condition and see tips late in the first part.
 */
#include "training/rules/run_tips.h"

#include "data/player/tutorial_util.h"
#include "resources/help.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei {

using Util::HelpType;

// Ties each flag to its help page, in the order in which CanShowNotYetTips returns them. The flag
// for the part result has no page, so CompleteNotYetShowTips leaves it alone.
constexpr std::pair<bool ShownTips::*, HelpType> pages[] = {
    {&ShownTips::showKobetsuTutorialSkillTips, HelpType::IkuseiSkill},
    {&ShownTips::showKobetsuTutorialHappeningTips, HelpType::IkuseiHappening},
    {&ShownTips::showKobetsuTutorialCommuTips, HelpType::IkuseiCommu},
    {&ShownTips::showKobetsuTutorialConditionTips, HelpType::IkuseiCondition},
    {&ShownTips::showKobetsuTutorialSeeTips, HelpType::IkuseiSee},
};

bool RunTips::AreNeeded() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei); }

ShownTips& RunTips::Shown() { return data.storage().tips; }

bool RunTips::CanShowKobetsuTutorialHappeningTips() { return AreNeeded() && !Shown().showKobetsuTutorialHappeningTips; }

// Two tips never share a turn here: if the happening tip was shown in turn 3, this one is refused
// in turn 3 and possible in turn 4.
bool RunTips::CanShowKobetsuTutorialCommuTips() {
  const ShownTips& shown = Shown();
  return AreNeeded() && shown.showKobetsuTutorialHappeningTips && !shown.showKobetsuTutorialCommuTips &&
         shown.showKobetsuTutorialHappeningTipsTurn != data.CurrentTurnNo();
}

// The common condition of the last two tips: the three earlier flags are set, and it is turn 6 or
// later of part 1.
bool RunTips::AreLateTipsDue() {
  const ShownTips& shown = Shown();
  return AreNeeded() && shown.showKobetsuTutorialSkillTips && shown.showKobetsuTutorialHappeningTips &&
         shown.showKobetsuTutorialCommuTips && data.CurrentPartNo() == 1 && data.CurrentTurnNo() > 5;
}

bool RunTips::CanShowKobetsuTutorialConditionTips() {
  return AreLateTipsDue() && !Shown().showKobetsuTutorialConditionTips;
}

bool RunTips::CanShowKobetsuTutorialSeeTips() {
  return AreLateTipsDue() && Shown().showKobetsuTutorialConditionTips && !Shown().showKobetsuTutorialSeeTips;
}

// Stands outside the chain of the other tips, and is ended by
// CompleteShowKobetsuTutorialPartResultTips.
bool RunTips::CanShowKobetsuTutorialTurnResultTips() {
  return AreNeeded() && data.CurrentPartNo() == 1 && !Shown().showKobetsuTutorialPartResultTips;
}

std::vector<HelpType> RunTips::CanShowNotYetTips() {
  std::vector<HelpType> missing;
  for (const auto& [isShown, page] : pages)
    if (!(Shown().*isShown)) missing.push_back(page);
  return missing;
}

void RunTips::CompleteShowKobetsuTutorialSkillTips() { Shown().showKobetsuTutorialSkillTips = true; }
void RunTips::CompleteShowKobetsuTutorialCommuTips() { Shown().showKobetsuTutorialCommuTips = true; }
void RunTips::CompleteShowKobetsuTutorialConditionTips() { Shown().showKobetsuTutorialConditionTips = true; }
void RunTips::CompleteShowKobetsuTutorialSeeTips() { Shown().showKobetsuTutorialSeeTips = true; }
void RunTips::CompleteShowKobetsuTutorialPartResultTips() { Shown().showKobetsuTutorialPartResultTips = true; }

void RunTips::CompleteShowKobetsuTutorialHappeningTips() {
  // The turn is kept as well, because the commu tip compares it with the current one.
  Shown().showKobetsuTutorialHappeningTipsTurn = data.CurrentTurnNo();
  Shown().showKobetsuTutorialHappeningTips = true;
}

void RunTips::CompleteNotYetShowTips() {
  for (const auto& [isShown, page] : pages) Shown().*isShown = true;
}

// Has to come before EndKobetsuTutorial, which would otherwise write back the initial false. Both
// use IsAuto directly and not SetAuto, so the stored switch doesn't change.
void RunTips::StartKobetsuTutorial() { tutorialStopAutoStatus = data.settings.IsAuto; }
void RunTips::EndKobetsuTutorial() { data.settings.IsAuto = tutorialStopAutoStatus; }

}  // namespace Ikusei
