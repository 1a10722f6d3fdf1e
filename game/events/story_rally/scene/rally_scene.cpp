/*
 * Leads the player through one walk as a single chain of awaited tasks, from the choice of a
 * country to the result screen. StartAsync either restores a saved walk or lets the player set
 * out, and both ways meet in EnterCourse, which adds the course's squares, picks the peek and
 * saves. From there, the walk alternates between waiting for a tap and playing the tapped square.
 * The choices gather in run, which the later steps and the result read. Scenarios end behind a
 * closed curtain, so the map is changed out of sight before the curtain opens.
 */
#include "events/story_rally/scene/rally_scene.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/story_rally/rally_save.h"
#include "data/master/rows.h"
#include "data/stories/scenario_select_info.h"
#include "engine/draw/image.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/course/course_screen.h"
#include "events/story_rally/group_select/group_select.h"
#include "events/story_rally/result/result_manager.h"
#include "events/story_rally/tea_game/tea_debug.h"
#include "events/story_rally/tea_game/tea_game.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/duo_dialogue/duo_dialogue_play_launcher.h"
#include "story/importer.h"
#include "story/reader/story_play_launcher.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace StoryRally {

static const BuiltInPictures pictures("story_rally");
static const KnownComponent<StoryRallySceneManager> knownStoryRallySceneManager;

using Scene = StoryRallySceneManager;

// ---- the start

Task<> Scene::DownloadResourceAsync() {
  const int event = int(ResourceEvent());
  ResourceManager& resources = *ResourceManager::Instance();
  co_await resources.LoadSpritesbyListAsync({"event_story_rally_course_bg"});
  co_await resources.LoadObjectbyListAsync(
      {"elevator_shine_se", "elevator_bell_se", "elevator_open_se", "rally_enter_se", "rally_tap_se",
       "rally_storygroup_select_se", "rally_thought_select_se", "rally_choices_unlock_se", "rally_peek_se",
       "rally_blindfold_se", "rally_goalwindow_popup_se", "rally_clearwindow_popup_se", "cooking_window_popup_se",
       fmt::format("rally_storygroup_start_{}_se", event), fmt::format("rally_storygroup_end_{}_se", event),
       Store().event_info->GetReplayEventBgmName()});
}

Task<> Scene::StartAsync() {
  // Not loaded yet if the title's debug menu has opened the scene.
  if (!Store().end_loadMasterData) co_await Store().LoadMasterDataAsync();
  // The request is cleared as it is read, so the next start of the scene is a normal walk. The
  // debug game needs neither the save nor the progress, so it branches off before they are set up.
  if (std::exchange(StoryRallyMiniGameDebug::IsRequested, false)) {
    groupSelectManager->Skip();
    co_return co_await miniGameManager->PlayDebug();
  }
  co_await DownloadResourceAsync();
  bgImage->SetSprite(co_await ResourceManager::Instance()->GetSpriteAsync("event_story_rally_course_bg"));
  bgImage->SetNativeSize();
  if (const auto data = SceneManager::Instance()->GetTransferData<StoryRallyInfoTransferData>())
    progress = data->StoryRallyInfo;
  // TrueEpilogue, PreparePeek and Save use progress without a null check, so an empty one stands
  // in if no data was passed.
  if (!progress) progress = std::make_shared<EventStoryRallyInfo>();
  // Must come before Restore, which compares the save with this event.
  run.event = CurrentEvent();
  co_await (Restore() ? Resume() : SetOut());
  co_await WalkCourse();
  co_await resultManager->Play(run, progress, courseManager->Figure());
}

// Restores the saved walk. Ignores a save of another event, or one with an unknown course or companion.
bool Scene::Restore() {
  const auto saved = StoryRallySaveController::GetSaveData();
  if (!saved || saved->EventId != int(run.event)) return false;
  const auto* course = Store().eventStoryRallyCourseTable->GetInfo(saved->CourseId);
  // The group is found through the course, so an unknown course also ends as a missing group.
  // Nothing is written to run until all checks have passed, and a rejected save therefore leaves
  // it untouched for SetOut.
  const auto* group = course ? Store().eventStoryRallyGroupTable->GetInfoByGroupId(course->story_group_id) : nullptr;
  if (!group || !Contains(group->effectiveSelectIds, saved->EffectiveSelectId)) return false;
  run.group = group->groupId;
  run.companion = saved->EffectiveSelectId;
  run.course = course->course_id;
  // Taken over unchecked here. PreparePeek replaces it if it is no longer among the readable ones.
  run.peek = saved->PeekScenarioId;
  return true;
}

