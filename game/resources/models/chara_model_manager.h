// CharaModelManager: makes character models. Each stands far beside the scene, before a camera of its own, and a widget
// shows the camera's picture, so that a model fades as a whole.
//
//   co_await ResourceManager::Instance()->GetObjectAsync("miori_main");
//   auto* model = CharaModelManager::Instance()->GenerateCharaModel("miori_main", parent, {0, 0},
//   CharaModelScene::home); model->Fade(1, 0.3);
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
  void Initialize();  // once the screen is known

  // Invisible until it is faded in; null if its template isn't loaded. To be rid of it, destroy its object.
  // `pos` is in canvas units. unloadResource: frees the spare textures a while after that.
  CharaModelControllerZ8* GenerateCharaModel(std::string_view filename, Object& parent, Vec2 pos, CharaModelScene scene,
                                             bool unloadResource = false);

  static bool CheckIsChild(std::string_view name);
  static float GetCharaModelYOffset(bool isChild, CharaModelScene scene, std::string_view name);  // in model units
  static float GetSizeOffset(CharaModelScene scene);

  float WorldFactor() const;  // model units in a canvas unit
  Vec2 RawSizeDelta() const { return raw_size_delta; }

  Asset<RenderTexture> GetRenderTexture();  // dropping the last reference gives it back
  void ReleaseUnusedTexture();
  void UnloadUnusedAssets();  // does that five seconds later

 private:
  Object& CreateCamera();
  Task<> UnloadLater();

  std::vector<std::shared_ptr<RenderTexture>> charaModelTextures;
  std::vector<Ref<Object>> cameras;  // by the place of their model
  int texture_width = 720, texture_height = 1280;
  float camera_size = 0.84f;
  Vec2 raw_size_delta{720, 1280};
  Work unloading;
};

}  // namespace Manager
