/*
 * Lines up two to five small figures for a dialogue and runs them in from the left and out to the
 * right. Initialize works out the places, creates a figure for each and parks it at the left;
 * FrameInAsync then brings the figures home, and FrameOutAsync sends them away. Runs move the
 * figure's own object and jumps move jumpRoot inside it, so neither cancels the other. Reaction
 * symbols sit at a base position plus an offset for the character, where a debug value takes
 * precedence over the table.
 */
#include "story/duo_dialogue/duo_dialogue_characters.h"

#include <map>

#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/templates/templates.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/debug.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialogueCharacters> knownDuoDialogueCharacters;

// ---- places

static constexpr float frontY = -315, backY = -265;

std::vector<FigurePlace> FigurePlaces(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible) {
  static const std::vector<Vec2> rows[] = {{{-140, frontY}, {140, backY}},
                                           {{-210, frontY}, {0, backY}, {210, frontY}},
                                           {{-240, frontY}, {-80, backY}, {80, frontY}, {240, backY}},
                                           {{-260, frontY}, {-130, backY}, {0, frontY}, {130, backY}, {260, frontY}}};
  constexpr CharaId wideChara{9};  // this character would be cut off at the right end of a full row
  // Three characters use rows[1], with x at -210, 0 and 210. For none or one, the unsigned
  // subtraction wraps to a huge number, so the check below catches too few as well as too many.
  const size_t row = charas.size() - 2;
  if (row >= std::size(rows)) {
    Debug::LogErrorFormat("[DuoDialogue] 対応していないキャラ人数です count:{}", charas.size());
    return {};
  }
  std::vector<FigurePlace> places;
  // The front row is recognised by its y, so this has to happen before the ground offset shifts
  // the places.
  for (const Vec2 home : rows[row]) places.push_back({home, home.y == frontY});
  // The last of five then stands at 260 - 25 = 235.
  if (charas.size() == 5 && charas.back().CharaId == wideChara) places.back().home.x -= 25;
  if (!isGroundVisible)
    for (FigurePlace& place : places) place.home.y += GroundHiddenOffsetY;
  return places;
}

// ---- one figure

bool DuoDialogueFigure::Init(const DuoDialogueCharaPlacement& chara, FigurePlace place, bool hasShadow) {
  // Figures in front are drawn over those behind, whose places lie between them.
  constexpr int backOrder = 599, frontOrder = 600;
  placement = chara;
  home = place.home;
  miniChara = ResourceManager::Instance()->InstantiateMiniKyaraDirect(
      chara.MissionCharaId, miniCharaParent.Get(), {miniCharaScale, miniCharaScale, miniCharaScale}, {}, false);
  // Reported to Initialize, which removes the figure. The steps below need the mini character.
  if (!miniChara) {
    Debug::LogErrorFormat("[DuoDialogue] ミニキャラの生成に失敗しました missionCharaId:{}", int(chara.MissionCharaId));
    return false;
  }
  miniChara->SetOrderInLayer(place.isFrontRow ? frontOrder : backOrder, "Default");
  shadowImage->SetOn(hasShadow);
  reactionMark->SetSpeed(reactionAnimationSpeed);
  PlaceReaction();
  return true;
}

void DuoDialogueFigure::StandAt(Vec2 place) {
  // A run still under way would pull the figure away from its new place. Killing it also drops its
  // completion step, hence the explicit Idle.
  KillTweensOf(object);
  object.SetAnchoredPosition(place);
  Idle();
}

// The animation starts at once and only the movement waits for the delay, so a delayed figure runs
// on the spot at first. The tween is returned so that callers can wait for it or add a last step.
Tween DuoDialogueFigure::RunTo(float x, double delay) {
  constexpr double frameMoveSeconds = 2;
  KillTweensOf(object);  // otherwise, the previous run would also end this one
  miniChara->PlayAnimation(MiniKyaraAnimation::run);
  miniChara->ForceReset();
  // Rewinds the run, so that each one begins with the same step.
  miniChara->SetMotionTime(Z8MiniKyara::anim_run, 0);
  return MoveAnchoredXTo(object, x, frameMoveSeconds).SetDelay(delay);
}

