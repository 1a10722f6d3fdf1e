/*
 * Turns template blocks into objects. A template is built once as a prototype below the world's
 * Templates object, and instances are made from a component of it, while a scene is built straight
 * into the world's scene object.
 */
#include "engine/templates/templates.h"

#include "core/log.h"
#include "engine/field_value.h"
#include "engine/templates/builder.h"
#include "engine/templates/template_file.h"
#include "engine/world.h"

Object& TemplateNamed(std::string_view name) {
  const TemplateBlock* block = FindTemplateBlock("template", name);
  if (!block) throw BadValue("there is no template " + std::string(name));
  Object& all = World::Current().Templates();
  Ref<Object>& prototype = block->prototype;
  if (!prototype || prototype->Parent() != &all) {  // the prototype may belong to another world, as in tests
    // Stored before it is built, so a call for the same name during the build gets the unfinished
    // object instead of building without end.
    prototype = Object::Create(name, &all);
    BuildFromTemplate(*block, *prototype);
  }
  return *prototype;
}

Object* FindTemplate(std::string_view name) {
  try {
    return &TemplateNamed(name);
  } catch (const BadValue& problem) {
    Log::Error("{}", problem.what());
    return nullptr;
  }
}

Component& InstantiateTemplate(const ComponentType& type, Object* parent) {
  Object& root = TemplateNamed(type.name);
  Component* own = FindComponent(root, [&](Component& one) { return &one.Type() == &type; });
  if (!own) throw BadValue(std::string(type.name) + " is no known component");
  return InstantiateComponent(*own, parent);
}

static void BuildScene(const TemplateBlock& block) {
  Object& scene = World::Current().Scene();
  scene.SetActive(false);  // the first hooks run when all objects exist and their fields are filled
  BuildFromTemplate(block, scene);
  scene.SetActive(true);
}

Task<bool> LoadScene(std::string name) {
  const TemplateBlock* block = FindTemplateBlock("scene", name);
  if (!block) Log::Error("there is no scene {}", name);
  // The function holds only a pointer to the block, so its file has to exist until the function
  // has run.
  co_return block&& co_await World::Current().ChangeScene([block] { BuildScene(*block); });
}
