/*
 * Supplies faces and materials for the views of a run, and plays two timed animations that modes
 * share. Both animations set up size, position and visibility anew, then hide their object at the
 * end, so they can be played again.
 */
#include "training/views/ikusei_view_util.h"

#include "core/contains.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/assets.h"
#include "engine/draw/material.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/usable.h"
#include "framework/pictures.h"
#include "util/platform/screen.h"

namespace Ikusei::IkuseiUtil {

static const BuiltInPictures pictures("run_flow");

Asset<Sprite> GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult) {
  constexpr CharaId twins[] = {CharaId(5), CharaId(6)};
  // Only the two listed characters have adult faces; for the others a row in chara_info_table
  // decides.
  if (isAdult ? !Contains(twins, charaId) : !Manager::Store().chara_info_table->AllRows().contains(charaId))
    return nullptr;
  return FindAsset<Sprite>(
      fmt::format("run_face_{}{}{}", isAdult ? "adult_" : "", hasCold ? "cold_" : "", int(charaId)));
}

Asset<Material> GetGrayscaleMaterial() { return std::make_shared<Material>("greyscale"); }

Asset<Material> GetFillOnGrayscaleTextureMaterial(Colour color, float strength) {
  const auto material = std::make_shared<Material>("fill");
  material->Set("_FillColor", color);
  material->Set("_Strength", strength);
  return material;
}

void SetEnabledGrayscaleButton(Z8Button& button, bool isEnabled) { SetUsable(button, isEnabled); }

Task<> AnimateSpecialCommandCutIn(Ref<Object> mask, Ref<Object> baseImage, Callback<> seAction) {
  constexpr float specialCommandCutInSlideWidth = 740;
  constexpr double slideTime = 16 / 60., closeDelay = 140 / 60.;
  const Vec2 size = baseImage->Size();
  // Restores the height, which the closing animation of an earlier run has shrunk to 0.
  mask->SetSize(size);
  mask->SetLocalPosition({specialCommandCutInSlideWidth, mask->LocalPosition().y, 0});
  mask->SetActive(true);
  // Not awaited, so the sound starts together with the slide and closeDelay counts from here: the
  // band begins to close after about 2.33 s and is gone after 2.6 s.
  MoveXTo(*mask, 0, slideTime);
  if (seAction) seAction();
  co_await ResizeTo(*mask, {size.x, 0}, slideTime).SetDelay(closeDelay);
  mask->SetActive(false);
}

Task<> AnimateCutInPlate(Ref<CanvasGroup> cutInPlate, Vec3 originalPos) {
  const float plateMoveHeight = Util::IsIphoneX() ? 520 : 380;
  Object& plate = cutInPlate->object;
  plate.SetActive(true);
  cutInPlate->SetAlpha(1);
  plate.SetLocalPosition(originalPos + Vec3{0, plateMoveHeight, 0});
  co_await Seconds(1);
  // Not awaited either: the three seconds include the 0.3 s drop, so the fade starts four seconds
  // after the call.
  MoveYTo(cutInPlate->object, originalPos.y, 0.3);
  co_await Seconds(3);
  co_await FadeTo(*cutInPlate, 0, 0.3);
  cutInPlate->object.SetActive(false);
}

}  // namespace Ikusei::IkuseiUtil
