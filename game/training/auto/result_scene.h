// The scene "TrainingAutoResult": what the automatic runs have earned, and which of their characters the player keeps.
#pragma once

#include "data/mission/my_mini.h"
#include "data/training/training_auto_info.h"
#include "engine/event.h"
#include "training/views/windows/instant_window.h"

class Text;
class Toggle;
namespace Ikusei {
class BackgroundView;
class ScenarioResultView;
}  // namespace Ikusei
namespace party {
class CharacterFace;
}

class TrainingAutoResultCard : public Component {
 public:
  Event<> onTouch, onToggle;

  void Init(const Manager::TrainingAutoResultCharacterInfo& characterResult);
  void SetSelect(bool isSelected) { selectMark->SetActive(isSelected); }
  bool IsRecoverySelect() const;  // the player has ticked the character to give it away
  void TickSilently();
  static void Describe(Description& d);

 private:
  void OnTouch() { onTouch.Raise(); }

  Ref<party::CharacterFace> face;
  Ref<Object> selectMark;
  Ref<Toggle> checkToggle;
  bool MuteSe = false;
};

// The characters that the player gives away, and the rewards for them. The window first asks for confirmation, and
// afterwards reports.
class TrainingAutoRecoveryWindowController : public Ikusei::InstantWindow {
 public:
  enum class OpenType : int32_t { CONFIRM, COMPLETED };
  // Returns false if the player has cancelled. hasDisaster: also tells that a disaster has appeared.
  Task<bool> Show(Manager::MyMini::Cards characters, OpenType type, bool hasDisaster);
  static void Describe(Description& d);

 private:
  Ref<Object> miniCharaParent, itemParent, confirmBottomUI, completedBottomUI, disasterObj;
  Ref<Toggle> noShowNextToggle;
  Ref<Text> titleText, mainText, charactersText;
};

class TrainingAutoResultController : public Component {
 public:
  void OnStart() override { StartTask(InitializeViewAsync()); }
  static void Describe(Description& d);

 private:
  // How the player leaves the scene: for the party screen, for the one that raises characters, or with OK.
  enum class APIConfirmType : int32_t { NONE, PARTY, GROWTH, OK };

  Task<> InitializeViewAsync();
  void ShowInfoPage();
  void OpenCardResult();
  void MakeCards();
  void OnChangeCharacter(size_t index);
  void MarkCurrentCard();
  // Hides the controls while the character's details cover the whole screen.
  void Best3Callback(bool activeButton) { controls->SetActive(activeButton); }

  void OnTouchAllChecked();
  void OnTouchConfirm(int type);
  Task<> Confirm(APIConfirmType type);
  Task<bool> ShowFarewell(Manager::MyMini::Cards leaving, TrainingAutoRecoveryWindowController::OpenType type);
  void Finish(bool isDisasterGone);

  Ref<Ikusei::ScenarioResultView> resultView;
  Ref<Ikusei::BackgroundView> backgroundView;
  Ref<Object> controls, characterCardParents, itemDisasterObj, disasterObj, windowParents;

  std::shared_ptr<Manager::TrainingAutoResultInfo> resultInfo;
  std::vector<Ref<TrainingAutoResultCard>> characterCardList;
  size_t current = 0;  // the index of the character whose details are shown
  Work confirming;
};
