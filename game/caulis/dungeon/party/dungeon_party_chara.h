// The party in the footer of a run: its figures show what happens to the members. DungeonRun decides that.
#pragma once

#include "caulis/dungeon/rules/dungeon_run.h"
#include "engine/motion/tween.h"

class Image;
class MiniCharaRawImageViewer;
class Particles;
class Text;

namespace CaulisEvent {

class DungeonPartyChara : public Component {
 public:
  // isTokkou: the member has the event bonus that counts. isGrey: it has a bonus, but another member's counts.
  void Init(const RunMember& member, int remainHp, bool isTokkou, bool isGrey);
  void SetRemainHp(int remainHp);
  bool IsDead() const { return remainHp < 1; }
  void ShowDamage(int lost);
  void ShowHeal(int gained);
  void Kaihi();                                       // shows that the member dodges
  void PlayCaulisDisasterDamageChara();               // shows that a disaster hits the member
  Task<> PlayCharaFirstAttack(int characteristicId);  // shows that the member strikes first, thanks to this trait
  void SetAttackSkillPower(int percent);              // shows the member's power, raised by so many per cent
  void PlayMotion(MiniKyaraAnimation animation);
  void OpenDetails();
  static void Describe(Description& d);

 private:
  void Float(Text& text, const std::string& words);
  void FillBars(float share);
  void DrainBars(float share);
  void StandUp();

  static constexpr float RowHpRate = 0.1f;  // the share of the HP below which the bar changes its colour

  Ref<Text> hpText, powerText, plusText, minusText;
  Ref<Image> hpBar, rowHpBar, damageHpBar, recoveryHpBar;
  Ref<Object> deadIcon, tokkouIcon, grayTokkouIcon, rawImageParent;
  Ref<Image> CharacteristicImage;
  Ref<Particles> caulisDisasterDamageChara, caulisEffectPreemptiveChara, recovery_effect;
  Ref<MiniCharaRawImageViewer> miniCharaRawImageViewer;
  RunMember member;
  int remainHp = 0;
};

class DungeonPartyCharaController : public Component {
 public:
  void Init(const DungeonRun& run);
  void ShowParty();  // shows the party's state in the run
  void ShowSkills();
  void UpgradeSkill(Manager::CaulisSkillType type);  // shows that this skill has just improved
  void ShowBlessing();
  Task<> UpSympathy(int exp);
  DungeonPartyChara& Member(int member) const { return *dungeonCharaList.at(size_t(member)); }
  bool CheckPlayVoiceRowHpChara() const;  // lets the weakest member speak; returns false if nobody's HP are low
  static void Describe(Description& d);

 private:
  std::vector<Ref<DungeonPartyChara>> dungeonCharaList;
  std::vector<Ref<Text>> skillCutinVlueTexts;
  std::vector<Ref<Image>> skillIconImages;
  Ref<Image> beastIcon, beastBlessingIcon;
  Ref<Text> sympathyUpText;
  Ref<Object> miniBeast;
  const DungeonRun* run = nullptr;
};

}  // namespace CaulisEvent