void Scene::SetBackGroundPosition(int country) {
  // Indexed by country, with entry 0 as a filler. Country 2 moves the image to (-283, -364), and a
  // number outside 1 to 5 leaves it in the centre.
  static constexpr Vec2 places[] = {{}, {-15, 236}, {-283, -364}, {-498, 303}, {475, 16}, {-141, 640}};
  const Vec2 place = country >= 1 && country < int(std::size(places)) ? places[country] : Vec2();
  bgImage->object.SetLocalPosition({place.x, place.y, 0});
}

// ---- from the start to the choice of a course

// Whether the script offers as many answers as the country has companions. Returns true if the script can't be read, so
// that the player can continue.
static Task<bool> IsEffectiveSelectCountValidAsync(int group) {
  const int scenario = BranchOf(ClientTables(), group).at(0).infos.at(0).scenarioId;
  const std::string file = Store().eventStoryRallyScenarioTable->GetScriptName(scenario);
  const std::optional<story::StoryInfo> script = co_await story::FetchScript(file);
  if (!script) co_return true;
  const size_t companions = Store().eventStoryRallyGroupTable->GetInfoByGroupId(group)->effectiveSelectIds.size();
  // Each shown selection must match, and the first that doesn't ends the check. A script without
  // any selection passes.
  for (const story::CommandInfo& command : script->Commands) {
    if (command.CommandType != "Selection") continue;
    const story::Command choice = script->GetCommandClass(command);
    const auto* shown = choice.As<story::SelectionCommandType::Show>();
    if (!shown) continue;
    const auto answers = shown->Messages();
    // Blank answers don't count: three messages of which one is empty match two companions.
    if (size_t(std::ranges::count_if(answers, [](const std::string& answer) { return !answer.empty(); })) == companions)
      continue;
    Debug::LogErrorFormat("影響選択スクリプトの選択肢数がマスタと一致しません。 scriptFileName={0} masterCount={1}",
                          file, companions);
    co_return false;
  }
  co_return true;
}

Task<> Scene::SetOut() {
  run.group = co_await groupSelectManager->Choose(progress);
  if (!co_await IsEffectiveSelectCountValidAsync(run.group)) {
    const Dialog notice = Dialog::Alert("確認", "データの不整合を検知しました。\nイベントTOPへ戻ります。");
    co_await notice.Ask();
    GoToEventTop();
    co_await Until([] { return false; });  // waits forever, since another scene is loading
  }
  StoryRallyBgm::PlayGroupBgm(run.group);
  SetBackGroundPosition(run.group);
  courseManager->ShowGroup(run.group);
  // The branch must be on the map before ChooseCompanion, which waits for a tap on a square.
  courseManager->Map().Add(BranchOf(ClientTables(), run.group));
  co_await groupSelectManager->FadeOut();
  courseManager->ShowFirstSquareHint();
  co_await ChooseCompanion();

  // These squares depend on the companion, so they can't be added earlier. The curtain is still
  // closed from the companion's scenario and hides the change.
  courseManager->Map().Add(CommonSetsOf(ClientTables(), run.group, run.companion));
  co_await HideCurtain();
  courseManager->Wizard().SayChosen();
  while (!courseManager->Map().IsPassed()) {
    const MapInfo square = co_await AwaitSquare();
    // Whether this is a fork is read before the call, since PlaySquare passes the square and so
    // changes the map's state.
    co_await PlaySquare(square, courseManager->Map().Current().IsFork());
  }
  run.course = co_await courseManager->ChooseCourse(run.group, progress);
  StoryRallyBgm::PlayCourseBgm(run.course);
  EnterCourse();
}

Task<> Scene::ChooseCompanion() {
  const MapInfo branch = co_await AwaitSquare();
  // With true, the answer given in this story sets run.companion.
  co_await PlayScenario(branch.scenarioId, true);
  const auto& companions = Store().eventStoryRallyGroupTable->GetInfoByGroupId(run.group)->effectiveSelectIds;
  // If the story ended without a valid answer, the first companion of the group comes along.
  if (run.companion == -1) run.companion = companions.at(0);
  courseManager->Map().Pass(branch);
  courseManager->Wizard().Show(run.companion);
}

// Rebuilds the state that SetOut reaches by playing: the squares before the course are added as
// already passed, in the same order. The curtain opens last, over the finished map.
Task<> Scene::Resume() {
  groupSelectManager->Skip();
  SetBackGroundPosition(run.group);
  courseManager->ShowGroup(run.group);
  courseManager->Wizard().Show(run.companion);
  courseManager->Map().AddPassed(BranchOf(ClientTables(), run.group));
  courseManager->Map().AddPassed(CommonSetsOf(ClientTables(), run.group, run.companion));
  courseManager->HideClouds();
  EnterCourse();
  StoryRallyBgm::PlayCourseBgm(run.course);
  co_await HideCurtain();
}

