#include "resources/show_sprite.h"

#include "engine/draw/image.h"
#include "resources/request_of.h"
#include "resources/resource_manager.h"

void ShowSprite(Image& image, std::string_view name, Callback<> onLoaded) {
  const auto show = [image = Ref(image), onLoaded](const Asset<Sprite>& sprite) {
    if (!image) return;
    image->SetSprite(sprite);
    image->SetOn(bool(sprite));
    onLoaded();
  };
  const Watched& request = RequestOf<Image>(image.object).Renew();
  if (name.empty()) return show({});
  Manager::ResourceManager& resources = *Manager::ResourceManager::Instance();
  if (!resources.CheckSpriteIsLoad(name)) image.SetOn(false);
  resources.GetSprite(name, {request, show});
}
