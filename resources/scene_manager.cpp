#include "resources/scene_manager.h"

#include "engine/description.h"
#include "engine/templates/templates.h"

namespace Manager {

static const KnownComponent<SceneManager> known;

void SceneManager::Describe(Description& d) { d.Field("BlackBox", &SceneManager::BlackBox); }

void SceneManager::LoadScene(std::string_view sceneName) {
  StartTask([](std::string name) -> Task<> { co_await ::LoadScene(name); }(std::string(sceneName)));
}

}  // namespace Manager
