// Templates: files of text that say which objects a window, a row or a scene is made of. See docs/templates.md.
//
//   ShopWindow& window = Instantiate<ShopWindow>(&parent);   // the template is named like the class
//   co_await LoadScene("Home");
#pragma once

#include "engine/object.h"
#include "engine/task.h"

// Returns the prototype that Instantiate copies. It is never shown itself.
Object& TemplateNamed(std::string_view name);  // throws BadValue when there is none
Object* FindTemplate(std::string_view name);   // null and logged when there is none

Component& InstantiateTemplate(const ComponentType& type, Object* parent);  // throws BadValue when there is none
template <class T>
T& Instantiate(Object* parent = SceneRoot()) {
  RegisterAtStartUp<T>();
  return static_cast<T&>(InstantiateTemplate(TypeOf<T>(), parent));
}

// Replaces the scene. Returns false if there is none of that name, which leaves the old one, or if it can't be built.
Task<bool> LoadScene(std::string name);
