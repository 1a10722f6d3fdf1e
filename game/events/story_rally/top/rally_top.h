// StoryRallyEventTopManager: the tab "Event" while the story rally is running. The first visit plays the prologue. If
// the player has an unfinished walk, the tab resumes it at once.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "engine/answer.h"
#include "engine/component.h"

class CanvasGroup;
class HomeScreenTrainingAutoController;
class Image;
class Text;

namespace StoryRally {

class StoryRallyEventTopView;

class StoryRallyEventTopManager : public Component {
 public:
  Task<> Initialize();
  void ResetScreen();

 private:
  bool TryPlayPrologue() const;
  bool TryResumeFromSaveData(std::shared_ptr<Manager::EventStoryRallyInfo> info) const;
};

// Dated: the player has all treasures, but the epilogue opens only on a later day.
enum class EpilogueState { Hidden, Locked, Dated, Open };
EpilogueState EpilogueStateOf(bool hasTreasures, const std::optional<DateTime>& starts, DateTime now, bool isOver);

class StoryRallyEventTopView : public Component {
 public:
  void Initialize(std::shared_ptr<Manager::EventStoryRallyInfo> info);

  void OnStart() override;
  void OnEnable() override;
  static void Describe(Description& d);

 private:
  Task<> Enter();
  Task<> Appear();
  void RefreshDisasterButton();
  void ShowPoints();
  void UpdateEventEndView();
  void UpdateEpilogueButton();
  void CheckEventTutorialWindow();
  Task<> CheckEpilogueUnlockNotification();

  void OnCloseButton();
  void OnRewardListButton();    // the rewards for event points
  void OnTravelRewardButton();  // the rewards for walks
  void OnRulesButton();
  void OnSeDetailButton();  // the cards with a bonus in this event
  void OnGrowthButton();    // training
  void OnDisasterButton();
  void OnReportButton();  // the record book
  void OnTravelButton();
  void OnDiningButton();
  void OnEpilogueButton();

  Ref<CanvasGroup> canvasGroup;
  Ref<Image> background, logoImage, itemIconImage;
  Ref<Text> endTimeText, nextRewardPoint, totalPointText, totalPointNameText, epilogueBalloonText;
  Ref<Object> nextRewardIconTransform, runningButtons, eventEndObject, beforeEpilogueButton, afterEpilogueButton,
      epilogueBalloon, disasterButton;
  Ref<HomeScreenTrainingAutoController> trainingAuto;
  std::shared_ptr<Manager::EventStoryRallyInfo> info;  // null if the event is over
  Signal explained;                                    // given when the player has closed the help of the first visit
  bool isReady = false;
};

}  // namespace StoryRally
