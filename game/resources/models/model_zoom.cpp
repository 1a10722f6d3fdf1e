#include "resources/models/model_zoom.h"

#include "engine/draw/renderer.h"
#include "engine/figures/figure_picture.h"
#include "engine/world.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_position.h"
#include "util/platform/screen.h"

namespace Layered2dPositionController {

static bool IsAmong(CharaId chara, std::initializer_list<int> ids) { return std::ranges::count(ids, int(chara)) > 0; }

void ZoomModel(CharaModelControllerZ8& model, Object& tapAreas, CharaId chara, bool isAdult, float zoom,
               const Framing& framing) {
  constexpr float maxLayered2DSize = 2.2f;
  const float scale = std::lerp(framing.scale, maxLayered2DSize, zoom);
  const Vec2 whole{GetKyaraXPos(chara, isAdult),
                   GetKyaraYPos(chara, isAdult, framing.layout) - framing.lowering - framing.headroom};
  const Vec2 near{GetKyaraXPos_Resize(chara, isAdult), GetKyaraYPos_Resize(chara, isAdult)};
  model.SetScale(scale, Time::Delta());
  model.Move(Mix(whole, near, zoom) + Vec2{framing.x, 0}, Time::Delta());

  const float base =
      framing.tapAreasY.value_or((Util::IsIphoneX() ? 63 : 0) + (isAdult && IsAmong(chara, {5, 6}) ? 179.2f : 0));
  tapAreas.SetLocalPosition({0, std::lerp(base - framing.headroom, GetKyaraTapAreaYPos(chara, isAdult), zoom), 0});
  tapAreas.SetLocalScale({scale, scale, 1});
}

// Returns whether all pictures of the model are unpacked, which other threads do. Before that it would appear piece by
// piece.
static bool HasPictures(const CharaModelControllerZ8& model) {
  Renderer& renderer = *World::Current().renderer;
  Camera* const camera = renderer.isLive ? model.object.GetInChildren<FigurePicture>()->RunningCamera() : nullptr;
  return !camera || renderer.HasPicturesFor(*camera);
}

Task<float> HeadroomBelow(float line, Ref<CharaModelControllerZ8> model) {
  constexpr float distance = 26;    // enough for a nod or a leap of joy
  co_await Seconds(Time::Delta());  // ZoomModel takes as long, and that may be several frames after a slow one
  for (int frames = 0; frames < 2; ++frames) co_await NextFrame();
  while (model && !HasPictures(*model)) co_await NextFrame();
  co_return model ? std::max(0.f, model->Top() + distance - line) : 0;
}

static float ScreenTop() { return Util::IfTall(780, 640); }

Task<float> HeadroomOnScreen(Ref<CharaModelControllerZ8> model) { return HeadroomBelow(ScreenTop(), model); }

Task<> LowerHat(Ref<CharaModelControllerZ8> model, float from, float line) {
  if (model) model->SetPos({0, from});
  const float headroom = co_await HeadroomBelow(line, model);
  if (model) model->SetPos({0, from - headroom});
}

Task<> ShowWholeHat(Ref<CharaModelControllerZ8> model) { return LowerHat(model, 0, ScreenTop()); }

// Enlarges the head's touch area, which ends at the face in the table: players who stroke a head also reach for the
// hair and the hat. But there must stay room beside it, because taps there bring hidden controls back.
static void AddHairAndHat(Object& head) {
  constexpr float beside = 15, above = 150;
  head.SetSizeDelta(head.SizeDelta() + Vec2{2 * beside, above});
  head.SetAnchoredPosition(head.AnchoredPosition() + Vec2{0, above / 2});
}

void PlaceTapAreas(Object& head, std::span<const Ref<Object>> hands, std::span<const Ref<Object>> body, CharaId chara,
                   bool isAdult) {
  hands[2]->SetActive(IsAmong(chara, {4, 10, 19}));
  body[1]->SetActive(IsAmong(chara, {5, 6, 10, 19}));
  SetHeadTapSizePos(head, chara, isAdult);
  AddHairAndHat(head);
  SetHandTapSizePos(hands, chara, isAdult);
  SetBodyTapSizePos(body, chara, isAdult);
}

}  // namespace Layered2dPositionController