// ---- on the course

void Scene::EnterCourse() {
  courseManager->ShowCourse(run.course, *progress);
  courseManager->Map().AddCourse(SetsOf(ClientTables(), run.course, run.companion), TrueEpilogue());
  // Must come before Save, which stores the chosen peek. After a restart, the player is then
  // offered the same one if it is still readable.
  PreparePeek();
  Save();
}

Task<> Scene::WalkCourse() {
  // Stops before the last square, because the epilogue may first ask about the peek and about
  // which ending to play.
  while (!courseManager->Map().IsAtLast()) {
    const MapInfo square = co_await AwaitSquare();
    co_await PlaySquare(square, courseManager->Map().Current().IsFork());
  }
  co_await PlayEpilogue();
}

Task<> Scene::PlaySquare(MapInfo square, bool isFork) {
  if (square.playType == SquareType::MiniGame) {
    // The minigame needs the curtain closed here, whereas PlayScenario closes it itself.
    co_await ShowCurtain();
    run.teas.push_back(co_await miniGameManager->Play(run.companion));
    StoryRallyBgm::PlayCourseBgm(run.course);
  } else {
    // Only scenarios are recorded as fork choices. A minigame leaves its rank in run.teas instead.
    if (isFork) run.forks.push_back(square.scenarioId);
    co_await PlayScenario(square.scenarioId, false);
  }
  courseManager->Map().Pass(square);
  co_await HideCurtain();
}

int Scene::TrueEpilogue() const {
  const auto courses = Store().eventStoryRallyCourseTable->GetInfosByStoryGroupId(run.group);
  // all_of is true for an empty list, hence the separate check. A course that isn't unlocked
  // counts as unfinished: play counts of 2, 1 and 0 give -1.
  const bool areFinished = !courses.empty() && std::ranges::all_of(courses, [this](const auto& course) {
    const auto* play = progress->GetUnlockedCourseInfo(course.course_id);
    return play && play->PlayCount > 0;
  });
  return areFinished ? Store().eventStoryRallyGroupTable->GetInfoByGroupId(run.group)->courseTrueEpilogueId : -1;
}

// A peek that was already unlocked doesn't count as missed, even if it wasn't played on this walk.
bool Scene::IsPeekMissed() const {
  return run.peekState == PeekState::Yet && !Store().scenario_select_info->StoryRallyScnarioIsUnlocked(run.peek);
}

// Plays the last square. If the player hasn't read the offered peek yet, asks once more before.
Task<> Scene::PlayEpilogue() {
  MapInfo square = co_await AwaitSquare();
  if (IsPeekMissed()) {
    if (co_await courseManager->AskToPeek()) co_await PlayPeek();
    // The player must tap the last square again after the question, whether they played the peek
    // or declined.
    square = co_await AwaitSquare();
  }
  run.epilogue = square.scenarioId;
  // A result of -1 means that no ending was chosen. The player is then back on the map, and the
  // next tap on the square asks again.
  if (const int other = TrueEpilogue(); other != -1)
    while ((run.epilogue = co_await courseManager->ChooseEpilogue(run.course, square.scenarioId, other)) == -1)
      square = co_await AwaitSquare();
  co_await PlayScenario(run.epilogue, false);
  courseManager->Map().Pass(square);
  courseManager->Wizard().Stop();
  co_await HideCurtain();
}

Task<MapInfo> Scene::AwaitSquare() {
  courseManager->Wizard().WaitForMove();
  while (true) {
    // An empty result stands for the peek. It is played at once, and the loop then waits for a
    // square again.
    const std::optional<MapInfo> square = co_await courseManager->AwaitTap();
    courseManager->Wizard().Stop();
    if (square) co_return *square;
    co_await PlayPeek();
    if (!courseManager->Map().IsAtLast()) courseManager->Wizard().WaitForMove();
  }
}

// ---- scenarios

Task<> Scene::PlayScenario(int id, bool choosesCompanion) {
  // A script takes precedence over a dialogue. If neither exists, nothing plays, but the curtain
  // is closed all the same, as the callers expect.
  const auto [script, dialogue] = Store().eventStoryRallyScenarioTable->GetStoryDetail(id);
  co_await ShowCurtain();
  if (!script.empty())
    co_await PlayScript(script, choosesCompanion);
  else if (Store().eventStoryRallyDuoDialogueDataTable->GetInfo(dialogue))
    co_await PlayDuoDialogue(dialogue);
}

