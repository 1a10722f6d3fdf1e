// RunTips: the tips that runs may show once each, as long as the tutorial of training isn't done. Each waits for those
// before it.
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

  bool CanShowKobetsuTutorialSkillTips() const { return false; }  // it has been withdrawn
  bool CanShowKobetsuTutorialHappeningTips();
  bool CanShowKobetsuTutorialCommuTips();
  bool CanShowKobetsuTutorialConditionTips();
  bool CanShowKobetsuTutorialSeeTips();
  bool CanShowKobetsuTutorialTurnResultTips();
  std::vector<Util::HelpType> CanShowNotYetTips();

  void CompleteShowKobetsuTutorialSkillTips();
  void CompleteShowKobetsuTutorialHappeningTips();
  void CompleteShowKobetsuTutorialCommuTips();
  void CompleteShowKobetsuTutorialConditionTips();
  void CompleteShowKobetsuTutorialSeeTips();
  void CompleteShowKobetsuTutorialPartResultTips();
  void CompleteNotYetShowTips();

  // Around a tip: auto is afterwards as it was before.
  void StartKobetsuTutorial();
  void EndKobetsuTutorial();
  bool GetWaitMiniTutorialState() const { return false; }  // no tip holds a skill's cut-in

 private:
  ShownTips& Shown();
  bool AreLateTipsDue();

  IkuseiDataManager& data;
  bool tutorialStopAutoStatus = false;
};

}  // namespace Ikusei