void DuoDialogueFigure::Idle() { miniChara->StopAnimation(MiniKyaraAnimation::run); }
void DuoDialogueFigure::Play(MiniKyaraAnimation animation) { miniChara->PlayAnimation(animation); }

void DuoDialogueFigure::Jump() {
  const bool isOnBroom = placement.MotionType == CharaMotionType::BroomJump;
  // A jump cut short would leave jumpRoot in the air, and the next one would return to that
  // height. Resetting it keeps the ground at zero.
  KillTweensOf(*jumpRoot);
  jumpRoot->SetAnchoredPosition({});
  // Two loops make one jump, up and down: 50 units at 0.1 seconds each way, or 30 units at 0.3
  // seconds on a broom.
  MoveAnchoredYTo(*jumpRoot, isOnBroom ? 30 : 50, isOnBroom ? 0.3 : 0.1)
      .SetEase(isOnBroom ? Ease::InOutSine : Ease::OutQuad)
      .SetLoops(2, Loop::BackAndForth);
}

void DuoDialogueFigure::PlayReaction(ReactionType reaction) {
  constexpr std::string_view states[] = {"",
                                         "fureai_reaction_surprise_in",
                                         "fureai_reaction_question_in",
                                         "fureai_reaction_music_in",
                                         "fureai_reaction_cloudy_in",
                                         "fureai_reaction_heart_in",
                                         "fureai_reaction_manyheart_in",
                                         "fureai_reaction_nocomment_in"};
  // The names stand in the order of ReactionType. Zero means no reaction, and a value beyond the
  // table is treated the same way.
  const size_t index = size_t(reaction);
  if (index == 0 || index >= std::size(states)) return HideReaction();
  reactionMark->object.SetActive(true);
  reactionMark->Play(states[index]);
}

void DuoDialogueFigure::HideReaction() { reactionMark->object.SetActive(false); }

void DuoDialogueFigure::PlaceReaction() {
  // Read once per call: a debug offset set later shows only after this has run again.
  reactionMark->object.SetAnchoredPosition(reactionPosition +
                                           DuoDialogueReactionPosition::GetOffset(placement.MissionCharaId));
}

void DuoDialogueFigure::Describe(Description& d) {
  using T = DuoDialogueFigure;
  d.Members<&T::jumpRoot, &T::miniCharaParent, &T::shadowImage, &T::reactionMark, &T::reactionPosition,
            &T::reactionAnimationSpeed>();
}

// ---- all of them

static constexpr std::string_view stepSeName = "mission_step_se";
static constexpr float spacedMoveDistanceX = 1000, frameInStartPositionX = -700, frameOutPositionX = 700;
// The fourth figure starts after 3 * 0.05 = 0.15 seconds, or after 0.006 if spacing is kept. The
// tiny delay lets the group move almost as one.
static double DelayOf(size_t index, bool keepsSpacing) { return double(index) * (keepsSpacing ? 0.002 : 0.05); }

void DuoDialogueCharacters::Initialize(const std::vector<DuoDialogueCharaPlacement>& charas, bool isGroundVisible) {
  // Dropped before the children are destroyed, so the list never refers to figures that are gone.
  figures.clear();
  DestroyChildren(object);
  const std::vector<FigurePlace> places = FigurePlaces(charas, isGroundVisible);
  // Goes by places, not characters: an unsupported number yields no places and leaves the stage
  // empty.
  for (size_t i = 0; i < places.size(); ++i) {
    auto& figure = Instantiate<DuoDialogueFigure>(&object);
    figure.object.SetName(fmt::format("MiniChara{} {}", charas[i].PositionNo, int(charas[i].CharaId)));
    if (!figure.Init(charas[i], places[i], isGroundVisible)) {
      Destroy(figure.object);
      // The other figures keep their places, so `figures` can be shorter than `charas` and an
      // index is no position number. Use Find for that.
      continue;
    }
    figure.StandAt({frameInStartPositionX, places[i].home.y});
    figures.emplace_back(figure);
  }
}

