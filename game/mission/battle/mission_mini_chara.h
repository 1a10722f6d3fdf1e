// MissionMiniChara: a member of the player's camp on the field: its figure, the effects around it, and a bubble that a
// tap opens. It trades blows with the fighter who faces it, or with the disaster.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "mission/battle/playback.h"

class DigitRow;
class Particles;
class Text;
class Z8MiniKyara;
enum class MiniKyaraAnimation : int32_t;

namespace Mission {

// An attack's effect, which flies across the field.
struct Shot {
  void Prepare(Particles* source, Object& parent, int order, Vec2 from, bool isMirrored);
  void Return();  // ends its flight at once
  void FlyTo(Vec2 target, double seconds, bool hidesAtEnd);

  Ref<Particles> effect;
  Vec2 start;
  Tween flight;
};

class MissionMiniCharaSerif : public Component {
 public:
  void Animate(CharaId speaker);  // shows a random line of the speaker
  void Complete() { sequence.Complete(); }
  static void Describe(Description& d);

 private:
  Ref<Object> serifBox;
  Ref<class CanvasGroup> group;
  Ref<Text> serifText;
  Tween sequence;
};

class MissionMiniChara : public Component {
 public:
  void Initialize(const Playback& playback, int place, Vec2 position, int sortOrder);
  // toThirdwidth: the distance to the third member of the same position; attacks hit beyond that member.
  void InitAttackParticle(float toThirdwidth);

  void MoveInBaseCamp();
  void MoveOutBaseCamp();
  void MoveInBattlefield(Vec2 from, Vec2 to);
  void ActionLeaderSkill();
  void ActionBattle(BattleActionType action);
  void Finish(bool isWin);  // cheers, or hangs its head

  void PlaySkillBuffParticle(BuffType type);
  void PlaySkillBeforehandParticle();
  void StopEffects();  // stops the lasting effects: the aura, and the charging of an attack
  void SetEnableSerif(bool isEnabled);
  void SetFigureShown(bool isShown);
  void SetRandomIdle();  // starts the idle motion at a random time, so that the members don't breathe in step
  void OnClickSerifButton();
  void SkipToResult(Vec2 position);

  static void Describe(Description& d);

 private:
  const MissionCharacterInfo& Own() const { return playback->battle.own[place]; }
  const MissionCharacterInfo& Rival() const { return playback->battle.rival[place]; }
  void Play(MiniKyaraAnimation animation);
  void Run(bool isRunning);
  void PlaceSmoke(Vec2 position);
  void Hit(std::string_view sound, bool isCredited);  // isCredited: the rival's part of the gauge grows
  void Attack();
  void Defence();
  void Offset();
  void DefenceAtDisaster();
  void OffsetAtDisaster();
  void Shoot(double begins, double flies, Vec2 target, double seconds);

  Ref<Object> modelParent, particleParent, serifCanvas;
  Ref<DigitRow> attackPowerNum;
  std::vector<Ref<Particles>> buffParticle;  // for better parameters, skills, items, scores and shields
  Ref<Particles> buffAura, smoke;
  std::vector<Ref<MissionMiniCharaSerif>> serifArray;

  const Playback* playback = nullptr;
  int place = 0, sortOrder = 0;
  float toThirdwidth = 0;
  Ref<Z8MiniKyara> miniChara;
  Shot ownShot, rivalShot;
  Ref<Particles> attackChargeParticle, disasterAttackParticle, skillBeforehandParticle, smokeParticle, auraParticle;
  std::map<BuffType, Ref<Particles>> skillBuffParticleDic;
};

}  // namespace Mission
