/*
 * Chooses the controller that fits a figure's template and holds what both kinds share: placing,
 * draw order and material. Create comes first, then Init, which leaves the rig's setup to the
 * subclass.
 */
#include "figures/mini/z8_mini_kyara.h"

#include "engine/motion/clip_player.h"
#include "engine/particles/particles.h"
#include "figures/mini/mini_kyara_rigs.h"
#include "util/debug.h"

void Z8MiniKyara::Init(Vec3 scale, Object& parent, Vec3 position, bool disablesParticles) {
  try {
    disableParticle = disablesParticles;
    // Without a child, at() throws; the error is logged and passed on to the caller.
    Object& figure = *object.Children().at(0);
    if (disableParticle)
      for (Particles* particles : figure.GetAllInChildren<Particles>()) particles->SetOn(false);
    InitRig(figure);
    object.SetParent(parent);
    object.SetLocalScale(scale);
    object.SetLocalPosition(position);
  } catch (const std::exception& error) {
    Debug::LogErrorFormat("{}コントローラー初期化失敗: {}", RigKind(), error.what());
    throw;
  }
}

void Z8MiniKyara::SetOrderInLayer(int sortOrder, std::string_view layer_name) {
  const DrawLayer layer = LayerNamed(layer_name);
  // Moving all parts by the same difference keeps their order among themselves: going from 0 to
  // 100 turns 3 into 103, and going on to 40 turns it into 43.
  const int shift = sortOrder - std::exchange(actualSortOrder, sortOrder);
  for (const Ref<Sorted>& one : sorted)
    if (one) one->SetDrawKey({layer, one->Order() + shift});
}

void Z8MiniKyara::SetMaterial(const Asset<Material>& mat) {
  for (Visual* visual : object.GetAllInChildren<Visual>())
    if (!dynamic_cast<Particles*>(visual)) visual->SetMaterial(mat);
}

Z8MiniKyara& Z8MiniKyaraFactory::Create(Object& miniCharaParent) {
  constexpr Vec3 out_of_screen_pos{100, 100, 1};
  // Keeps the figure out of view until Init places it.
  miniCharaParent.SetLocalPosition(out_of_screen_pos);
  const auto figures = miniCharaParent.Children();
  if (!figures.empty() && figures[0]->Get<ClipPlayer>()) return miniCharaParent.Add<MiniKyaraSkeletonController>();
  return miniCharaParent.Add<MiniKyaraAnimatorController>();
}
