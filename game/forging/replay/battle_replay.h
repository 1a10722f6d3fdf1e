// ForgingBattle: plays the current battle's log, position by position. It decides nothing.
#pragma once

#include "data/forging/battle.h"
#include "engine/component.h"
#include "forging/replay/battle_character.h"
#include "forging/replay/debug_log.h"
#include "forging/replay/effects.h"
#include "forging/replay/gauge.h"

class Z8Button;

namespace Forging {

// Compares when the actions of both sides begin: below 0 the player's comes first, at 0 both begin at once. Barriers
// come first, debuffs last.
int ActsEarlier(BattleLog::ActionType self, BattleLog::ActionType rival);

class ForgingBattle : public Component {
 public:
  Task<> Play();  // ends behind a white screen and at normal speed, even if parts were skipped
  void OnPressSpeed();
  void OnPressPositionSkip();
  void OnPressSkip();  // skips to the result

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  using Position = Manager::MissionCharaPosition;
  using Action = BattleLog::ActionLog;

  Task<> Build(Position position);
  Task<> PlayPosition();
  Task<> PlayTurns();
  Task<> PlayAction(Action action);
  void LeavePosition();
  Task<> NameAreas();
  Task<> Introduce();  // explains the battle to newcomers

  // ---- leaders' skills
  int FirstTurnOf(Side side) const;  // the turn in which the leader's skill is first shown; 0: never
  void ReportDropSkills();
  Task<> ActivateLeaderSkills(int turn);
  void ApplyLeaderSkill(Side side);

  // ---- members
  Task<> Act(Side side, Action action);
  Task<> ShowSkill(Side side, int slot, BattleLog::ActionType type);
  void ApplyStatus(Side side, const Action& action);
  void ShowDamage(Side side, const Action& action, bool isSkill);
  Task<> DeliverDamage(Side side, int damage, std::optional<int> barrierRate);

  ForgingBattleCharacter& Member(Side side, int slot) const { return *members.at(size_t(3 * int(side) + slot)); }
  void EachStatus(const std::function<void(ForgingBattleCharacterStatus&)>& call) const;
  Task<> CountTurn(int turn);

  Ref<ForgingBattleBackground> background;
  std::vector<Ref<ForgingBattleCharacter>> members;  // the player's three, then the rival's
  Ref<ForgingBattleGauge> gauge;
  Ref<PositionBanner> banner;
  std::vector<Ref<SkillCutIn>> leaderCutIns;  // indexed by side
  Ref<SkillCutIn> memberCutIn;
  std::vector<Ref<ForgingBattleDamageText>> damageTexts, invalidateDamageTexts;  // indexed by the side that attacks
  std::vector<Ref<Object>> hitPlaces;
  Ref<Object> areaNotation, effects, speed2, speed3;
  Ref<CanvasGroup> battleCanvasGroup, whiteOutTransition;
  Ref<Text> currentTurnText;
  Ref<Z8Button> skipButton, allSkipButton;
  Ref<ForgingBattleDebugLog> debugLog;

  std::shared_ptr<const Battle> battle;
  const BattleLog::PositionLog* position = nullptr;  // the one being played, within the battle's log
  CancelSource positionSkip;
  bool isOver = false;  // the player has skipped to the result
};

}  // namespace Forging
