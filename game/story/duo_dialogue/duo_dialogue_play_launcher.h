// DuoDialoguePlayLauncher: plays a duo dialogue over another scene, whose template holds this and the player:
//
//   + DuoDialogue::DuoDialoguePlayLauncher
//   Dialogue  use:DuoDialogue::DuoDialogueController   -> DuoDialogue::DuoDialoguePlayLauncher.duoDialogueInstance
//
//   launcher->onClosed = {*this, [this] { launcher->CloseDialoguePrefab(); GoOn(); }};
//   launcher->PlayStoryRallyDuoDialogue(id);
//
// It reports nothing to the server.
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
  // Nothing happens while another plays, or if there is no such dialogue.
  void Play(Manager::StoryType storyType, int id);  // a duo battle's by its title, or a story rally's
  void PlayStoryRallyDuoDialogue(int duoDialogueId);
  void CloseDialoguePrefab();  // its last picture stays until then
  bool IsPlaying() const { return isPlaying; }

  Callback<> onReadyToShow, onClosed;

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
