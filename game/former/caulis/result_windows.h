// The result of one of the battles in a row (see dungeons.h), and the notices of achievements. Both read the battle's
// record in the store. ShowEventPointRewards (popup/windows/event_point_rewards.h) announces the
// rewards for event points.
#pragma once

#include "data/caulis/caulis_battle_info.h"
#include "engine/answer.h"
#include "engine/component.h"

class Image;
class Text;

namespace CaulisEvent {

class CaulisResultWindow : public Component {
 public:
  // Ends when the player taps; after a victory, the window has then closed.
  Task<> Show(Manager::CaulisBattleInfo info);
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
  std::vector<Ref<Text>> charaScores, charaSpAttackNums;  // in the order of the party's members
  Signal tapped;
};

// Shows one notice after another for the achievements that the player has newly reached by choosing a room or by a
// battle. Marks them as announced. Voices that an achievement unlocks are announced elsewhere.
enum class RewardView : int32_t { roomSelect, battleStart };
Task<> InitDungeonRewardWindow(Ref<Object> parent, RewardView view);

}  // namespace CaulisEvent
