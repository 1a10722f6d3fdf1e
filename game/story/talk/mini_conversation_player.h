// MiniConversationPlayer: plays a script as a chat. Messages and sounds start together; waits pace them, and a touch
// command holds the walk until they have ended and the player has tapped.
#pragma once

#include "engine/component.h"
#include "story/script/cursor.h"

class AudioSource;

namespace story {

class MiniConversationMessageContentLoop;
class MiniConversationStage;

class MiniConversationPlayer : public Component {
 public:
  static constexpr double touchWaitLimit = 1.5;

  std::function<std::string(int iconNo)> OnGetIconFileName;
  std::function<void()> OnShowCloseButton;  // the script has ended
  bool IsPlayVoice = true;

  void Initialize(std::string_view messageTemplate);  // empty: the usual one
  // Also fills the stage.
  Task<> DownLoadStoryResources(std::shared_ptr<const StoryInfo> storyInfo, std::string place);
  void StartPlayStory(std::shared_ptr<const StoryInfo> storyInfo);
  void TouchScreen();
  void OnAnimationSkipButton();  // shows everything up to the next touch at once
  void ForceEndStory();

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  Task<> Walk();
  Task<> PlayCommand(Command command);
  Task<> WaitForTouch();
  void StartPlayStoryWithoutAnimation();
  bool IsPlayable() const;
  std::string IconOf(const Z8ChatCommandType::Show& show) const;  // empty without one
  void ShowMessage(const Z8ChatCommandType::Show& show, bool isAnimated);
  void StopAllAudioSource();
  bool IsAnimating() const;
  void EndStory();

  Ref<MiniConversationMessageContentLoop> messages;
  Ref<MiniConversationStage> stage;
  Ref<Object> TouchButton, AnimationSkipButton;

  std::shared_ptr<const StoryInfo> story;
  std::optional<StoryCursor> cursor;
  StoryCommandId resumeId = noCommand;  // the first command that has not had its full effect
  Work walk;
  bool _touched = false;
  std::vector<Ref<AudioSource>> _cacheVoiceSources, _cacheSeSources;
};

}  // namespace story
