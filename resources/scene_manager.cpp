/*
 * Records the name of the next scene at once and starts a task that loads it, so actualScene can
 * be ahead of what is shown.
 */
#include "resources/scene_manager.h"

#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/loading_curtain.h"

namespace Manager {

static const KnownComponent<SceneManager> known;

void SceneManager::Describe(Description& d) {
  d.Field("BlackBox", &SceneManager::BlackBox);
  d.Field("loading_win", &SceneManager::loading_win);
  d.Field("loading_text", &SceneManager::loading_text);
}

void SceneManager::LoadScene(std::string_view sceneName) {
  actualScene = sceneName;
  // The name is passed as a parameter and not captured: the task keeps its parameters, while the
  // lambda is gone after this statement.
  StartTask([](std::string name) -> Task<> { co_await ::LoadScene(name); }(std::string(sceneName)));
}

}  // namespace Manager
