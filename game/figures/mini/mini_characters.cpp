/*
 * Creates mini characters from their templates, by id or by file name, at once or after loading.
 * The versions that take an id only turn it into a file name, and all ways end in Make, which puts
 * a copy of the template under a new holder, lets the factory build the character there and
 * initialises it. The result is null if the template or the parent is missing.
 */
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"
#include "util/ids.h"

namespace Manager {

// Number 12 gives "mission_chara_12"; without a character, the name is "mission_chara_none".
static std::string TemplateOf(MissionCharaId id) {
  const std::string name = id == MissionCharaId::none ? "none" : std::to_string(int(id));
  return "mission_chara_" + name;
}

static Z8MiniKyara* Make(const Asset<Object>& figure, Object* parent, Vec3 scale, Vec3 position,
                         bool disable_particle) {
  if (!figure || !parent) return nullptr;
  Object& holder = Object::Create("MiniKyara");
  Instantiate(*figure, &holder);
  Z8MiniKyara& chara = Z8MiniKyaraFactory::Create(holder);
  chara.source = figure;
  chara.Init(scale, *parent, position, disable_particle);
  return &chara;
}

Z8MiniKyara* ResourceManager::InstantiateMiniKyaraDirect(MissionCharaId id, Object* parent, Vec3 scale, Vec3 position,
                                                         bool disable_particle) {
  return InstantiateMiniKyaraDirect(TemplateOf(id), parent, scale, position, disable_particle);
}

Z8MiniKyara* ResourceManager::InstantiateMiniKyaraDirect(std::string_view filename, Object* parent, Vec3 scale,
                                                         Vec3 position, bool disable_particle) {
  return Make(GetObjectDirect(filename), parent, scale, position, disable_particle);
}

Task<Z8MiniKyara*> ResourceManager::InstantiateMiniCharaAsync(MissionCharaId id, Ref<Object> parent, Vec3 scale,
                                                              Vec3 position, bool disableParticle) {
  return InstantiateMiniCharaAsync(TemplateOf(id), parent, scale, position, disableParticle);
}

// The file name is taken by value because the text must last through the wait. The parent is
// tested before it, to save the loading, and again by Make afterwards.
Task<Z8MiniKyara*> ResourceManager::InstantiateMiniCharaAsync(std::string filename, Ref<Object> parent, Vec3 scale,
                                                              Vec3 position, bool disableParticle) {
  if (!parent) co_return nullptr;
  const AnyAsset figure = co_await GetObjectAsync(filename);
  co_return Make(figure, parent.Get(), scale, position, disableParticle);
}

}  // namespace Manager
