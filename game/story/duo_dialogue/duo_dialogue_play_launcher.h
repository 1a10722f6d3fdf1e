// DuoDialoguePlayLauncher: plays a duo dialogue on top of another scene. That scene's template must contain this
// component and the player:
//
//   + DuoDialogue::DuoDialoguePlayLauncher
//   Dialogue  use:DuoDialogue::DuoDialogueController   -> DuoDialogue::DuoDialoguePlayLauncher.duoDialogueInstance
//
//   launcher->onClosed = {*this, [this] { launcher->CloseDialoguePrefab(); GoOn(); }};
//   launcher->PlayStoryRallyDuoDialogue(id);
//
// It doesn't report the dialogue to the server.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

namespace Manager {
enum class StoryType : int32_t;
}

namespace DuoDialogue {

class DuoDialogueController;

class DuoDialoguePlayLauncher : public Component {
 public:
  // Do nothing if another dialogue is playing, or if this one doesn't exist.
  void Play(Manager::StoryType storyType, int id);  // id: a duo battle's title, or a story rally's dialogue
  void PlayStoryRallyDuoDialogue(int duoDialogueId);
  void CloseDialoguePrefab();  // removes the dialogue, whose last picture remains visible until then
  bool IsPlaying() const { return isPlaying; }

  Callback<> onReadyToShow, onClosed;  // run when everything is loaded, and after the last page

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Task<> PlayAsync(DuoDialogueData data);
  void Close();

  Ref<DuoDialogueController> duoDialogueInstance;
  int sortingOrderBase = 100;

  bool isPlaying = false;
  std::string previousBgmName;
};

}  // namespace DuoDialogue
