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
  static float ShareOf(const BySide<int>& totals);  // the player's, from 0 to 1

  void Initialize();  // for a new position
  void AddDamage(Side side, int damage);
  const BySide<int>& Totals() const { return totals; }

  // A barrier lies over the part of the other side, whose damage it takes.
  void RaiseBarrier(Side owner);
  int BarrierOf(Side owner) const { return barriers[owner]; }  // the number of the last one
  void SetBarrierRate(Side owner, int barrier, int percent);   // what a hit leaves of it; a newer one is not touched
  void ActionEnd(const BattleLog::ActionLog& action);          // takes away what has ended by itself

  Vec2 BoundaryIn(const Object& parent) const;  // where damage arrives
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void MoveBar();
  Task<> ShowMark(Side owner);
  void HideBarrier(Side owner);
  void Burst(Side owner);  // as a barrier comes and goes

  Ref<Image> bar;  // the player's part
  Ref<Object> boundary;
  std::vector<Ref<Text>> damageTexts;  // these are by side
  std::vector<Ref<CanvasGroup>> barrierMarks;
  std::vector<Ref<Image>> barrierGauges, barrierVeils, flowers;
  std::vector<Ref<Object>> barrierBursts, barrierSparks;

  enum class BarrierState { None, Standing, Broken };  // Broken: it goes with the hit that is on its way to the gauge

  BySide<int> totals, barriers;
  BySide<BarrierState> barrierStates;
};

}  // namespace Forging
