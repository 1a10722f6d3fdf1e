// The views of a goal on the training screen: its progress and the advice on it, the part's result, and the goal's own
// result.
#pragma once

#include <set>

#include "training/flow/ikusei_ui_view.h"
#include "training/results/part_result_view.h"
#include "training/tutorial/goals/goal_rules.h"
#include "training/views/windows/instant_window.h"

namespace Ikusei {

// The goal's description and the player's progress.
class GoalGauge : public Component {
 public:
  void SetGoal(const std::string& goalDetailText);
  void Show(const GoalProgress& progress);
  void MoveTo(const GoalProgress& progress);  // the old figure fades into the new one
  static void Describe(Description& d);

 private:
  void ShowLook(const GoalProgress& progress);

  Ref<Text> goalText, resultText, formerResultText;
  Ref<Image> resultImage;
  Ref<Object> CompletedObject;
  Colour clearColour, notClearColour;
};

// Advice from one of the twins, two characters who guide the player in the courtyard. It fades after a moment, and a
// tap on its place shows it again. Each advice appears by itself only once.
class TutorialSpotAdviceView : public Component {
 public:
  void Initialize(CharaId adviceCharacterIconId);
  void SetAdvice(const std::string& advice);
  void Show();    // transparent, so that a tap brings it up
  void Advise();  // also brings it up by itself, unless it has done so before
  void Hide();
  static void Describe(Description& d);

 private:
  void OnClickButton();
  void Linger();

  Ref<CanvasGroup> canvasGroup;
  Ref<Text> adviceText;
  Ref<Image> adviceIcon;
  std::set<std::string> read;
  bool hasAdvice = false;
};

class TutorialSpotView : public GoalView {
 public:
  void Initialize(const std::string& goalDetailText, CharaId adviceCharacterIconId);
  void SetProgress(const GoalProgress& progress);
  void SetAdvice(const std::string& advice) { adviceView->SetAdvice(advice); }
  void ShowAll();
  void Advise() { adviceView->Advise(); }
  void HideAll() override;
  void ShowAdviceView() override { adviceView->Show(); }
  void HideAdviceView() override { adviceView->Hide(); }
  static void Describe(Description& d);

 private:
  Ref<GoalGauge> progressView;
  Ref<TutorialSpotAdviceView> adviceView;
  std::string tempCurrentValue;  // the value that is shown
};

// Warns that the run is about to end without reaching its goal.
class TutorialSpotResultEvolutionView : public InstantWindow {
 public:
  void Fill(const std::string& characterName, const std::string& goalDetailText);
  static void Describe(Description& d);

 private:
  Ref<Text> messageOne, messageTwo;
};

class TutorialSpotPartResultView : public PartResultView {
 public:
  void InitializeTutorialSpot(const std::string& goalDetailText);
  void ShowTutorialSpot(const GoalProgress& progress);
  static void Describe(Description& d);

 protected:
  void OnClickKakuseiButton() override;

 private:
  Task<> WarnBeforeAwakening();

  Ref<GoalGauge> gauge;
  std::string goalDetailTextString;
  bool isComplete = false;
};

struct GoalResult {
  Goal goal;
  GoalProgress progress;
  Manager::RewardGroupId rewardGroupId{};  // `none` if there is no reward to give
  CharaId adviceCharacterIconId{};
  std::string adviceText;
};

class TutorialSpotResultView : public InstantWindow {
 public:
  void Fill(const GoalResult& result);
  static void Describe(Description& d);

 private:
  void ShowRewards(Manager::RewardGroupId id);
  Task<> Stamp();
  void SkipStamp() { isStampSkipped = true; }

  Ref<GoalGauge> gauge;
  Ref<Image> stampImage, characterIcon;
  Asset<Sprite> clearStamp, notClearStamp;
  Ref<Text> adviceText;
  Ref<Object> stampSkipButton, rewardArea, RewardParent;
  bool isStampSkipped = false;
};

Task<> ShowGoalResult(Ref<Object> parent, GoalResult result);  // opens the goal's result, and then its tips

}  // namespace Ikusei