// Returns null if no figure has this position, for example because it couldn't be created.
DuoDialogueFigure* DuoDialogueCharacters::Find(int positionNo) const {
  for (const Ref<DuoDialogueFigure>& figure : figures)
    if (figure->Placement().PositionNo == positionNo) return figure.Get();
  return nullptr;
}

Task<> DuoDialogueCharacters::FrameInAsync(bool keepsSpacing) {
  AudioManager::Instance()->PlaySe(stepSeName);
  for (size_t i = 0; i < figures.size(); ++i) {
    DuoDialogueFigure& figure = *figures[i];
    const Vec2 home = figure.Home();
    // With spacing, a figure whose home is -210 starts at -1210, so the group keeps its shape.
    // Otherwise they share one starting point and spread out on the way.
    figure.StandAt({keepsSpacing ? home.x - spacedMoveDistanceX : frameInStartPositionX, home.y});
    figure.RunTo(home.x, DelayOf(i, keepsSpacing)).OnComplete([&figure] { figure.Idle(); });
  }
  // Waits for the staggered starts, not for the arrivals: with three figures it returns after 0.15
  // seconds, while the runs take 2. Each figure turns idle by itself on arriving.
  co_await Seconds(DelayOf(figures.size(), keepsSpacing));
}

Task<> DuoDialogueCharacters::FrameOutAsync(bool keepsSpacing) {
  AudioManager::Instance()->PlaySe(stepSeName);
  // A copy, so that reversing it leaves the order of `figures` as it is for the next entrance.
  std::vector leaving = figures;
  if (keepsSpacing) std::ranges::reverse(leaving);  // the character on the right leaves first
  Tween last;
  for (size_t i = 0; i < leaving.size(); ++i) {
    const float x = keepsSpacing ? leaving[i]->Home().x + spacedMoveDistanceX : frameOutPositionX;
    // The runs are equally long and the delays grow, so the last one started is also the last to
    // end.
    last = leaving[i]->RunTo(x, DelayOf(i, keepsSpacing));
  }
  co_await last;
}

// Takes unfinished runs straight to their targets. Jumps go on, as their tweens belong to
// jumpRoot.
void DuoDialogueCharacters::MoveComplete() {
  for (const Ref<DuoDialogueFigure>& figure : figures) CompleteTweensOf(figure->object);
}

void DuoDialogueCharacters::HideReactions() {
  if (isDebugReactionKeepVisible) return;
  for (const Ref<DuoDialogueFigure>& figure : figures) figure->HideReaction();
}

void DuoDialogueCharacters::SetDebugReactionKeepVisible(bool isKeepVisible) {
  // Set first because HideReactions reads it: switching the flag off hides the symbols at once,
  // switching it on leaves them visible.
  isDebugReactionKeepVisible = isKeepVisible;
  HideReactions();
}

// ---- the offsets of reaction symbols

// Outlives accounts: the developers'.
static std::map<MissionCharaId, Vec2> debugOffsets;

Vec2 DuoDialogueReactionPosition::GetOffset(MissionCharaId id) {
  // Uses find rather than the index operator, which would add a zero offset for an unknown id and
  // hide the table's value from then on.
  const auto tried = debugOffsets.find(id);
  return tried == debugOffsets.end() ? Store().eventStoryRallyDuoReactionPositionTable->GetOffset(id) : tried->second;
}

void DuoDialogueReactionPosition::SetDebugOffset(MissionCharaId id, Vec2 offset) { debugOffsets[id] = offset; }
void DuoDialogueReactionPosition::ClearDebugOffset(MissionCharaId id) { debugOffsets.erase(id); }

}  // namespace DuoDialogue
