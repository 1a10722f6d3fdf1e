/*
 * Holds sprites by name in two maps, one emptied by ReleaseSceneResources and one that it leaves
 * alone. Loading finishes before LoadSpritesbyList returns, so the callback runs inside that call
 * and must not be empty.
 */
#include "resources/resource_manager.h"

#include "engine/draw/sprite.h"

namespace Manager {

static const KnownComponent<ResourceManager> known;

void ResourceManager::LoadSpritesbyList(const std::vector<std::string>& necessaryResources,
                                        std::function<void()> end_callback, bool isPerm) {
  Sprites& sprites = isPerm ? permanentSprites : sceneSprites;
  for (const std::string& name : necessaryResources)
    if (!sprites[name]) sprites[name] = FindAsset<Sprite>(name);
  end_callback();
}

Asset<Sprite> ResourceManager::GetSpriteDirect(const std::string& filename, bool try_local) const {
  // The scene's sprites come before permanent ones of the same name.
  for (const Sprites* sprites : {&sceneSprites, &permanentSprites})
    if (const auto found = sprites->find(filename); found != sprites->end()) return found->second;
  return try_local ? FindAsset<Sprite>(filename) : nullptr;
}

}  // namespace Manager
