// CaulisSuperiorDisasterBattle: shows the final battle of a run with the cut-ins of missions: the disaster's entrance,
// the skills of all members who still stand, the leaders' battle and the outcome. Single turns aren't shown.
#pragma once

#include "caulis/dungeon/rules/disaster_battle.h"
#include "engine/answer.h"
#include "mission/battle/battle.h"

class BattleTitle;
class Image;
class SpeedButton;
class Z8MiniKyara;
namespace Mission {
class LeaderBattleShow;
class MissionDisasterStartCutIn;
class MissionMemberSkillCutInView;
}  // namespace Mission

namespace CaulisEvent {

// Converts the battle into a mission's battle. The party's three members fill all nine places of a mission's party.
Mission::Battle MissionOf(const BattleInfo& info, const BattleResult& result);

class CaulisSuperiorDisasterBattle : public Component {
 public:
  // Keeps the loading curtain closed until everything is loaded. Ends when the player has tapped the outcome.
  Task<> Battle(BattleInfo info, BattleResult result, std::string background);
  void OnClickSkipButton();
  void OnClickTouchScreen();
  static void Describe(Description& d);

 private:
  Task<> Setup(Vec2 screen);
  void PlaceFigures();
  void PlayAnimation();
  void PlayEnd(double early);
  void ShowBackground();
  void At(double seconds, std::function<void()> step);
  void ShowButtons(bool isShown);

  Ref<Image> backgroundImage;
  Ref<Object> skillCutinBg, memberSkillCutInParent, touchScreen, skipButton;
  std::vector<Ref<Object>> miniCharaParentList;  // where the members stand at the end, from left to right
  Ref<SpeedButton> speedButton;
  Ref<BattleTitle> title;
  Ref<Mission::MissionDisasterStartCutIn> disasterCutin;
  Ref<Mission::LeaderBattleShow> leaderBattle;

  Mission::Battle battle;
  std::string dungeonBackgroundSprite;
  std::vector<Ref<Z8MiniKyara>> miniCharas;
  std::vector<Ref<Mission::MissionMemberSkillCutInView>> skillCutins;
  Signal left;
};

}  // namespace CaulisEvent
