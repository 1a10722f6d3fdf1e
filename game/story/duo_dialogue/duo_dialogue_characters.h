// DuoDialogueCharacters: the mini characters on the stage of a duo dialogue or a duo battle. They run in from the left
// and out to the right, hop when they speak, and show symbols for their reactions.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "engine/motion/tween.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

class Animator;
class Image;
class Z8MiniKyara;
enum class MiniKyaraAnimation : int32_t;

namespace DuoDialogue {

constexpr float GroundHiddenOffsetY = 80;  // how much higher the figures stand if no ground is shown
constexpr float miniCharaScale = 16;

struct FigurePlace {
  Vec2 home;
  bool isFrontRow = true;
};
// From left to right. For fewer than 2 or more than 5 characters, logs an error and returns an empty list.
std::vector<FigurePlace> FigurePlaces(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible);

class DuoDialogueFigure : public Component {
 public:
  // Returns false if the figure doesn't exist.
  bool Init(const DuoDialogueCharaPlacement& placement, FigurePlace place, bool hasShadow);

  const DuoDialogueCharaPlacement& Placement() const { return placement; }
  Vec2 Home() const { return home; }
  void StandAt(Vec2 place);
  Tween RunTo(float x, double delay);  // takes two seconds; afterwards, the figure runs on the spot until Idle
  void Idle();                         // ends the running
  void Jump();
  void Play(MiniKyaraAnimation animation);

  void PlayReaction(ReactionType reaction);
  void HideReaction();
  void PlaceReaction();  // call it after the offset has changed

  static void Describe(Description& d);

 private:
  Ref<Object> jumpRoot, miniCharaParent;
  Ref<Image> shadowImage;
  Ref<Animator> reactionMark;
  Vec2 reactionPosition{70, 60};  // the symbol's distance from the feet; each figure adds its own offset
  float reactionAnimationSpeed = 2;

  DuoDialogueCharaPlacement placement;
  Vec2 home;
  Ref<Z8MiniKyara> miniChara;
};

class DuoDialogueCharacters : public Component {
 public:
  // The figures wait outside the screen.
  void Initialize(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible);
  const std::vector<Ref<DuoDialogueFigure>>& Figures() const { return figures; }
  DuoDialogueFigure* Find(int positionNo) const;  // null if there is none

  // keepsSpacing: the figures move as a group. Otherwise, they start at the same edge, one after another.
  Task<> FrameInAsync(bool keepsSpacing);   // ends when the last figure has started to run
  Task<> FrameOutAsync(bool keepsSpacing);  // ends when the last figure has left
  void MoveComplete();                      // puts running figures at their goals

  void HideReactions();
  void SetDebugReactionKeepVisible(bool isKeepVisible);  // while true, HideReactions does nothing

 private:
  std::vector<Ref<DuoDialogueFigure>> figures;
  bool isDebugReactionKeepVisible = false;
};

// The offset of a figure's reaction symbols: from the master data, or a value that a developer is trying out.
namespace DuoDialogueReactionPosition {

Vec2 GetOffset(MissionCharaId id);
void SetDebugOffset(MissionCharaId id, Vec2 offset);
void ClearDebugOffset(MissionCharaId id);

}  // namespace DuoDialogueReactionPosition

}  // namespace DuoDialogue
