// The party in the footer of a run: its figures show what has become of the members; the run knows it.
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
  // isGrey: another member's event bonus is the one that counts.
  void Init(const RunMember& member, int remainHp, bool isTokkou, bool isGrey);
  void SetRemainHp(int remainHp);
  bool IsDead() const { return remainHp < 1; }
  void ShowDamage(int lost);
  void ShowHeal(int gained);
  void Kaihi();                                       // it dodges
  void PlayCaulisDisasterDamageChara();               // a disaster has hit it
  Task<> PlayCharaFirstAttack(int characteristicId);  // it strikes first, thanks to that trait
  void SetAttackSkillPower(int percent);
  void PlayMotion(MiniKyaraAnimation animation);
  void OpenDetails();
  static void Describe(Description& d);

 private:
  void Float(Text& text, const std::string& words);
  void FillBars(float share);
  void DrainBars(float share);
  void StandUp();

  static constexpr float RowHpRate = 0.1f;  // from here on the HP count as low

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
  void ShowParty();  // as the run has it
  void ShowSkills();
  void UpgradeSkill(Manager::CaulisSkillType type);  // it has just risen
  void ShowBlessing();
  Task<> UpSympathy(int exp);
  DungeonPartyChara& Member(int member) const { return *dungeonCharaList.at(size_t(member)); }
  bool CheckPlayVoiceRowHpChara() const;  // the weakest says so; false when nobody is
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
