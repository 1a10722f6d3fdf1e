#include "resources/show_sprite.h"

#include "engine/draw/image.h"
#include "resources/resource_manager.h"

namespace {

// Added beside an image by its first ShowSprite.
struct SpriteRequest : Component {
  LatestRequest latest;
};

LatestRequest& RequestOf(Object& object) {
  SpriteRequest* const request = object.Get<SpriteRequest>();
  return (request ? *request : object.Add<SpriteRequest>()).latest;
}

}  // namespace

void ShowSprite(Image& image, std::string_view name, Callback<> onLoaded) {
  const auto show = [image = Ref(image), onLoaded](const Asset<Sprite>& sprite) {
    if (!image) return;
    image->SetSprite(sprite);
    image->SetOn(bool(sprite));
    onLoaded();
  };
  const Watched& request = RequestOf(image.object).Renew();
  if (name.empty()) return show({});
  Manager::ResourceManager& resources = *Manager::ResourceManager::Instance();
  if (!resources.CheckSpriteIsLoad(name)) image.SetOn(false);
  resources.GetSprite(name, {request, show});
}
