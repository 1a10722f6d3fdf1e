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

// Barriers come first and debuffs last; 0: both sides act at once.
int ActsEarlier(BattleLog::ActionType self, BattleLog::ActionType rival);  // below 0: the player's side

class ForgingBattle : public Component {
 public:
  Task<> Play();  // ends behind a white screen, at normal speed, whatever has been skipped
  void OnPressSpeed();
  void OnPressPositionSkip();
  void OnPressSkip();  // to the result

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
  Task<> Introduce();  // newcomers to what they are about to see

  // ---- leaders' skills
  int FirstTurnOf(Side side) const;  // 0: it shows nothing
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
  std::vector<Ref<SkillCutIn>> leaderCutIns;  // by side
  Ref<SkillCutIn> memberCutIn;
  std::vector<Ref<ForgingBattleDamageText>> damageTexts, invalidateDamageTexts;  // of the side that attacks
  std::vector<Ref<Object>> hitPlaces;
  Ref<Object> areaNotation, effects, speed2, speed3;
  Ref<CanvasGroup> battleCanvasGroup, whiteOutTransition;
  Ref<Text> currentTurnText;
  Ref<Z8Button> skipButton, allSkipButton;
  Ref<ForgingBattleDebugLog> debugLog;

  std::shared_ptr<const Battle> battle;
  const BattleLog::PositionLog* position = nullptr;  // the one that is played, in the battle's log
  CancelSource positionSkip;
  bool isOver = false;  // the player has seen enough
};

}  // namespace Forging
