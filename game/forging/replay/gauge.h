// ForgingBattleGauge: the tug of war between both sides' damage in a position, with the barriers that they have raised.
#pragma once

#include "core/geometry.h"
#include "data/forging/battle_log.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;

namespace Forging {

class ForgingBattleGauge : public Component {
 public:
  static float ShareOf(const BySide<int>& totals);  // the player's share of the damage, from 0 to 1

  void Initialize();  // resets the gauge for a new position
  void AddDamage(Side side, int damage);
  const BySide<int>& Totals() const { return totals; }

  // A barrier is drawn over the other side's part of the gauge, since it absorbs that side's damage.
  void RaiseBarrier(Side owner);
  // The number of the last barrier that this side has raised.
  int BarrierOf(Side owner) const { return barriers[owner]; }
  // percent: what a hit leaves of the barrier. Ignored if a newer barrier has replaced it.
  void SetBarrierRate(Side owner, int barrier, int percent);
  void ActionEnd(const BattleLog::ActionLog& action);  // removes the barriers that ended without being broken

  // Where damage flies to: the boundary of both parts, in `parent`'s units.
  Vec2 BoundaryIn(const Object& parent) const;
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void MoveBar();
  Task<> ShowMark(Side owner);
  void HideBarrier(Side owner);
  void Burst(Side owner);  // plays when a barrier appears or disappears

  Ref<Image> bar;  // the player's part
  Ref<Object> boundary;
  std::vector<Ref<Text>> damageTexts;  // all lists are indexed by side
  std::vector<Ref<CanvasGroup>> barrierMarks;
  std::vector<Ref<Image>> barrierGauges, barrierVeils, flowers;
  std::vector<Ref<Object>> barrierBursts, barrierSparks;

  enum class BarrierState { None, Standing, Broken };  // Broken: disappears when the hit reaches the gauge

  BySide<int> totals, barriers;
  BySide<BarrierState> barrierStates;
};

}  // namespace Forging
