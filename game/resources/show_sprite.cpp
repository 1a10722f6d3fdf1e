#include "resources/show_sprite.h"

#include "engine/answer.h"
#include "engine/draw/image.h"
#include "framework/keep_current.h"
#include "resources/request_of.h"
#include "resources/resource_manager.h"
#include "util/text.h"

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
  const bool isHere = resources.CheckSpriteIsLoad(name) && resources.GetSpriteDirect(name);
  if (!isHere) image.SetOn(false);
  resources.GetSprite(name, {request, show});
}

Task<> ShowCurrentSprite(Ref<Image> image, std::function<std::string()> nameNow) {
  const Signal loaded;
  KeepCurrent(image->object, [image, nameNow, loaded] {
    const Callback<Asset<Sprite>> show(RequestOf<Image>(image->object).Renew(), [image](const Asset<Sprite>& sprite) {
      if (sprite) image->SetSprite(sprite);
    });
    Manager::ResourceManager::Instance()->GetSprite(nameNow(), {*image, [show, loaded](const Asset<Sprite>& sprite) {
                                                                  show(sprite);
                                                                  loaded.Give();
                                                                }});
  });
  co_await loaded;
}

Task<> ShowSpriteOfHour(Ref<Image> image, std::string name) {
  return ShowCurrentSprite(image, [name] { return fmt::format("{}{}", name, Util::GetBGTimeString()); });
}
