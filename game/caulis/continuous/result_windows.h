// What a battle in a row has brought: its sheet, and the notices of achievements. They read the battle's record in the
// store. Crossed steps of the event's points are announced by ShowEventPointRewards.
#pragma once

#include "data/caulis/caulis_battle_info.h"
#include "engine/answer.h"
#include "engine/component.h"

class Image;
class Text;

namespace CaulisEvent {

class CaulisResultWindow : public Component {
 public:
  Task<> Show(Manager::CaulisBattleInfo info);  // until the player taps it; after a victory it is gone then
  void OnClickTapScreenButton() { tapped.Give(); }
  static void Describe(Description& d);

 private:
  void ShowPoints(const Manager::CaulisBattleInfo::DungeonBattleStartInfo& battle);
  void ShowParty(const Manager::CaulisBattleInfo::DungeonBattleStartInfo& battle);
  Task<> ShowDrops(std::vector<Manager::CaulisBattleInfo::DungeonBattleStartInfo::DropItem> drops);

  Ref<Text> title, acquiredEventPoint, eventPointBonus, totalEventPoint, damage, spAttackBonusNum, buff, debuff,
      partyHp, disasterHp;
  Ref<Image> partyHpBar, disasterHpBar, iconImage;
  Ref<Object> itemParent, spAttackBonus;
  std::vector<Ref<Text>> charaScores, charaSpAttackNums;  // by member
  Signal tapped;
};

// One notice after another for the achievements that a choice of rooms or a battle has newly reached; then they count
// as announced. Voices that they open have notices of their own.
enum class RewardView : int32_t { roomSelect, battleStart };
Task<> InitDungeonRewardWindow(Ref<Object> parent, RewardView view);

}  // namespace CaulisEvent
