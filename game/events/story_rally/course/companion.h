// EffectiveSelectCharacterController: the companion below the rally's map. They comment on being chosen, on being
// tapped, and when the player hasn't moved on for a while. They say only one comment at a time.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"
#include "engine/component.h"

class MiniCharaRawImageViewer;
class Text;

namespace StoryRally {

class EffectiveSelectCharacterController : public Component {
 public:
  void Show(int companion);  // call it only once per scene

  void SayChosen();
  void WaitForMove();  // lets the companion comment if the player does nothing for a while
  void StopWaiting();  // call it when a window opens
  void Stop();         // ends the current comment and the waiting
  void PlayWinAnimation() const;
  void SetFrame(Object& frame);  // moves the figure into this frame

  static void Describe(Description& d);

 private:
  using Type = Manager::EventStoryRallyVoiceCommentTable::VoiceCommentType;
  void Say(Type type);
  void PrefetchVoices() const;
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
