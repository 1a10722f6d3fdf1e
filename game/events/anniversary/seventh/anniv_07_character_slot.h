// Anniv07CharacterSlot: one character on the stage of the seventh anniversary's show, with everything that moves them.
#pragma once

#include "engine/component.h"
#include "events/anniversary/seventh/anniv_07_days.h"

class Z8MiniKyara;

namespace Anniv07LoginBonus {

class Anniv07CharacterSlot : public Component {
 public:
  using OnProgress = std::function<void(float)>;  // receives the elapsed share of the movement's time

  // slotIndex: the index of `data` in Anniv07CountryData::Slots. Until the final picture, higher ones are drawn in
  // front.
  void Initialize(int slotIndex, const Anniv07Slot& data);
  void CreateMiniKyara();  // creates the hidden figure, unless it exists
  void WarpTo(Anniv07SlotPosition position);
  void SetVisible(bool isVisible);
  void PlayMiniKyaraMotion(MiniKyaraAnimation motion);
  void PlayEffect(Anniv07EffectType effectType);

  Task<> MoveToAsync(Anniv07SlotPosition targetPosition, float durationSeconds, float endScaleRate,
                     OnProgress onProgress);
  // isStopAtScreenOut: ends early when the character has left the screen.
  Task<> PlayMotionAsync(Anniv07Motion motion, OnProgress onProgress, bool isStopAtScreenOut);

  static void Describe(Description& d);

 private:
  Vec2 GetPosition(Anniv07SlotPosition position) const;
  void SetSortingIndex(int index);
  bool IsScreenOut() const;

  Ref<Object> miniKyaraRoot, effectRoot;
  Ref<Z8MiniKyara> miniKyara;
  int slotIndex = 0;
  Anniv07Slot data;
};

}  // namespace Anniv07LoginBonus
