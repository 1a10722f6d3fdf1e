/*
 * Draws what surrounds the figures of the training screen: the background picture, the auto play
 * curtain and a stage on which a mini character is filmed into a texture. The mini character part
 * keeps loaded figures in a map and the current one in shown. Show hides the previous figure,
 * records the new id and starts Load, which may finish much later and therefore checks shown
 * again. ClearMiniChara empties the map, so the next Show loads afresh.
 */
#include "training/flow/stage_views.h"

#include "engine/draw/camera.h"
#include "engine/widgets/canvas.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"
#include "util/conversions.h"

namespace Ikusei {

using Manager::ResourceManager;

static const KnownComponent<BackgroundView> knownBackground;
static const KnownComponent<AutoIkuseiCurtainView> knownCurtain;
static const KnownComponent<MiniCharaView> knownMiniChara;

void BackgroundView::SetBackgroundImage(std::string_view systemName) {
  if (systemName.empty()) return;
  if (const Asset<Sprite> sprite = ResourceManager::Instance()->GetSpriteDirect(systemName))
    backgroundImage->SetSprite(sprite);
}

void BackgroundView::FillColor(Colour c, double duration) {
  // A tween still running would go on overwriting the colour set below, so it is brought to its
  // end first.
  CompleteTweensOf(*backgroundImage);
  if (duration > 0)
    ColourTo(*backgroundImage, c, duration);
  else
    backgroundImage->SetColour(c);
}

void BackgroundView::SetOrderInLayer(int order) { canvas->SetOrder(order); }

void BackgroundView::Describe(Description& d) {
  d.Members<&BackgroundView::backgroundImage, &BackgroundView::canvas>();
}

void AutoIkuseiCurtainView::SetShown(bool isShown) { object.SetActive(isShown); }

// ---- the mini character

const Asset<RenderTexture>& MiniCharaView::MiniCharaTexture() {
  constexpr int side = 720;
  // The texture is made on the first request and handed out again afterwards, so windows that ask
  // for it share one picture.
  if (!miniCharaCamera->Target()) miniCharaCamera->SetTarget(std::make_shared<RenderTexture>(side, side));
  return miniCharaCamera->Target();
}

void MiniCharaView::Show(MissionCharaId id, MiniKyaraAnimation motion) {
  Hide();
  shown = id;
  stage->SetActive(true);
  StartTask(Load(id, motion));
}

Task<> MiniCharaView::Load(MissionCharaId id, MiniKyaraAnimation motion) {
  if (!miniCharaDic.contains(id)) {
    ResourceManager& resources = *ResourceManager::Instance();
    co_await Manager::WithLoadingScreen(resources.GetObjectAsync(fmt::format("mission_chara_{}", int(id))));
    // While loading, another Show or Hide may have changed shown. After Show(5) and then Show(7),
    // the load of 5 finds 7 here and creates nothing. If two loads of the same id overlap, the
    // second finds the figure in the map and makes no duplicate.
    if (shown != id || miniCharaDic.contains(id)) co_return;
    miniCharaDic[id] = resources.InstantiateMiniKyaraDirect(id, miniCharaParent.Get(), {1, 1, 1}, {}, false);
  }
  if (miniCharaDic[id]) miniCharaDic[id]->object.SetActive(true);
  if (motion != MiniKyaraAnimation::none) Play(id, motion);
}

void MiniCharaView::Hide() {
  for (const auto& [id, figure] : miniCharaDic)
    if (figure) figure->object.SetActive(false);
  shown.reset();
  stage->SetActive(false);
}

void MiniCharaView::ClearMiniChara() {
  Hide();
  // The map is emptied before the figures are destroyed, so it never holds a destroyed one. Hide
  // has already reset shown, which makes a load still under way give up.
  for (const auto& [id, figure] : std::exchange(miniCharaDic, {}))
    if (figure) Destroy(figure->object);
}

void MiniCharaView::Play(MissionCharaId id, MiniKyaraAnimation motion) {
  const auto found = miniCharaDic.find(id);
  if (found != miniCharaDic.end() && found->second) found->second->PlayAnimation(motion);
}

void MiniCharaView::PlayMotion(MissionCharaId id) { Play(id, Util::GetMiniRandomMotion()); }

Task<> MiniCharaView::AnimateKakusei() {
  co_await Seconds(11. / 3);
  // The figure may have been hidden or replaced during the wait of about 3.7 seconds, so shown is
  // read now and not before.
  if (shown) Play(*shown, MiniKyaraAnimation::win);
}

void MiniCharaView::Describe(Description& d) {
  using T = MiniCharaView;
  d.Members<&T::stage, &T::miniCharaParent, &T::miniCharaCamera>();
}

}  // namespace Ikusei