Task<> Scene::PlayScript(std::string scriptName, bool choosesCompanion) {
  // The stored voice setting that turns the voices off. If nothing is stored, 0 applies and the
  // voices play.
  constexpr int silent = 2;
  const Signal closed;
  // The handlers are set before the story starts, so that none of its events is missed. The
  // launcher opens the curtain once it has something to show.
  storyPlayLauncher->onReadyToShow = [] { SceneManager::Instance()->FadeCurtainOut(); };
  storyPlayLauncher->onClosed = Unowned{[closed] { closed.Give(); }};
  storyPlayLauncher->onSelected = {
      *this, [this, choosesCompanion](const std::string&, int choice) {
        if (!choosesCompanion) return;
        const auto& ids = Store().eventStoryRallyGroupTable->GetInfoByGroupId(run.group)->effectiveSelectIds;
        // With three companions, the answers 0 to 2 are accepted. Any other number leaves
        // run.companion as it was.
        if (choice >= 0 && choice < int(ids.size())) run.companion = ids[size_t(choice)];
      }};
  const bool isVoice = Util::LoadInt(Util::PPKeys::StoryVoiceData, 0) != silent;
  storyPlayLauncher->PlayStoryRallyStory(std::move(scriptName), isVoice, true, choosesCompanion);
  co_await closed;
  // Closes the curtain before the story is removed, so that the map doesn't flash up in between.
  co_await ShowCurtain();
  storyPlayLauncher->CloseStoryPrefab();
}

Task<> Scene::PlayDuoDialogue(int id) {
  const Signal closed;
  duoDialoguePlayLauncher->onReadyToShow = [] { SceneManager::Instance()->FadeCurtainOut(); };
  duoDialoguePlayLauncher->onClosed = Unowned{[closed] { closed.Give(); }};
  duoDialoguePlayLauncher->PlayStoryRallyDuoDialogue(id);
  co_await closed;
  co_await ShowCurtain();
  duoDialoguePlayLauncher->CloseDialoguePrefab();
}

// ---- peeking

void Scene::PreparePeek() {
  const auto* course = progress->GetUnlockedCourseInfo(run.course);
  const std::vector<int> ids = course ? course->ReadablePeekIds : std::vector<int>();
  // Keeps a restored peek that is still readable and otherwise draws one at random. Without
  // readable peeks the result is -1, which also sets the state to None.
  if (!Contains(ids, run.peek)) run.peek = ids.empty() ? -1 : ids[size_t(Random::Shared().Int(0, int(ids.size())))];
  run.peekState = run.peek == -1 ? PeekState::None : PeekState::Yet;
  courseManager->ShowPeek(run.peekState == PeekState::Yet,
                          !Store().scenario_select_info->StoryRallyScnarioIsUnlocked(run.peek));
}

Task<> Scene::PlayPeek() {
  constexpr double soundSeconds = 2.71;
  // Measured from the start of the sound, so the time for closing the curtain counts too. If that
  // takes one second, the wait below lasts another 1.71. Unscaled time keeps it independent of the
  // game's speed.
  const double soundEnd = Time::UnscaledNow() + soundSeconds;
  // Set before anything is awaited, so that IsPeekMissed no longer reports this peek.
  run.peekState = PeekState::Done;
  courseManager->ShowPeek(false, false);
  AudioManager::Instance()->PlaySe("rally_peek_se");
  co_await ShowCurtain();
  courseManager->Map().Focus();
  co_await Until([soundEnd] { return Time::UnscaledNow() >= soundEnd; });
  co_await PlayScenario(run.peek, false);
  co_await HideCurtain();
}

void Scene::Save() const {
  const auto* course = progress->GetUnlockedCourseInfo(run.course);
  // A play count of -1 marks a course without an entry in the progress.
  StoryRallySaveController::SetSaveData(
      {int(run.event), run.companion, run.course, run.peek, course ? course->PlayCount : -1});
}

int Scene::CalcMiniGameBonusRate() const {
  return MiniGameBonus(*Store().eventStoryRallyGlobalTable, ResourceEvent(), run.teas);
}

void Scene::Describe(Description& d) {
  using T = Scene;
  d.Members<&T::bgImage, &T::groupSelectManager, &T::courseManager, &T::resultManager, &T::miniGameManager,
            &T::storyPlayLauncher, &T::duoDialoguePlayLauncher>();
}

}  // namespace StoryRally
