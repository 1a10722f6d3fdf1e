/*
 * Shows one mini character and keeps its pose and size in step with the current view type. Init
 * clears away the earlier figure and waits for ResourceLoad, which creates the new one and then
 * sets its pose through SetViewType. OnUpdate scales the component's object while a game is being
 * played.
 */
#include "minigames/af2024/af2024_character_view.h"

#include "engine/description.h"
#include "engine/motion/animator.h"
#include "engine/time.h"
#include "figures/mini/z8_mini_kyara.h"
#include "minigames/common/chara_picker.h"
#include "resources/resource_manager.h"

namespace Af2024 {

static const KnownComponent<Af2024CharacterView> knownAf2024CharacterView;

Task<> Af2024CharacterView::Init(Manager::CharaId charaId, CharacterViewType type) {
  loading.Stop();
  Delete();
  viewType = type;
  const Work mine = loading = StartTask(ResourceLoad(charaId));
  co_await mine.End();
}

Task<> Af2024CharacterView::ResourceLoad(Manager::CharaId charaId) {
  const Vec3 scale{figureScale, figureScale, 1};
  const Ref<Z8MiniKyara> made = co_await Manager::ResourceManager::Instance()->InstantiateMiniCharaAsync(
      AprilFigureName("af2024_chara_", charaId), object, scale, {}, false);
  miniKyaraObject = made;
  // Uses the field, not the type given to Init, because SetViewType may have stored a newer one
  // while the figure was loading.
  SetViewType(viewType);
}

void Af2024CharacterView::SetViewType(CharacterViewType type) {
  constexpr std::string_view poses[] = {"2024AF_normal", "2024AF_win", "2024AF_normal", "2024AF_normal",
                                        "2024AF_think",  "2024AF_win", "2024AF_lose"};
  viewType = type;
  if (miniKyaraObject) miniKyaraObject->AfAnimator()->CrossFade(poses[int(type)], 0.15);
}

void Af2024CharacterView::Delete() {
  if (miniKyaraObject) Destroy(miniKyaraObject->object);
  miniKyaraObject = {};
}

void Af2024CharacterView::OnUpdate() {
  constexpr double speed = 1.5, most = 0.02;
  const bool breathes = viewType >= CharacterViewType::Play_Normal;
  const double share = std::fmod(Time::Now(), speed) / speed;
  // At the start of a cycle share is 0 and the scale is 1.02; after 0.75 seconds it is 1, and then
  // it rises again.
  const float scale = breathes ? float(1 + std::abs(2 * share - 1) * most) : 1;
  object.SetLocalScale({scale, scale, 1});
}

void Af2024CharacterView::Describe(Description& d) { d.Members<&Af2024CharacterView::figureScale>(); }

}  // namespace Af2024
