// CharaModelManager: makes character models. Each stands far beside the scene, before a camera of its own, and a widget
// shows the camera's picture, so that a model fades as a whole.
//
//   co_await ResourceManager::Instance()->GetObjectAsync("miori_main");
//   auto* model = CharaModelManager::Instance()->GenerateCharaModel("miori_main", parent, {}, CharaModelScene::home);
//   model->Fade(1, 0.3);
#pragma once

#include "engine/draw/texture.h"
#include "util/singleton_component.h"

class CharaModelControllerZ8;

namespace Manager {

enum class CharaModelScene : int32_t {
  home,
  ikusei,
  story,
  profile,
  cooking,
  wizardRoom,
  scenarioCardSelect,
  diningHall
};

class CharaModelManager : public SingletonComponent<CharaModelManager> {
 public:
  void Initialize();  // call it once the screen's size is known

  // Makes a model that is invisible until it is faded in. Returns null if its template isn't loaded. To remove it,
  // destroy its object; with unloadResource this also frees unused textures some time later. `pos` is in canvas units.
  CharaModelControllerZ8* GenerateCharaModel(std::string_view filename, Object& parent, Vec2 pos, CharaModelScene scene,
                                             bool unloadResource = false);

  static bool CheckIsChild(std::string_view name);  // whether the model of this name is one of the twins as a child
  static float GetCharaModelYOffset(bool isChild, CharaModelScene scene, std::string_view name);  // in model units
  static float GetSizeOffset(CharaModelScene scene);

  float WorldFactor() const;  // model units in a canvas unit
  Vec2 RawSizeDelta() const { return raw_size_delta; }

  Asset<RenderTexture> GetRenderTexture();  // returns to the pool when its last reference is gone
  void ReleaseUnusedTexture();
  void UnloadUnusedAssets();  // calls ReleaseUnusedTexture five seconds later

 private:
  Object& CreateCamera();
  Task<> UnloadLater();

  std::vector<std::shared_ptr<RenderTexture>> charaModelTextures;
  std::vector<Ref<Object>> cameras;  // each index stands for a place beside the scene
  int texture_width = 720, texture_height = 1280;
  float camera_size = 0.84f;
  Vec2 raw_size_delta{720, 1280};
  Work unloading;
};

}  // namespace Manager
