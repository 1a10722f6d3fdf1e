// EffectiveSelectCharacterController: the companion below the map, and what they say: about being chosen, when the
// player doesn't move on, and when they are tapped. One comment at a time.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"
#include "engine/component.h"

class MiniCharaRawImageViewer;
class Text;

namespace StoryRally {

class EffectiveSelectCharacterController : public Component {
 public:
  void Show(int companion);  // once in a scene

  void SayChosen();
  void WaitForMove();  // unless a comment shows, one follows when the player has done nothing for a while
  void StopWaiting();  // as a window opens
  void Stop();         // what is said, and the wait
  void PlayWinAnimation() const;
  void SetFrame(Object& frame);  // shows the figure there from now on

  static void Describe(Description& d);

 private:
  using Type = Manager::EventStoryRallyVoiceCommentTable::VoiceCommentType;
  void Say(Type type);
  Task<> LoadVoices();
  Task<> SayAsync(Manager::EventStoryRallyVoiceCommentTable::Info comment);
  Task<> WaitAsync();
  void OnTap();

  Ref<MiniCharaRawImageViewer> viewer;
  Ref<Object> figureParent, balloon;
  Ref<Text> commentText;
  int companion = -1;
  Work saying, waiting;
};

}  // namespace StoryRally
