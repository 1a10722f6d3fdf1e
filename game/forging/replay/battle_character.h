// ForgingBattleCharacter: a fighter's place in a replay, with the mini character that stands there and the marks of its
// status. Each side has three places, which all positions use in turn.
#pragma once

#include "data/forging/battle_log.h"
#include "data/forging/fighter.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Particles;
class Text;
class Z8MiniKyara;
enum class MiniKyaraAnimation : int32_t;

namespace Forging {

// The names of the particle effects with which a form attacks; empty where it has none.
struct AttackEffects {
  std::string charge, move;
  std::string anniversary;  // plays above the fighter, for the skills of forms that have attack effects of their own
  static AttackEffects Of(Manager::MissionCharaId form, bool isSkill);
};

enum class StatusType : int32_t {
  StatusBuff,
  SkillActivateRateBuff,
  SkillEffectBuff,
  StatusDebuff,
  SkillActivateRateDebuff,
  SkillEffectDebuff,
};
constexpr bool IsBuff(StatusType type) { return type < StatusType::StatusDebuff; }
StatusType StatusOf(BattleLog::BuffTarget target, bool isBuff);
std::string IconOf(StatusType type);

class ForgingBattleStatusIcon : public Component {
 public:
  void Show(StatusType type);
  void Blink();
  static void Describe(Description& d);

 private:
  Ref<Image> statusIcon;
};

class ForgingBattleCharacterStatus : public Component {
 public:
  enum class Lasts { Turns, Actions };

  void AddStatus(StatusType type, Lasts lasts, int count);
  void InvalidateStatus();    // shows that the skill had no effect
  void Progress(Lasts unit);  // a turn or an action has passed: removes the marks that end with it
  void DeleteAllStatus();
  static void Describe(Description& d);

 private:
  struct Standing {
    Lasts lasts{};
    int left = 0;
    Ref<ForgingBattleStatusIcon> icon;
  };
  void ShowCaption(std::string text, bool isBuff);
  Task<> Highlight(bool isBuff);
  void EndHighlight();

  Ref<Object> gridTransform;
  Ref<CanvasGroup> highlight;
  Ref<Image> highlightIcon;
  Ref<Text> caption;
  Ref<Object> buffEffect, debuffEffect;
  Ref<Image> buffOverlay, debuffOverlay;  // they pulse over the figure

  std::vector<Standing> standing;
  Work showing;
};

class ForgingBattleCharacter : public Component {
 public:
  Task<> CreateCharacter(Fighter newFighter, Side newSide);
  void FinalizeCharacter();  // leaves the place empty

  bool IsThere() const { return fighter.IsThere(); }
  const Fighter& Who() const { return fighter; }
  ForgingBattleCharacterStatus& Status() const { return *status; }
  bool hasShownSkill = false;  // the cut-in of its skill is shown once in each position

  void Attack(bool isSkill);
  void Play(MiniKyaraAnimation animation);
  void PlaySkillVoice(BattleLog::ActionType action) const;
  static void Describe(Description& d);

 private:
  struct Effects {
    Ref<Particles> charge, move, anniversary;
  };
  Task<> Shoot(Effects effects);
  Effects MakeEffects(bool isSkill);

  Ref<Object> parent, particleParent;
  Ref<ForgingBattleCharacterStatus> status;
  int order = 20;  // the figure's draw order: fighters farther in front have a higher one
  float aim = 0;   // the direction of its shots, in degrees

  Fighter fighter;
  Side side{};
  Ref<Z8MiniKyara> miniChara;
  Effects attack, skillAttack;
};

}  // namespace Forging
