// DuoDialogueReactionDebugWindow: lets developers move the characters' reaction symbols in a running dialogue, and copy
// the row for the master data with that position.
#pragma once

#include "core/geometry.h"
#include "engine/callback.h"
#include "engine/component.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

namespace DuoDialogue {

class DuoDialogueCharacters;
class DuoDialogueController;
class DuoDialogueFigure;
class DuoDialoguePlayLauncher;

class DuoDialogueReactionDebugWindow : public Component {
 public:
  // Call it for each dialogue that starts. Does nothing without the developers' tools, or if a developer has closed the
  // window permanently.
  static void TryCreate(DuoDialoguePlayLauncher& launcher, DuoDialogueController& controller, int duoDialogueId);

  void OnCreate() override;
  void OnUpdate() override;
  void OnDestroy() override;

 private:
  void Draw();
  void DrawHeader();
  void DrawTarget();
  bool DrawSlider(const char* label, float& value);
  void DrawMasterValue();
  void DrawPreview();

  DuoDialogueCharacters& Characters() const;
  DuoDialogueFigure& Target() const;
  void SelectTarget(int step);
  void SelectPreview(int step);
  void ShowAllReactions(bool isShown);
  void Preview() const;
  void PlaceReactions() const;
  void Replay();

  Ref<DuoDialoguePlayLauncher> launcher;
  Ref<DuoDialogueController> dialogueController;
  int duoDialogueId = 0;
  int targetIndex = 0, previewReactionIndex = 0;
  bool isShowingAllReactions = false, isCollapsed = false, isReplaying = false;
  Callback<> savedOnClosed;  // the caller's callback, which must not be called after a replay
  double copiedTime = -copiedMessageSeconds;

  static constexpr double copiedMessageSeconds = 1.5;
};

}  // namespace DuoDialogue
