// AsyncTest: tries the awaited requests and loads one after another, and logs what fails.
// Run it with: ./play --scene AsyncTest
#pragma once

#include "engine/asset.h"
#include "net/api_manager.h"

class Image;
class Sprite;

class AsyncTest : public Component {
 public:
  void OnStart() override { StartTask(Test()); }
  Task<> Example();  // the shortest use of PostAsync
  static void Describe(Description& d);

 private:
  Task<> Test();
  // Sends the request and logs a failure. beforeTitle: it is sent before the title's data has arrived.
  Task<Manager::ApiManager::APIResult> API(Manager::ApiRecord record, bool beforeTitle);
  Task<bool> TestRequests();
  Task<> TestSprites();
  Task<> TestAtlas();
  Task<> TestMultipleLoads();
  void Show(const Asset<Sprite>& sprite);

  std::vector<std::string> testResource, testmultiSpriteResource;
  std::array<std::string, 2> testSpriteAtlasResource;
  Ref<Image> image;
};
