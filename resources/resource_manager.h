// ResourceManager: the pictures, sounds and data that screens ask for by name.
#pragma once

#include <map>

#include "engine/asset.h"
#include "framework/singleton_component.h"

class Sprite;

namespace Manager {

class ResourceManager : public SingletonComponent<ResourceManager> {
 public:
  // The callback runs once all are loaded. They stay so until the scene ends, or for good.
  void LoadSpritesbyList(const std::vector<std::string>& necessaryResources, std::function<void()> end_callback,
                         bool isPerm);
  Asset<Sprite> GetSpriteDirect(const std::string& filename, bool try_local) const;  // none unless it is loaded
  void ReleaseSceneResources() { sceneSprites.clear(); }

 private:
  using Sprites = std::map<std::string, Asset<Sprite>>;
  Sprites sceneSprites, permanentSprites;
};

}  // namespace Manager
