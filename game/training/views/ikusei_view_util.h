// IkuseiUtil: small effects and animations that the views of a run and of its modes share.
#pragma once

#include "data/training/run_values.h"
#include "engine/asset.h"
#include "engine/component.h"

class CanvasGroup;
class Material;
class Sprite;
class Z8Button;

namespace Ikusei::IkuseiUtil {

Asset<Sprite> GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult);  // built in; none if there is no such face

// Each call creates a new material.
Asset<Material> GetGrayscaleMaterial();
Asset<Material> GetFillOnGrayscaleTextureMaterial(Colour color, float strength);

void SetEnabledGrayscaleButton(Z8Button& button, bool isEnabled);  // a disabled button is grey

// Shows a mode's band: it slides in from the right, and closes after a while. `mask` clips `baseImage`.
Task<> AnimateSpecialCommandCutIn(Ref<Object> mask, Ref<Object> baseImage, Callback<> seAction = {});
// Shows a mode's plate: it drops into its place after a second, and fades three seconds later.
Task<> AnimateCutInPlate(Ref<CanvasGroup> cutInPlate, Vec3 originalPos);

}  // namespace Ikusei::IkuseiUtil
