/*
 * Builds character models and lends out the textures for their pictures. GenerateCharaModel takes
 * a loaded template, gives a new controller a camera at a place of its own together with the
 * scene's offsets, and attaches it to the parent last. Camera places and textures are both
 * recycled by checking whether something still uses them, so nobody has to hand them back.
 * Initialize has to come first, because the cameras, the textures and WorldFactor depend on the
 * sizes that it sets.
 */
#include "resources/models/chara_model_manager.h"

#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/templates/templates.h"
#include "resources/models/chara_model_controller.h"
#include "resources/resource_manager.h"
#include "util/platform/screen.h"

namespace Manager {

static const KnownComponent<CharaModelManager> knownCharaModelManager;

// ---- placement

constexpr std::string_view childModelPrefix1 = "ketra", childModelPrefix2 = "dorin", adult = "adult";

// Returns the offset of the shortest characters, whom a close view must lift.
static std::optional<float> OwnOffset(std::string_view name) {
  // The key may stand anywhere in the name, and the first match wins.
  constexpr std::pair<std::string_view, float> offsets[] = {{"ollie", -0.518f}, {"kohaku", -0.61f}, {"balto", -0.535f}};
  for (const auto& [key, offset] : offsets)
    if (name.contains(key)) return offset;
  return std::nullopt;
}

// The word for grown-ups overrides the prefix: "ketra_main" counts as a child, "ketra_adult_main"
// doesn't.
bool CharaModelManager::CheckIsChild(std::string_view name) {
  return (name.contains(childModelPrefix1) || name.contains(childModelPrefix2)) && !name.contains(adult);
}

float CharaModelManager::GetCharaModelYOffset(bool isChild, CharaModelScene scene, std::string_view name) {
  using enum CharaModelScene;
  switch (scene) {
    case home:
    case wizardRoom:
      return isChild ? -0.18f : -0.4f;
    case ikusei:
      // Children are sorted out first, so a name that still contains the second prefix belongs to
      // the grown-up twin.
      return isChild ? -0.22f : OwnOffset(name).value_or(name.contains(childModelPrefix2) ? -0.619f : -0.635f);
    case story:
      return isChild ? -0.25f : -0.35f;
    case profile:
      return isChild ? -0.05f : -0.25f;
    case cooking:
    case diningHall:
      // Here a character's own offset goes before the child's: "kohaku" gets -0.61, a child
      // without an own offset -0.18, and the rest -0.74.
      return OwnOffset(name).value_or(isChild ? -0.18f : -0.74f);
    default:
      return -0.25f;
  }
}

float CharaModelManager::GetSizeOffset(CharaModelScene scene) {
  using enum CharaModelScene;
  constexpr std::pair<CharaModelScene, float> scales[] = {{home, 1.2f},    {ikusei, 1.385f},   {story, 1.122f},
                                                          {cooking, 1.6f}, {wizardRoom, 1.2f}, {diningHall, 1.6f}};
  for (const auto& [known, scale] : scales)
    if (known == scene) return scale;
  // Reached by profile and scenarioCardSelect, which show the model at its natural size.
  return 1;
}

// ---- models

void CharaModelManager::Initialize() {
  // A taller canvas needs a larger half height, or the picture would get narrower: 0.84 * 720 /
  // 1280 and 1.0243902 * 720 / 1560 both give a half width of about 0.473 model units.
  if (Util::IsIphoneX()) {
    raw_size_delta = {720, 1560};
    camera_size = 1.0243902f;
  }
  texture_height = int(Screen::Size().y);
  // Keeps the canvas's proportions at the screen's real height: 2560 pixels with 720 x 1280 give a
  // width of 1440.
  texture_width = int(raw_size_delta.x / raw_size_delta.y * float(texture_height));
  // Pooled textures may have the former size. Those still on show live on through their users'
  // references.
  charaModelTextures.clear();
}

float CharaModelManager::WorldFactor() const {
  // Divides half the camera's width in model units by half the canvas width, 720 / 2. With the
  // default sizes this is 0.84 * 0.5625 / 360 = 0.0013125.
  return camera_size * (float(texture_width) / float(texture_height)) / 360;
}

// Puts the camera at the first free place: at one with another model, it would show both.
Object& CharaModelManager::CreateCamera() {
  constexpr float apart = 20;
  // A place is free again once its camera is gone or about to go, so the list grows only to the
  // largest number of cameras that existed at once.
  auto place = std::ranges::find_if(cameras, [](const Ref<Object>& one) { return !one || one->IsEnding(); });
  if (place == cameras.end()) place = cameras.emplace(place);
  // Not below the manager, which is in the overlay, where no camera sees anything.
  Object& camera = Object::Create("CharaModelCamera");
  KeepAcrossScenes(camera);
  // Index 0 stands at x = -20 and index 1 at -40. The + 1 keeps the first one away from the
  // scene's origin.
  camera.SetWorldPosition({-apart * float(place - cameras.begin() + 1), 0});
  camera.Add<Camera>().SetHalfHeight(camera_size);
  *place = camera;
  return camera;
}

CharaModelControllerZ8* CharaModelManager::GenerateCharaModel(std::string_view filename, Object& parent, Vec2 pos,
                                                              CharaModelScene scene, bool unloadResource) {
  const Asset<Object> source = ResourceManager::Instance()->GetObjectDirect(filename);
  // Leaves before anything is created, so a failed call uses up no camera place.
  if (!source) return nullptr;
  // Sets the parent last: below a hidden parent the controller would never be created, nor destroy its camera.
  auto& controller = Instantiate<CharaModelControllerZ8>();
  controller.Init(source, *CreateCamera().Get<Camera>(), pos,
                  GetCharaModelYOffset(CheckIsChild(filename), scene, filename), GetSizeOffset(scene), unloadResource);
  controller.object.SetParent(parent);
  return &controller;
}

// ---- textures

static bool IsUnused(const std::shared_ptr<RenderTexture>& texture) { return texture.use_count() == 1; }

Asset<RenderTexture> CharaModelManager::GetRenderTexture() {
  // A count of 1 means that only the pool holds the texture. Returning it raises the count, so the
  // next call passes over it.
  const auto unused = std::ranges::find_if(charaModelTextures, IsUnused);
  if (unused != charaModelTextures.end()) return *unused;
  return charaModelTextures.emplace_back(std::make_shared<RenderTexture>(texture_width, texture_height));
}

void CharaModelManager::ReleaseUnusedTexture() { std::erase_if(charaModelTextures, IsUnused); }

void CharaModelManager::UnloadUnusedAssets() {
  // Calls during the wait join the running one and don't prolong it: a second call after three
  // seconds is served two seconds later.
  if (!unloading.IsRunning()) unloading = StartTask(UnloadLater());
}

Task<> CharaModelManager::UnloadLater() {
  co_await Seconds(5);
  ReleaseUnusedTexture();
}

}  // namespace Manager
