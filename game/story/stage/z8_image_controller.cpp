/*
 * Carries out the image commands of a story script. PlayCommand picks the Play overload for the
 * command's type. Show creates a StoryImage and enters it in dict under its system name, and the
 * commands that change or close a picture look it up by that name. Pictures appear and vanish
 * either by a wipe, which animates a value of a material, or by a plain fade of their
 * transparency. ReportDuplicate is shared with the controller of the character models.
 */
#include "story/stage/z8_image_controller.h"

#include "engine/assets.h"
#include "engine/draw/material.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "framework/pictures.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "story/script/catalogue.h"
#include "util/colours.h"
#include "util/debug.h"

namespace story {

static const KnownComponent<Z8ImageController> knownZ8ImageController;
static const BuiltInPictures pictures("story");

constexpr std::string_view wipeProgress = "_AlphaValue";

// The default for controllers without waiting commands of their own: it ignores the command and
// takes one frame.
Task<> StorySingleController::PlayWaitCommand(Command) { co_await NextFrame(); }

// Logs in any case, but shows the message on the screen only if displaySeconds is above 0.
void ReportDuplicate(std::string_view what, std::string_view name, float displaySeconds) {
  Debug::LogError(what);
  if (displaySeconds > 0)
    Manager::ErrorManager::Instance()->DisplayLog(fmt::format("{}{}", what, name), displaySeconds);
}

bool StoryImage::ShowSprite(std::string_view filename) {
  img->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(filename));
  const bool isThere = bool(img->GetSprite());
  img->SetOn(isThere);  // without a sprite, the image would be a white square
  if (isThere) img->SetNativeSize();
  return isThere;
}

// Destroys the whole object, not just this component, once the tween has completed.
void StoryImage::DestroyAfter(const Tween& tween) {
  tween.OnComplete([this] { Destroy(object); });
}

void StoryImage::Describe(Description& d) { d.Members<&StoryImage::img, &StoryImage::canvas>(); }

// The six types share three masks, and the two types of a pair differ only in INVERT_MASK: "右"
// takes wipe_horizontal with 1, "左" the same mask with 0. Each call makes its own material,
// because Close sets the progress directly on it.
Asset<Material> GetMaterialByFadeType(std::string_view fade_type) {
  constexpr struct Wipe {
    std::string_view type, mask;
    float inverts;
  } wipes[] = {{"左", "wipe_horizontal", 0}, {"右", "wipe_horizontal", 1}, {"中心", "wipe_centre", 0},
               {"外", "wipe_centre", 1},     {"中心縦", "wipe_middle", 0}, {"外縦", "wipe_middle", 1}};
  const auto wipe = std::ranges::find(wipes, fade_type, &Wipe::type);
  if (wipe == std::end(wipes)) return nullptr;
  const auto material = std::make_shared<Material>("wipe");
  material->Set("_MaskTex", FindAsset<Texture>(wipe->mask));
  material->Set("INVERT_MASK", wipe->inverts);
  return material;
}

// A "_bg" picture on layer 10 gets 9, so it lies behind other pictures of layer 10. From layer
// 30000 on, the number stays as it is.
int LayerOfImage(std::string_view name, int layer) {
  constexpr std::string_view bgName = "_bg";
  constexpr int bgLayerForBlockEffectNum = 30000;
  return name.contains(bgName) && layer < bgLayerForBlockEffectNum ? layer - 1 : layer;
}

// A new command needs both its type in this list and a Play overload.
void Z8ImageController::PlayCommand(const Command& command) {
  using C = Commands;
  Dispatch<C::Show, C::Move, C::Shadow, C::Scale, C::Change, C::Layer, C::Close, C::StillOn, C::StillOff>(
      command, [this](const auto& one) { Play(one); });
}

