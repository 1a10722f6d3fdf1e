/*
 * Films a mini character with its own camera into a texture and shows that texture as a picture
 * under a given parent. Creation sets up camera, texture and picture first, and a task then loads
 * the figure, so for a while there is a picture without a figure. Scaling and darkening act on the
 * picture and leave the figure as it is.
 */
#include "figures/mini/raw_image_viewer.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/draw/raw_image.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"
#include "util/object_log.h"

static const KnownComponent<MiniCharaRawImageViewer> knownMiniCharaRawImageViewer;

void MiniCharaRawImageViewer::Describe(Description& d) {
  using T = MiniCharaRawImageViewer;
  d.Members<&T::miniCharaCamera, &T::miniCharaParent, &T::rawImageTemplate, &T::renderTextureWidth,
            &T::renderTextureHeight, &T::miniCharaCameraPos, &T::miniCharaScale>();
}

void MiniCharaRawImageViewer::InstantiateMiniChara(Manager::MissionCharaId tagetCharaId, Object& RawImageParent,
                                                   int canvasSortingOrder) {
  // The texture has to be set before the picture asks the camera for its target below.
  miniCharaCamera->SetTarget(std::make_shared<RenderTexture>(renderTextureWidth, renderTextureHeight));
  miniCharaCamera->SetOn(true);
  rawImageInstance = Instantiate(*rawImageTemplate, &RawImageParent);
  rawImageInstance->object.SetActive(true);
  rawImageInstance->SetTexture(miniCharaCamera->Target());
  rawImageInstance->SetOrder(canvasSortingOrder);
  // The call doesn't wait for the load, so miniChara may still be null when it returns.
  StartTask(LoadFigure(tagetCharaId));
}

Task<> MiniCharaRawImageViewer::LoadFigure(Manager::MissionCharaId id) {
  miniChara = co_await Manager::ResourceManager::Instance()->InstantiateMiniCharaAsync(
      id, miniCharaParent, miniCharaScale, miniCharaCameraPos, false);
}

void MiniCharaRawImageViewer::DestoryMiniChara() {
  if (!miniChara) return;
  Destroy(std::exchange(miniChara, nullptr)->object);
  Destroy(std::exchange(rawImageInstance, nullptr)->object);
  miniCharaCamera->SetOn(false);
  miniCharaCamera->SetTarget(nullptr);
}

// SetScale and Grayout ask here first, so without a picture they log an error and change nothing.
Object* MiniCharaRawImageViewer::RowImageTransform() const {
  if (!rawImageInstance) Debug::LogError("先にミニキャラを生成してください", &object);
  return rawImageInstance ? &rawImageInstance->object : nullptr;
}

void MiniCharaRawImageViewer::SetScale(float scale) {
  if (Object* picture = RowImageTransform()) picture->SetLocalScale(scale);
}

void MiniCharaRawImageViewer::Grayout(bool isActivate) {
  // Leaves 103 of 255, about 0.4, in each channel.
  constexpr float light = 1 - 152.f / 255;
  if (RowImageTransform()) rawImageInstance->SetColour(isActivate ? Colour{light, light, light} : Colour{});
}
