// StoryRallySceneManager: the scene "StoryRally", one walk from the choice of a country to its result. The whole walk
// is one task, so what it has reached is where that task stands.
//
// Once a course is chosen, the device remembers the walk; after a restart it begins anew at the course's first square.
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

enum class PeekState : int32_t { None, Yet, Done };

struct RallyRun {
  Manager::EventId event{};
  int group = 0, companion = -1, course = -1;
  std::vector<int> forks;  // the scenarios chosen at forks
  std::vector<StoryRallyMiniGameRank> teas;
  PeekState peekState{};
  int peek = -1;
  int epilogue = -1;
};

class StoryRallySceneManager : public SingletonComponent<StoryRallySceneManager> {
 public:
  void OnStart() override { StartTask(StartAsync()); }

  RallyRun run;
  std::shared_ptr<Manager::EventStoryRallyInfo> progress;  // never null

  int CalcMiniGameBonusRate() const;
  static void Describe(Description& d);

 private:
  Task<> StartAsync();
  Task<> DownloadResourceAsync();
  bool Restore();  // the walk that the device remembers

  Task<> SetOut();
  Task<> ChooseCompanion();
  Task<> Resume();
  void EnterCourse();
  Task<> WalkCourse();
  Task<> PlaySquare(MapInfo square, bool isFork);
  Task<> PlayEpilogue();
  bool IsPeekMissed() const;
  Task<MapInfo> AwaitSquare();  // meanwhile the player may peek
  Task<> PlayPeek();

  // These begin and end behind the curtain.
  Task<> PlayScenario(int id, bool choosesCompanion);
  Task<> PlayScript(std::string scriptName, bool choosesCompanion);
  Task<> PlayDuoDialogue(int id);

  void PreparePeek();
  void Save() const;
  int TrueEpilogue() const;  // -1 until all courses of the group were finished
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
