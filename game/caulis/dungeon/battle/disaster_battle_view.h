// CaulisDisasterController: plays a battle of an ordeal room over the map. The battle has already been decided and
// saved. Meanwhile the party's figures fight in the footer.
#pragma once

#include "caulis/dungeon/rules/disaster_battle.h"
#include "engine/answer.h"
#include "engine/component.h"

class BattleTitle;
class CutInStage;
class DigitRow;
class Image;
class Particles;
class RawImage;
class Text;
class Z8MiniKyara;

namespace CaulisEvent {

class DungeonPartyCharaController;

// The number that appears when a party member hits the disaster, or the word for a miss.
class CaulisDungeonDisasterDamage : public Component {
 public:
  void ShowNum(int power);
  void ShowMiss();
  static void Describe(Description& d);

 private:
  Ref<DigitRow> number;
  Ref<Text> missText;
  Ref<Particles> hit;
};

class CaulisDisasterController : public Component {
 public:
  // After a victory, ends when the view has closed. After a defeat, ends earlier: the caller then closes the view.
  Task<> ShowBattle(BattleInfo info, BattleResult result, int rank, std::string beastName,
                    Ref<DungeonPartyCharaController> party);
  void Skip();  // jumps to the end of the fight
  void Close();
  static void Describe(Description& d);

 private:
  struct Fight {
    BattleInfo info;
    BattleResult result;
    std::string beastName;
    Ref<DungeonPartyCharaController> party;
  };

  Task<> Load();
  Task<> Enter(int rank);
  void ShowForm(int form);

  // These schedule the steps of the fight from the time `at` on. CueOpening returns the time at which the opening ends.
  double CueOpening(double at);
  void CueTurns(double at, double length);
  void CueMembers(double at, double length);
  void At(double seconds, std::function<void()> step);

  void Strike(int damage);
  void ShowHp(int shown, double seconds);
  Task<> ShowEnd();

  Ref<Object> skipButton, entryAnimator, supriseAttackAnimator, firstStrikeAnimator, hpGaugeAnimator, figureParent;
  Ref<Text> nameText, supriseAttackText, firstStrikeText, hpText;
  Ref<Image> hpBar;
  Ref<RawImage> film;
  Ref<BattleTitle> battleResultEffect;
  std::vector<Ref<CaulisDungeonDisasterDamage>> disasterDamegeList;  // reused one after another
  std::vector<Ref<Object>> caulisDisasterFireParticleList;           // by the disaster's rank

  Fight fight;
  int hp = 0;  // the disaster's HP as currently shown
  size_t damageEffectIndex = 0;
  Ref<CutInStage> stage;
  std::array<Ref<Z8MiniKyara>, 3> forms;  // one figure each for fighting, winning and losing
  Signal over;
};

}  // namespace CaulisEvent
