/*
 * Drives two kinds of mini figures through the same set of motions: one by setting parameters of
 * an animator, the other by choosing single clips by name. The table of motions holds both names
 * for each motion. InitRig comes first, as it finds the animator or clip player and collects the
 * sorting groups and particles in `sorted`; without an animator or clip player, the calls that
 * play motions do nothing. Clip figures return to their default clip when a motion is completed.
 */
#include "figures/mini/mini_kyara_rigs.h"

#include "engine/draw/sorting_group.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/particles/particles.h"
#include "figures/mini/skinned_mesh_combiner.h"
#include "util/debug.h"

static const KnownComponent<MiniKyaraFixer> knownMiniKyaraFixer;

namespace {

struct MiniMotion {
  MiniKyaraAnimation anim;
  std::string_view parameter;  // the name of the animator's trigger or flag
  std::string_view pattern;    // the part of a clip's name
};

// The attack in a disaster has an animator parameter of its own, but shares the clip pattern of
// the ordinary attack.
constexpr MiniMotion motions[] = {
    {MiniKyaraAnimation::damage, Z8MiniKyara::damage, "_defense"},
    {MiniKyaraAnimation::win, Z8MiniKyara::win, "_win"},
    {MiniKyaraAnimation::run, Z8MiniKyara::run, "_run"},
    {MiniKyaraAnimation::walk, Z8MiniKyara::walk, "_walk"},
    {MiniKyaraAnimation::attack, Z8MiniKyara::attack, "_attack"},
    {MiniKyaraAnimation::skill, Z8MiniKyara::skill, "_skill"},
    {MiniKyaraAnimation::lose, Z8MiniKyara::lose, "_lose"},
    {MiniKyaraAnimation::exclusive_leader_skill, Z8MiniKyara::exclusive_leader_skill, "_leaderskill"},
    {MiniKyaraAnimation::idle_no_weapon, Z8MiniKyara::idle_no_weapon, "idle_no_weapon"},
    {MiniKyaraAnimation::win_no_weapon, Z8MiniKyara::win_no_weapon, "win_no_weapon"},
    {MiniKyaraAnimation::attack_disaster, Z8MiniKyara::attack_disaster, "_attack"},
};

MiniMotion MotionOf(MiniKyaraAnimation anim) {
  const auto* const found = std::ranges::find(motions, anim, &MiniMotion::anim);
  // An unlisted motion gives empty names, which the callers take as nothing to play.
  return found == std::end(motions) ? MiniMotion{} : *found;
}

std::vector<SortingGroup*> NumberGroups(const Object& figure) {
  const auto groups = figure.GetAllInChildren<SortingGroup>();
  // Counts down, so the first group found gets the highest order: three groups get 3, 2 and 1. The
  // highest order thus equals the number of groups.
  int order = int(groups.size());
  for (SortingGroup* group : groups) group->SetOrder(order--);
  return groups;
}

template <class T>
void Append(std::vector<Ref<Sorted>>& all, const std::vector<T*>& more) {
  all.insert(all.end(), more.begin(), more.end());
}

}  // namespace

void MiniKyaraFixer::OnStart() {
  // Only the first child is numbered; an object without children is left alone.
  if (!object.Children().empty()) NumberGroups(*object.Children()[0]);
}

// ---- figures with an animator

void MiniKyaraAnimatorController::InitRig(Object& figure) {
  Append(sorted, NumberGroups(figure));
  // Has to be read before the particles join the list, since it counts sorting groups only.
  sortingGroupNum = int(sorted.size());
  if (!disableParticle) Append(sorted, figure.GetAllInChildren<Particles>());
  for (SkinnedMeshCombiner* combiner : figure.GetAllInChildren<SkinnedMeshCombiner>()) combiner->Combine();

  const auto animators = object.GetAllInChildren<Animator>();
  if (animators.empty()) return;
  animator = animators[0];
  animator->SetPutsBack(true);  // otherwise a reset would take the pose that it interrupts for the resting pose
  animator->SetOn(true);
}

void MiniKyaraAnimatorController::PlayAnimation(MiniKyaraAnimation anim) {
  const std::string_view parameter = MotionOf(anim).parameter;
  if (!animator || parameter.empty()) return;
  // Figures without a leader skill motion of their own perform the attack instead.
  const bool isLacking = parameter == exclusive_leader_skill && !animator->HasParameterContaining(parameter);
  animator->SetBool(isLacking ? attack : parameter, true);  // also sets triggers
}

void MiniKyaraAnimatorController::StopAnimation(MiniKyaraAnimation anim) {
  const std::string_view parameter = MotionOf(anim).parameter;
  // Only walking and running are switched off here; for other motions the call has no effect.
  if (animator && (parameter == walk || parameter == run)) animator->SetBool(parameter, false);
}

