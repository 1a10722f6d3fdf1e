// RunTips: which tips of the tutorial about training are due, each after those before it. Runs show none today, but
// their saves still keep which ones were shown.
#pragma once

namespace Util {
enum class HelpType : int32_t;
}

namespace Ikusei {

class IkuseiDataManager;
struct ShownTips;

class RunTips {
 public:
  explicit RunTips(IkuseiDataManager& data) : data(data) {}
  static bool AreNeeded();

  bool CanShowKobetsuTutorialSkillTips() const { return false; }  // this tip is no longer used
  bool CanShowKobetsuTutorialHappeningTips();
  bool CanShowKobetsuTutorialCommuTips();
  bool CanShowKobetsuTutorialConditionTips();
  bool CanShowKobetsuTutorialSeeTips();
  bool CanShowKobetsuTutorialTurnResultTips();
  std::vector<Util::HelpType> CanShowNotYetTips();  // the help pages of all tips that haven't been shown

  void CompleteShowKobetsuTutorialSkillTips();
  void CompleteShowKobetsuTutorialHappeningTips();
  void CompleteShowKobetsuTutorialCommuTips();
  void CompleteShowKobetsuTutorialConditionTips();
  void CompleteShowKobetsuTutorialSeeTips();
  void CompleteShowKobetsuTutorialPartResultTips();
  void CompleteNotYetShowTips();  // counts all tips as shown

  // Called before and after a tip. The second restores auto play as it was.
  void StartKobetsuTutorial();
  void EndKobetsuTutorial();
  bool GetWaitMiniTutorialState() const { return false; }  // no tip delays a skill's cut-in

 private:
  ShownTips& Shown();
  bool AreLateTipsDue();

  IkuseiDataManager& data;
  bool tutorialStopAutoStatus = false;
};

}  // namespace Ikusei
