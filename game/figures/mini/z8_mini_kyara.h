// Z8MiniKyara: a mini character, the small animated figure of an awakened character. ResourceManager makes them
// (InstantiateMiniCharaAsync); to be rid of one, destroy its object.
//
// A figure is about 15 units high, faces right and has its origin between its feet. Its template is driven in one of
// two ways (mini_kyara_rigs.h), which callers don't see.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "util/ids.h"

class Animator;
class Material;

class Z8MiniKyara : public Component {
 public:
  // States for SetMotionTime. At anim_closeEyeTime of "idle" the eyes are shut.
  static constexpr std::string_view anim_idle = "idle", anim_run = "run", anim_attack = "attack",
                                    anim_idle_2022 = "2022AF_idle";
  static constexpr float anim_closeEyeTime = 0.3f;
  // The parameters of its animator.
  static constexpr std::string_view walk = "WALK", run = "RUN", win = "WIN", lose = "LOSE", damage = "DAMAGE",
                                    attack = "ATTACK", attack_disaster = "attack", skill = "SKILL",
                                    idle_no_weapon = "IDLE_NO_WEAPON", win_no_weapon = "WIN_NO_WEAPON",
                                    exclusive_leader_skill = "SkillLeader";

  // Places the figure in `parent`. disableParticle: SetOrderInLayer doesn't change its particles.
  void Init(Vec3 scale, Object& parent, Vec3 position, bool disableParticle);

  virtual void PlayAnimation(MiniKyaraAnimation anim) = 0;
  virtual void StopAnimation(MiniKyaraAnimation anim) = 0;  // ends walking or running, which go on until then
  // Plays a state from this point of its duration, from 0 to 1.
  virtual void SetMotionTime(std::string_view stateName, float normalizedTime) = 0;
  virtual void SetAnimatorSpeed(float speed) = 0;
  virtual void ForceReset() {}  // returns to the first state; a figure that walks or runs goes on doing so
  // Returns the figure's animator, for April games that play motions of their own; null if it has none.
  virtual Animator* AfAnimator() const { return nullptr; }

  // Changes the draw order of body and particles together: the body lies just above sortOrder.
  void SetOrderInLayer(int sortOrder, std::string_view layer_name);
  int ActualSortOrder() const { return actualSortOrder; }
  int SortingGroupNum() const { return sortingGroupNum; }
  void SetMaterial(const Asset<Material>& mat);  // the material of the body

  Asset<Object> source;  // the figure's template, which holds its clips

 protected:
  virtual std::string_view RigKind() const = 0;
  virtual void InitRig(Object& figure) = 0;

  bool disableParticle = false;
  int sortingGroupNum = 0;
  std::vector<Ref<class Sorted>> sorted;  // the parts whose draw order SetOrderInLayer changes

 private:
  int actualSortOrder = 0;
};

namespace Z8MiniKyaraFactory {

Z8MiniKyara& Create(Object& miniCharaParent);  // adds the controller to the object that holds a figure

}
