// DuoDialogueCharacters: the figures on the stage of a duo dialogue or a duo battle. They run in from the left and out
// to the right, hop when they speak, and show marks of their reactions.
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

constexpr float GroundHiddenOffsetY = 80;  // without a ground all stand so much higher
constexpr float miniCharaScale = 16;

struct FigurePlace {
  Vec2 home;
  bool isFrontRow = true;
};
// From the left. Empty, with an error in the log, for other numbers than 2 to 5.
std::vector<FigurePlace> FigurePlaces(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible);

class DuoDialogueFigure : public Component {
 public:
  bool Init(const DuoDialogueCharaPlacement& placement, FigurePlace place, bool hasShadow);  // false: no such figure

  const DuoDialogueCharaPlacement& Placement() const { return placement; }
  Vec2 Home() const { return home; }
  void StandAt(Vec2 place);
  Tween RunTo(float x, double delay);  // takes two seconds. Afterwards it runs on the spot
  void Idle();                         // ends that
  void Jump();
  void Play(MiniKyaraAnimation animation);

  void PlayReaction(ReactionType reaction);
  void HideReaction();
  void PlaceReaction();  // again, after its offset has changed

  static void Describe(Description& d);

 private:
  Ref<Object> jumpRoot, miniCharaParent;
  Ref<Image> shadowImage;
  Ref<Animator> reactionMark;
  Vec2 reactionPosition{70, 60};  // of the mark, from between its feet; each figure adds an offset of its own
  float reactionAnimationSpeed = 2;

  DuoDialogueCharaPlacement placement;
  Vec2 home;
  Ref<Z8MiniKyara> miniChara;
};

class DuoDialogueCharacters : public Component {
 public:
  void Initialize(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible);  // they wait off-stage
  const std::vector<Ref<DuoDialogueFigure>>& Figures() const { return figures; }
  DuoDialogueFigure* Find(int positionNo) const;  // or null

  // keepsSpacing: they move as a group. Otherwise they start one after another at the same edge.
  Task<> FrameInAsync(bool keepsSpacing);   // ends when the last has started
  Task<> FrameOutAsync(bool keepsSpacing);  // ends when the last is gone
  void MoveComplete();                      // they are where they were running to

  void HideReactions();
  void SetDebugReactionKeepVisible(bool isKeepVisible);  // HideReactions does nothing meanwhile

 private:
  std::vector<Ref<DuoDialogueFigure>> figures;
  bool isDebugReactionKeepVisible = false;
};

// Where a figure's reactions appear: by the master data, or as a developer tries it out.
namespace DuoDialogueReactionPosition {

Vec2 GetOffset(MissionCharaId id);
void SetDebugOffset(MissionCharaId id, Vec2 offset);
void ClearDebugOffset(MissionCharaId id);

}  // namespace DuoDialogueReactionPosition

}  // namespace DuoDialogue
