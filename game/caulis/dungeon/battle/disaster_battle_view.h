// CaulisDisasterController: shows a battle of an ordeal room. The battle has been decided and saved: this tells it over
// the map, while the party's figures in the footer fight.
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

// One hit on the disaster, or a miss.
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
  // Ends when the disaster has fallen and the view has closed, or when the party has; then Close closes it.
  Task<> ShowBattle(BattleInfo info, BattleResult result, int rank, std::string beastName,
                    Ref<DungeonPartyCharaController> party);
  void Skip();  // to the end of the fight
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

  // These schedule their cues from the given time on, and return the time at which they end.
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
  std::vector<Ref<CaulisDungeonDisasterDamage>> disasterDamegeList;  // taken in turn
  std::vector<Ref<Object>> caulisDisasterFireParticleList;           // by rank

  Fight fight;
  int hp = 0;  // the disaster's, as it is shown
  size_t damageEffectIndex = 0;
  Ref<CutInStage> stage;
  std::array<Ref<Z8MiniKyara>, 3> forms;  // fighting, victorious, defeated
  Signal over;
};

}  // namespace CaulisEvent