void MiniKyaraAnimatorController::SetMotionTime(std::string_view stateName, float normalizedTime) {
  if (!animator) return;
  // An unknown state leaves the present motion running and is logged just once.
  if (!animator->HasState(stateName))
    return Debug::LogWarningOnce(fmt::format("mini characters have no {}", stateName));
  animator->Play(stateName, 0, normalizedTime);
}

void MiniKyaraAnimatorController::SetAnimatorSpeed(float speed) {
  if (animator) animator->SetSpeed(speed);
}

void MiniKyaraAnimatorController::ForceReset() {
  if (!animator) return;
  // Switching the animator off and on restarts it. This relies on SetPutsBack in InitRig, so that
  // the figure returns to its resting pose.
  animator->SetOn(false);
  animator->SetOn(true);
}

// ---- figures with single clips

void MiniKyaraSkeletonController::InitRig(Object& figure) {
  constexpr int BODY_BASE_SORTING_ORDER = 1;
  Append(sorted, figure.GetAllInChildren<SortingGroup>());
  // All groups of the body share one order here, instead of being numbered. The loop must run
  // before the particles are appended, or they would lose their own orders.
  for (const Ref<Sorted>& body : sorted) body->SetOrder(BODY_BASE_SORTING_ORDER);
  Append(sorted, figure.GetAllInChildren<Particles>());

  skeletonAnim = figure.Get<ClipPlayer>();
  const auto& clips = skeletonAnim->Clips();
  // If the player isn't set to play at once, the default name stays empty, and PlayDefault stops
  // the player instead.
  if (skeletonAnim->PlaysAtOnce() && !clips.empty()) defaultAnimationName = clips[0].clip->name;
  // Brings the figure back to its default clip after a motion that doesn't loop.
  skeletonAnim->completed.Add(*this, [this] { PlayDefault(); });
  PlayDefault();
}

std::string_view MiniKyaraSkeletonController::GetAnimationPattern(MiniKyaraAnimation anim) {
  return MotionOf(anim).pattern;
}

bool MiniKyaraSkeletonController::IsLoop(std::string_view animName) {
  constexpr std::string_view LOOP_ANIMATION_PATTERNS[] = {"_idle", "_run", "_walk"};
  return std::ranges::any_of(LOOP_ANIMATION_PATTERNS, [&](std::string_view pattern) {
    // The pattern counts within a longer name or, without its underscore, as the whole name:
    // "miori_run" and "run" loop, "rerun" doesn't.
    return animName.contains(pattern) || animName == pattern.substr(1);
  });
}

std::string MiniKyaraSkeletonController::ResolveAnimationName(std::string_view pattern) const {
  if (!skeletonAnim || pattern.empty()) return {};
  // The first clip whose name contains the pattern wins, so the order of the clips matters when
  // several fit.
  for (const ClipCourse& one : skeletonAnim->Clips())
    if (one.clip->name.contains(pattern)) return one.clip->name;
  Debug::LogWarningFormat("{}アニメーションが見つかりません: pattern=\"{}\"", RigKind(), pattern);
  return {};
}

std::string MiniKyaraSkeletonController::ResolveStateName(std::string_view stateName) const {
  // An exact name goes first, so the full names that PlayAnimation has already resolved come
  // through unchanged. Otherwise "run" is looked up as "_run", which finds "miori_run".
  if (!skeletonAnim || stateName.empty()) return {};
  for (const ClipCourse& one : skeletonAnim->Clips())
    if (one.clip->name == stateName) return one.clip->name;
  return ResolveAnimationName(fmt::format("_{}", stateName));
}

void MiniKyaraSkeletonController::PlayAnimation(MiniKyaraAnimation anim) {
  // If no clip fits, the name is empty, and SetMotionTime leaves the present clip running.
  SetMotionTime(ResolveAnimationName(GetAnimationPattern(anim)), 0);
}

void MiniKyaraSkeletonController::SetMotionTime(std::string_view stateName, float normalizedTime) {
  const std::string name = ResolveStateName(stateName);
  if (!name.empty()) PlaySkeletonAnimation(name, IsLoop(name), normalizedTime);
}

void MiniKyaraSkeletonController::PlaySkeletonAnimation(std::string_view animName, bool loops, float normalizedTime) {
  // Play has to come first, because Playing then refers to the new clip, whose loop flag and
  // starting point are set below. The time is a fraction of the clip, limited to 0 to 1.
  skeletonAnim->Play(animName);
  skeletonAnim->Playing()->loops = loops;
  skeletonAnim->Playing()->Start(std::clamp(normalizedTime, 0.f, 1.f));
}

void MiniKyaraSkeletonController::PlayDefault() {
  if (!skeletonAnim) return;
  // The default clip loops whatever its name, without asking IsLoop.
  defaultAnimationName.empty() ? skeletonAnim->Stop() : PlaySkeletonAnimation(defaultAnimationName, true);
}

void MiniKyaraSkeletonController::SetAnimatorSpeed(float speed) {
  if (skeletonAnim) skeletonAnim->speed = speed;
}
