/*
 * Creates the managers from their template if there is no scene manager yet, and removes itself
 * half a second later in either case.
 */
#include "framework/over_scene_checker.h"

#include "engine/templates/templates.h"
#include "resources/scene_manager.h"

static const KnownComponent<OverSceneChecker> knownOverSceneChecker;

void OverSceneChecker::OnCreate() {
  Destroy(*this, 0.5);
  if (Manager::SceneManager::Instance()) return;
  if (const Object* managers = FindTemplate("OverScene")) Instantiate(*managers);
}
