// StoryRallySceneManager: the scene "StoryRally", which is one walk of the story rally. The player chooses a country
// and a companion, then a course, and plays the squares on the way to its epilogue. The whole walk is a single task.
//
// Once the player has chosen a course, the device saves the walk. After a restart, it resumes at the course's first
// square.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "engine/answer.h"
#include "events/story_rally/walk/rally_map.h"
#include "util/singleton_component.h"

class Image;
namespace DuoDialogue {
class DuoDialoguePlayLauncher;
}
namespace story {
class StoryPlayLauncher;
}

namespace StoryRally {

class CourseMap;
class CourseScreen;
class GroupSelect;
class ResultManager;
class StoryRallyMiniGameManager;

// A peek is an optional extra scenario during the walk: not available, not played yet, or played.
enum class PeekState : int32_t { None, Yet, Done };

struct RallyRun {
  Manager::EventId event{};
  int group = 0, companion = -1, course = -1;  // group: the country
  std::vector<int> forks;                      // the scenarios that the player has chosen at forks of the way
  std::vector<StoryRallyMiniGameRank> teas;    // the results of the tea minigames
  PeekState peekState{};
  int peek = -1;      // the scenario of the peek; -1: none
  int epilogue = -1;  // the scenario of the last square
};

class StoryRallySceneManager : public SingletonComponent<StoryRallySceneManager> {
 public:
  void OnStart() override { StartTask(StartAsync()); }

  RallyRun run;
  std::shared_ptr<Manager::EventStoryRallyInfo> progress;  // never null

  int CalcMiniGameBonusRate() const;  // the bonus for this walk's tea minigames, in per cent
  static void Describe(Description& d);

 private:
  Task<> StartAsync();
  Task<> DownloadResourceAsync();
  bool Restore();  // returns false if the device has no valid save of a walk

  Task<> SetOut();
  Task<> ChooseCompanion();
  Task<> Resume();
  void EnterCourse();
  Task<> WalkCourse();
  Task<> PlaySquare(MapInfo square, bool isFork);
  Task<> PlayEpilogue();
  bool IsPeekMissed() const;
  Task<MapInfo> AwaitSquare();  // returns the square that the player taps; they may play the peek before
  Task<> PlayPeek();

  // These start and end behind the closed curtain. choosesCompanion: the player's answer in the story decides who walks
  // with them.
  Task<> PlayScenario(int id, bool choosesCompanion);
  Task<> PlayScript(std::string scriptName, bool choosesCompanion);
  Task<> PlayDuoDialogue(int id);

  void PreparePeek();
  void Save() const;
  // The scenario that ends the whole country; -1 until the player has finished all of its courses.
  int TrueEpilogue() const;
  void SetBackGroundPosition(int country);

  Ref<Image> bgImage;
  Ref<GroupSelect> groupSelectManager;
  Ref<CourseScreen> courseManager;
  Ref<ResultManager> resultManager;
  Ref<StoryRallyMiniGameManager> miniGameManager;
  Ref<story::StoryPlayLauncher> storyPlayLauncher;
  Ref<DuoDialogue::DuoDialoguePlayLauncher> duoDialoguePlayLauncher;
};

}  // namespace StoryRally