void Z8ImageController::Play(const Commands::Show& show) {
  StoryImage& image = Instantiate<StoryImage>(&object);
  // Without a sprite, the order isn't set, but the image is still entered in dict below, so later
  // commands find it.
  if (image.ShowSprite(show.filename)) image.canvas->SetOrder(GetSortingOrder(show.filename, show.layer));
  if (const Asset<Material> wipe = GetMaterialByFadeType(show.fadeType)) {
    image.img->SetMaterial(wipe);
    MaterialTo(*image.img, wipeProgress, 1, ParseFadeTime(show.time));
  } else {
    image.img->SetColour(Util::clear_white);
    FadeTo(*image.img, 1, ParseFadeTime(show.time));
  }
  // The pivot and both anchors go to the middle of the bottom edge. This comes before the position
  // is set, because an anchored position is relative to them.
  if (show.anchoredPos == anchoredAtBottom) {
    constexpr Vec2 anchored_vect{0.5, 0};
    image.object.SetPivot(anchored_vect);
    image.object.SetAnchors({anchored_vect, anchored_vect});
  }
  image.object.SetAnchoredPosition(StoryInfo::GetPosbyInputVector(show.pos));
  if (dict.Replace(show.systemName, image)) ReportDuplicate("Image 重複", show.systemName, 3);
}

void Z8ImageController::Play(const Commands::Move& move) {
  if (StoryImage* image = Find(move.systemName))
    MoveAnchoredTo(image->object, StoryInfo::GetPosbyInputVector(move.pos), ParseFadeTime(move.time))
        .SetEase(Ease::Linear);
}

// Darkens to a grey: 0.5 gives the colour {0.5, 0.5, 0.5, 1}. The alpha of 1 makes the picture end
// up opaque.
void Z8ImageController::Play(const Commands::Shadow& shadow) {
  StoryImage* const image = Find(shadow.systemName);
  if (!image) return;
  image->img->SetMaterial(nullptr);
  ColourTo(*image->img, {shadow.value, shadow.value, shadow.value, 1}, ParseFadeTime(shadow.time));
}

void Z8ImageController::Play(const Commands::Scale& scale) {
  if (StoryImage* image = Find(scale.systemName)) ScaleTo(image->object, scale.size, ParseFadeTime(scale.time));
}

// Reuses the same object, so the picture keeps its place and its system name. If the new sprite
// isn't loaded, the image is switched off but kept, and a later change to a loaded one switches it
// on again.
void Z8ImageController::Play(const Commands::Change& change) {
  StoryImage* const image = Find(change.systemName);
  if (!image)
    return Debug::LogErrorFormat("Story Error : The dictionary key is not present(Image).change.systemName:{}",
                                 change.systemName);
  image->ShowSprite(change.filename);
  image->canvas->SetOrder(GetSortingOrder(change.filename, change.layer));
}

void Z8ImageController::Play(const Commands::Layer& layer) {
  if (StoryImage* image = Find(layer.systemName))
    image->canvas->SetOrder(GetSortingOrder(layer.systemName, layer.layer));
}

void Z8ImageController::Play(const Commands::Close& close) {
  StoryImage* const image = dict.Close(close.systemName);
  if (!image)
    return Debug::LogErrorFormat("Story Error : The dictionary key is not present(Image).close.systemName{}",
                                 close.systemName);
  const Asset<Material> wipe = GetMaterialByFadeType(close.fadeType);
  // Show runs the progress up to 1, so closing starts at 1 and runs back to 0.
  if (wipe) wipe->Set(wipeProgress, 1.f);
  // For a plain fade this is null, which takes away a wipe material left by Show.
  image->img->SetMaterial(wipe);
  const float time = ParseFadeTime(close.time);
  const Tween fade = wipe ? MaterialTo(*image->img, wipeProgress, 0, time) : FadeTo(*image->img, 0, time);
  // The delay belongs to the same tween, so destruction waits for both: a delay of 1 second and a
  // fade of 0.5 destroy the image after 1.5 seconds.
  image->DestroyAfter(fade.SetDelay(ParseFadeTime(close.delayTime)));
}

}  // namespace story
