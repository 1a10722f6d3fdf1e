// CaulisSuperiorDisasterBattle: the last battle of a run, told by the cut-ins of missions: the disaster's entrance, the
// skills of all who stand, the leaders' battle, and how it ends. No single turn is shown.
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

// The same battle as missions know them. The party's three stand for all nine places.
Mission::Battle MissionOf(const BattleInfo& info, const BattleResult& result);

class CaulisSuperiorDisasterBattle : public Component {
 public:
  // The loading curtain covers the screen until all is ready. It ends when the player has tapped the outcome away.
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
  std::vector<Ref<Object>> miniCharaParentList;  // where the party stands at the end: from the left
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
