// DisasterBattleView: shows a battle that has been decided, as a short plain exchange. Callers know only ShowBattle.
#pragma once

#include "caulis/battle/disaster_battle.h"
#include "engine/answer.h"
#include "engine/component.h"

class Image;
class Text;

namespace CaulisEvent {

class DisasterBattleView : public Component {
 public:
  struct Party {  // what the members do meanwhile
    std::function<void(int member)> strike, dodge;
    std::function<void(int member, int lost)> suffer;
  };
  // Ends when the disaster or the party is defeated; a touch shows the end at once.
  Task<> ShowBattle(BattleInfo info, BattleResult result, std::string beastName, Party party);
  void Skip() { skipped = true; }
  static void Describe(Description& d);

 private:
  Task<> Opening(const BattleResult* result, std::string beastName, const Party* party);
  Task<> Exchange(const BattleInfo* info, const BattleResult* result, const Party* party);
  Task<> Pause(double seconds);
  void Hit(int damage);
  void ShowHp();

  Ref<Text> nameText, hpText, damageText, noticeText;
  Ref<Image> hpBar;
  Ref<Object> disasterParent;
  int hp = 0, maxHp = 1;
  bool skipped = false;
};

}  // namespace CaulisEvent
