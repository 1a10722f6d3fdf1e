// TutorialGuide: the guide's lines in a new player's scripted run (tutorial_scripts.cpp), and their moments
// (tutorial_guide.cpp). The presenter reports what happens. The lines are shown beside the run's stages, and may delay
// a stage.
#pragma once

#include "engine/component.h"
#include "engine/task_scope.h"
#include "training/tutorial/forced/tutorial_course.h"

struct MiniTutorialStep;

namespace Ikusei {

class IkuseiDataManager;
class IkuseiViewManager;

// An invisible curtain that catches all taps, except on controls that a script has lifted above it.
class TutorialClearCurtain : public Component {
 public:
  void SetActiveFullScreenCurtain(bool isActive) { fullScreenCurtain->SetActive(isActive); }
  void SetActiveIkuseiStoryScreenCurtain(bool isActive) { ikuseiStoryScreenCurtain->SetActive(isActive); }
  static void Describe(Description& d);

 private:
  Ref<Object> fullScreenCurtain, ikuseiStoryScreenCurtain;  // ikuseiStoryScreenCurtain covers only the system buttons
};

class TutorialGuide {
 public:
  enum class Twin { inspiration, garden };  // the two scripted runs: with inspiration, or without a special command

  // startsOver: the player has left the last run before its end.
  TutorialGuide(Twin twin, IkuseiViewManager& view, IkuseiDataManager& data, const TutorialCourse& course,
                bool startsOver);

  // ---- the stages. `stage` is the presenter's next step. It runs once: at once, or when the player has read the lines
  void OnStartActionSelect();
  // In the last turn the player has no choice: endActionSelect runs when the lines have been read.
  void OnActionsOffered(Callback<> endActionSelect);
  void OnEndActionSelect(Callback<> stage);
  void OnStartAfterFrameEpisode();
  void OnEndAfterFrameEpisode(Callback<> stage);

  // ---- the buttons
  void OnClickCommuButton();
  void OnClickExecCommuButton();
  void OnClickCommuBackButton();
  void OnClickRestButton();
  void OnClickSageBookButton();
  void OnSageBookClosed();
  void OnClickPartResultButton();

  void SetTutorial12();  // for the final result
  void SetTutorial13();  // for the awakened character

 private:
  using Steps = std::vector<MiniTutorialStep>;
  enum class ResultPart { score, rank, params, characteristics, none };  // in the order of PartResultView's lights

  int TurnNo() const;
  bool IsGarden() const { return twin == Twin::garden; }
  void EnableButtons();
  void StartTurnsScript();
  void CoverAll(bool coversAll);  // false: covers only the system buttons
  void Hold(Callback<> stage);
  Task<> RunHeldStage(int turn);
  void LetPlayerChoose();
  void StartTapWaitRoutine();
  void StopTapWaitRoutine();
  Task<> TapWaitRoutine();

  // ---- tutorial_scripts.cpp
  void Play(const Steps& steps, bool hasGuide = true);
  Callback<> Calls(std::function<void()> then) { return {scope, std::move(then)}; }
  Callback<> Releases(int turn);  // runs the stage that is delayed in that turn, as soon as there is one
  MiniTutorialStep LeavesChoice(MiniTutorialStep step);
  Ref<Object> ActionButtons() const;
  Ref<Object> ActionButton(CommandType command) const;  // in the inspiration run, all buttons
  Ref<Object> CommuSelection() const;
  Callback<> Lights(ResultPart part);
  Callback<> LightsInFinalResult(int part);

  void SetTutorial1();
  Steps TourOfCommus();
  Steps TourOfCommusInGarden();
  void ShowArrowCommuButtonSelect();
  void SetTutorial2();
  void SetTutorial3();
  void SetTutorial4();
  void AddTutorialPass4();
  Steps TourOfTerms();
  void SetTutorial5();
  void SetTutorial6();
  void SetTutorial7();
  void SetHighlightCommandButtons();
  void ShowGuideMiniKyaraPass();
  void SetTutorial8();
  void SetTutorial9();
  void SetTutorial10();
  Steps TourOfPartResult();
  void SetHighlightKakuseiButton();

  const Twin twin;
  IkuseiViewManager& view;
  IkuseiDataManager& data;
  const TutorialCourse& course;
  const bool startsOver;
  Ref<TutorialClearCurtain> clearCurtain;

  std::map<int, Callback<>> heldStages;  // indexed by the turn in which the stage is delayed
  bool isSeeCommandActed = false, firstTapKakusei = true;
  bool isPlayerFree = false;  // the player may choose among the action buttons
  Work waitTapRoutine;
  TaskScope scope;
};

}  // namespace Ikusei
