// How the story player runs through the commands, both when reading and when skipping.
#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "engine/time.h"
#include "story/reader/end_movie_player.h"
#include "story/reader/skip_reduction.h"
#include "story/reader/z8_chat_controller.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_music_controller.h"
#include "story/reader/z8_other_controller.h"
#include "story/reader/z8_selection_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "story/reader/z8_title_controller.h"
#include "story/script/cursor.h"
#include "story/stage/z8_chara_controller.h"
#include "story/stage/z8_effect_controller.h"
#include "story/stage/z8_layered2d_story_controller.h"

namespace story {

namespace Types = MainCommandTypes;

Task<> Z8StorySceneController::Walk() {
  constexpr double openingTime = 0.4;
  StartChild(ClearTouches());
  if (Type() == Manager::StoryType::MissionStory)
    co_await TitleController->PlayWaitCommand(Command(Z8TitleCommandType::MissionShow()));
  co_await Seconds(openingTime);
  touched = false;

  const std::shared_ptr<const StoryInfo> story = info;
  FrameBudget budget;
  for (StoryCursor cursor(*story); !skip_flag && cursor.Step();) {
    if (checkTitleCount == 0) menuController->ShowMenuButton();
    if (budget.IsSpent()) co_await NextFrame();
    if (!cursor.Object()) continue;
    if (skipUntilSelection && cursor.Current().CommandType != Types::Selection) {
      PlayCommandOnSkip(cursor);
      continue;
    }
    if (std::exchange(skipUntilSelection, false)) ApplySkippedCommands();
    need_wait = false;
    if (cursor.Current().CommandType == Types::Condition)
      FollowCondition(cursor);
    else
      co_await PlayCommand(cursor.Current().CommandType, cursor.Object());
    if (need_wait) co_await WaitForTouch();
    ChatController->StopChatVoice();
  }
  play_speed = default_play_speed;
  if (endMoviePlayerController) co_await endMoviePlayerController->PlayWaitCommand();
  co_await Seconds(0.01);  // game time, so that no story ends while the game is paused
}

Task<> Z8StorySceneController::ClearTouches() {
  while (true) {
    co_await Until([this] { return touched; });
    co_await NextFrame();
    touched = false;
  }
}

Task<> Z8StorySceneController::PlayCommand(std::string type, Command command) {
  if (type == Types::Chat) {
    touched = false;  // clears the touch that has ended the last line
    co_await ChatController->PlayWaitCommand(command);
    need_wait = true;
  } else if (type == Types::Title) {
    --checkTitleCount;
    co_await TitleController->PlayWaitCommand(command);
  } else if (type == Types::Other) {
    co_await OtherController->PlayWaitCommand(command);
  } else if (type == Types::Effect) {
    co_await EffectController->PlayWaitCommand(command);
  } else if (type == Types::Selection) {
    co_await SelectionController->PlayWaitCommand(command);
  } else if (type == Types::Music) {
    MusicController->PlayCommand(command);
  } else {
    PlayOnStage(type, command);
  }
}

void Z8StorySceneController::PlayOnStage(std::string_view type, const Command& command) {
  if (type == Types::Chara) CharaController->PlayCommand(command);
  if (type == Types::Image) ImageController->PlayCommand(command);
  if (type == Types::Layered2D) Layered2DController->PlayCommand(command);
}

void Z8StorySceneController::FollowCondition(StoryCursor& cursor) const {
  if (const auto* condition = cursor.Object().As<ConditionCommandType::Param>())
    cursor.Branch(TryGetSelection(condition->paramName).value_or(condition->unasked));
}

// Waits for a touch. Automatic reading continues after a while, but lets a replayed voice end first.
Task<> Z8StorySceneController::WaitForTouch() {
  double autoEnd = Time::Now() + Auto_Wait_Time;
  for (; !touched && !IsSkipping() && !(Manager::Store().storyIsAuto && Time::Now() >= autoEnd); co_await NextFrame())
    if (ChatController->IsVoicePlaying()) autoEnd = Time::Now() + Auto_Wait_Time;
}

// ---- skipping to a choice: collects the commands, reduces them, and plays the rest at once

void Z8StorySceneController::PlayCommandOnSkip(StoryCursor& cursor) {
  const std::string& type = cursor.Current().CommandType;
  if (type == Types::Chat) return ChatController->PlayCommandOnSkip(cursor.Object());
  if (type == Types::Music) return MusicController->PlayCommandOnSkip(cursor.Object());
  if (type == Types::Condition) return FollowCondition(cursor);
  if (type == Types::Chara || type == Types::Image || type == Types::Layered2D || type == Types::Effect)
    skippedCommands.emplace_back(type, cursor.Object());
}

bool Z8StorySceneController::IsDisplayedBeforeSkip(std::string_view commandType, const std::string& name) const {
  if (commandType == Types::Image) return ImageController->Find(name);
  if (commandType == Types::Chara) return CharaController->GetKyara(name);
  if (commandType == Types::Layered2D) return Layered2DController->Find(name);
  return commandType != Types::Effect || EffectController->IsDisplayed(name);
}

void Z8StorySceneController::ApplySkippedCommands() {
  const TweenMark before = MarkTweens();
  const auto wasDisplayed = [this](std::string_view type, const std::string& name) {
    return IsDisplayedBeforeSkip(type, name);
  };
  for (const auto& [type, command] : ReduceSkipped(std::exchange(skippedCommands, {}), wasDisplayed))
    type == Types::Effect ? EffectController->PlayCommandOnSkip(command) : PlayOnStage(type, command);
  CompleteTweensSince(before);
  play_speed = default_play_speed;
  menuController->ShowMenuButton();
}

}  // namespace story
