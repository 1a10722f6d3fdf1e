/*
 * Places a mini character under a parent, with its particles off if wanted, and turns an object
 * into one, parked at a far position until Init moves it.
 */
#include "cards/z8_mini_kyara.h"

#include "engine/object.h"
#include "engine/particles/particles.h"

void Z8MiniKyara::Init(Vec3 scale, Object& parent, Vec3 position, bool disableParticle) {
  if (disableParticle)
    for (Particles* particles : object.GetAllInChildren<Particles>()) particles->SetOn(false);
  object.SetParent(parent);
  // Scale and position are relative to the parent, so they follow SetParent.
  object.SetLocalScale(scale);
  object.SetLocalPosition(position);
}

Z8MiniKyara& Z8MiniKyaraFactory::Create(Object& miniCharaParent) {
  constexpr Vec3 out_of_screen_pos{100, 100, 1};
  miniCharaParent.SetLocalPosition(out_of_screen_pos);
  return miniCharaParent.Add<Z8MiniKyara>();
}
