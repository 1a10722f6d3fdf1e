// StoryEndFlowController: the scene "Story". It plays story_to_read in the store, reports it to the server as read, and
// loads the next scene.
#pragma once

#include "engine/component.h"

class BackKeyBinding;
namespace Manager {
enum class StoryType : int32_t;
}

namespace story {

class Z8StorySceneController;

class StoryEndFlowController : public Component {
 public:
  void OnCreate() override;
  void OnStart() override;
  static void Describe(Description& d);

 private:
  void SendPlayEvent(const std::string& scriptName) const;
  Task<> CallScenarioReadApi();
  Task<> EndInTutorial(int id);
  Task<bool> Report(int id);
  Task<> OpenGetFirstReadRewardWin(int id, bool is_read);
  Task<> OpenReadShareWin(int id);
  void OpenNextStoryPlayWin(int id);

  Ref<Z8StorySceneController> player;
  Ref<Object> windowParent;
  Ref<BackKeyBinding> backKey;
  Manager::StoryType type{};
};

Task<bool> SendFavoriteChanges();  // does nothing without changes; returns false if the server hasn't accepted them
void ForgetReturnPlace();          // lets Home open as it does at the start of the game
void LeaveStory();                 // returns to the screen on which the player has chosen the story

}  // namespace story
