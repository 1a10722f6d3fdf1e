// MiniConversationPlayer: plays a script as a chat in a messenger. Messages and their sounds start at the same time,
// and wait commands set the pace. At a touch command, it waits until the messages and sounds have ended, and then for a
// tap, but not for long.
#pragma once

#include "engine/component.h"
#include "story/script/cursor.h"

class AudioSource;

namespace story {

class MiniConversationMessageContentLoop;
class MiniConversationStage;

class MiniConversationPlayer : public Component {
 public:
  static constexpr double touchWaitLimit = 1.5;  // seconds until a touch command continues without a tap

  std::function<std::string(int iconNo)> OnGetIconFileName;
  std::function<void()> OnShowCloseButton;  // called when the script has ended
  bool IsPlayVoice = true;

  void Initialize(std::string_view messageTemplate);  // messageTemplate: empty for the usual one
  // Loads the files of the story, and shows the place and the speakers. place: the name of the background picture.
  Task<> DownLoadStoryResources(std::shared_ptr<const StoryInfo> storyInfo, std::string place);
  void StartPlayStory(std::shared_ptr<const StoryInfo> storyInfo);
  void TouchScreen();
  void OnAnimationSkipButton();  // shows everything up to the next touch command at once
  void ForceEndStory();

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  Task<> Walk();
  Task<> PlayCommand(Command command);
  Task<> WaitForTouch();
  void StartPlayStoryWithoutAnimation();
  bool IsPlayable() const;
  std::string IconOf(const Z8ChatCommandType::Show& show) const;  // empty if there is no icon
  void ShowMessage(const Z8ChatCommandType::Show& show, bool isAnimated);
  void StopAllAudioSource();
  bool IsAnimating() const;
  void EndStory();

  Ref<MiniConversationMessageContentLoop> messages;
  Ref<MiniConversationStage> stage;
  Ref<Object> TouchButton, AnimationSkipButton;

  std::shared_ptr<const StoryInfo> story;
  std::optional<StoryCursor> cursor;
  StoryCommandId resumeId = noCommand;  // the first command that hasn't been completed
  Work walk;
  bool _touched = false;
  std::vector<Ref<AudioSource>> _cacheVoiceSources, _cacheSeSources;
};

}  // namespace story
