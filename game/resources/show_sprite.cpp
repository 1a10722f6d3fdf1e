/*
 * Puts pictures into images by name and settles which request counts when several overlap. Each
 * load first renews the request kept for the image's object, which outdates the one before.
 * ShowSprite returns at once and fills the image later, with a plate for slow buttons;
 * ShowAwaitedSprite keeps the former picture under a loading screen. ShowCurrentSprite builds on
 * the latter, then registers a reload that asks for the name anew.
 */
#include "resources/show_sprite.h"

#include "data/player/story_texts.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "framework/controls/pressable.h"
#include "framework/keep_current.h"
#include "resources/request_of.h"
#include "resources/resource_manager.h"

using namespace Manager;

static Object* PlateOf(const Image& image) { return image.object.Find("PictureComing"); }

// Shows a plate in place of a button's picture, unless the returned tween is killed within half a second.
static Tween ShowPlateWhileComing(Image& image, const Watched& request) {
  constexpr double noticeable = 0.5;
  const auto showPlate = [image = Ref(image)] {
    // One plate is enough when several requests for the same button follow each other.
    if (PlateOf(*image)) return;
    Object& plate = Instantiate(TemplateNamed("PictureComing"), &image->object);
    plate.SetName("PictureComing");
    plate.SetAsFirst();
  };
  // Tied to the request as well as to the tween, so a newer request for the image isn't given the
  // plate of this one.
  return DelayedCall(noticeable, {request, showPlate});
}

void ShowSprite(Image& image, std::string_view name, Callback<> onLoaded) {
  const Watched& request = RequestOf<Image>(image.object).Renew();
  ResourceManager& resources = *ResourceManager::Instance();
  const bool isComing = !name.empty() && !resources.HasSprite(name);
  if (isComing) image.SetOn(false);
  // An image without Pressable, or with its picture at hand, gets an empty tween, which `show` can
  // kill all the same.
  const Tween plateLater = isComing && image.object.Get<Pressable>() ? ShowPlateWhileComing(image, request) : Tween();
  const auto show = [image = Ref(image), onLoaded, plateLater](const Asset<Sprite>& sprite) {
    // Comes before the check of the image, so that no plate can appear after the load has ended.
    plateLater.Kill();
    if (!image) return;
    if (Object* plate = PlateOf(*image)) Destroy(*plate);
    image->SetSprite(sprite);
    image->SetOn(bool(sprite));
    onLoaded();
  };
  // An empty name runs `show` inside this call with no sprite: the image goes off and onLoaded
  // still runs.
  name.empty() ? show({}) : resources.GetSprite(name, {request, show});
}

Task<> ShowAwaitedSprite(Ref<Image> image, std::string name) {
  const RefLife newest(&RequestOf<Image>(image->object).Renew());
  // An image that has no picture yet is turned off, or it would show as a blank area during the
  // wait.
  image->SetOn(bool(image->GetSprite()));
  const Asset<Sprite> sprite = co_await WithLoadingScreen(ResourceManager::Instance()->GetSpriteAsync(name));
  // The wait may have outlasted this request; then the image belongs to a newer one and is left
  // alone.
  if (!sprite || !newest.IsAlive()) co_return;
  image->SetSprite(sprite);
  image->SetOn(true);
}

Task<> ShowCurrentSprite(Ref<Image> image, std::function<std::string()> nameNow) {
  co_await ShowAwaitedSprite(image, nameNow());
  if (!image) co_return;
  // nameNow is called at each reload, not once here, so the name follows the time of day. A reload
  // that finds no picture keeps the present one.
  KeepCurrent(image->object, [image, nameNow] {
    const auto show = [image](const Asset<Sprite>& sprite) {
      if (sprite) image->SetSprite(sprite);
    };
    ResourceManager::Instance()->GetSprite(nameNow(), {RequestOf<Image>(image->object).Renew(), show});
  });
}

Task<> ShowSpriteOfHour(Ref<Image> image, std::string name) {
  return ShowCurrentSprite(image, [name] { return fmt::format("{}{}", name, Util::GetBGTimeString()); });
}
