// StoryEndFlowController: the scene "Story". It plays the store's story_to_read, reports it as read, and leads on.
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

Task<bool> SendFavoriteChanges();  // if there are any; false when the server didn't take them
void ForgetReturnPlace();          // Home opens as after a start of the game
void LeaveStory();                 // for the place where it was chosen

}  // namespace story
