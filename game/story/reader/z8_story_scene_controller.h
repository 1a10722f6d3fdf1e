// Z8StorySceneController: the story player. It loads a script and passes each command to the controller for its type.
// The scene "Story" and StoryPlayLauncher use its template.
#pragma once

#include <map>

#include "story/reader/story_play_data.h"
#include "story/script/story_info.h"
#include "util/singleton_component.h"

class Canvas;

namespace story {

class StoryCursor;
class Z8CharaController;
class Z8ChatController;
class Z8EffectController;
class Z8ImageController;
class Z8Layered2DStoryController;
class Z8MenuController;
class Z8MusicController;
class Z8OtherController;
class Z8SelectionController;
class Z8StoryEndMoviePlayerController;
class Z8TitleController;

class Z8StorySceneController : public SingletonComponent<Z8StorySceneController> {
 public:
  // The speeds are values of story::play_speed. Auto_Wait_Time: how many seconds automatic reading waits at a touch
  // command.
  static constexpr float default_play_speed = 1, skip_play_speed = 0, Auto_Wait_Time = 0.5;

  // Ends the current story first. readyToShow runs when everything is loaded, finished after the last command and the
  // film.
  void Play(const StoryPlayData& data, Callback<> readyToShow, Callback<> finished);
  void CancelPlay();  // stops loading or playing; what is visible remains
  void ClearDisplay();
  void SetSortingOrder(int baseOrder);  // draws the whole story in front of the scene that contains it

  void TouchScreen();
  void ChatOffButton();   // hides the text window, the answers and the menu until the next touch
  void ShowAutoButton();  // switches automatic reading on or off
  void StartSkip();

  // Stores the answer to the choice p_name, for later conditions of the script. selectionNumber: the index of the
  // answer; for an answer with a chance, 1 if it has succeeded, else 0.
  void SetConditionParam(const std::string& p_name, int selectionNumber);
  // Returns the number that SetConditionParam has stored.
  std::optional<int> TryGetSelection(const std::string& p_name) const;
  Callback<std::string, int> onSelected;  // receives what SetConditionParam stores

  bool IsSkipping() const { return skip_flag || skipUntilSelection; }
  Manager::StoryType Type() const { return request.StoryType; }
  bool IsVoice() const { return request.IsVoice; }
  bool SkipWithoutConfirm() const { return request.SkipWithoutConfirm; }
  bool StopSkipAtSelection() const { return request.StopSkipAtSelection; }
  std::string GetStoryMainTitle() const;
  const std::string& GetStorySubTitle() const { return info->SubTitle; }

  // ---- state shared with the other controllers
  bool touched = false;    // set by a touch; cleared one frame after it has been noticed
  bool chatEnd = false;    // set by a touch; cleared by the text window
  bool need_wait = false;  // the current command waits for a touch
  bool skip_flag = false;  // the story is being skipped to its end
  bool fast_mode = false;  // plays no sound effects and voices
  bool is_still = false;   // a still picture is shown, so the text window has no frame

  Ref<Z8TitleController> TitleController;
  Ref<Z8Layered2DStoryController> Layered2DController;
  Ref<Z8CharaController> CharaController;
  Ref<Z8EffectController> EffectController;
  Ref<Z8ImageController> ImageController;
  Ref<Z8MusicController> MusicController;
  Ref<Z8SelectionController> SelectionController;
  Ref<Z8OtherController> OtherController;
  Ref<Z8ChatController> ChatController;
  Ref<Z8MenuController> menuController;
  Ref<Z8StoryEndMoviePlayerController> endMoviePlayerController;  // null if the story has no film

  static void Describe(Description& d);

 private:
  // ---- loading
  void Reset();
  Task<> Run();
  Task<bool> LoadScript();
  void Initialise();
  void ConnectStage();
  Task<> LoadFiles();
  void ShowControls(bool isShown);
  void OnBackKey();

  // ---- running through the commands (story_walk.cpp)
  Task<> Walk();
  Task<> ClearTouches();
  Task<> PlayCommand(std::string type, Command command);
  Task<> WaitForTouch();
  void FollowCondition(StoryCursor& cursor) const;
  void PlayOnStage(std::string_view type, const Command& command);
  void PlayCommandOnSkip(StoryCursor& cursor);
  void ApplySkippedCommands();
  bool IsDisplayedBeforeSkip(std::string_view commandType, const std::string& name) const;

  Ref<Object> menuobj, windowParent;

  StoryPlayData request;
  std::shared_ptr<const StoryInfo> info = std::make_shared<StoryInfo>();
  Callback<> onReadyToShow, onFinished;
  bool chatOffFlag = false, skipUntilSelection = false;
  std::vector<std::pair<std::string, Command>> skippedCommands;  // each command with the name of its type
  std::map<std::string, int> ConditionParamDict;
  int checkTitleCount = 0;  // the number of title cards still to come; the menu appears after the last one
  std::vector<std::pair<Ref<Canvas>, int>> defaultSortingOrders;
};

inline Z8StorySceneController& Player() { return *Z8StorySceneController::Instance(); }

}  // namespace story
