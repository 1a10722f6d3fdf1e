// Functions that act on several objects at once.
#pragma once

#include "engine/object.h"

// Hides the objects at once, so that their OnDisable runs before anything takes their place.
inline void DestroyChildren(Object& parent) {
  for (Object* child : parent.Children()) {
    child->SetActive(false);
    Destroy(*child);
  }
}

// The following take objects or components.
inline void SetShown(Object& object, bool isShown) { object.SetActive(isShown); }
inline void SetShown(Component& component, bool isShown) { component.object.SetActive(isShown); }

// Shows the page or mark at this index, and no other.
void ShowOnly(const auto& objects, int index) {
  for (int i = 0; const auto& object : objects) SetShown(*object, i++ == index);
}

// Shows this many stars or dots from the first on, and no more.
void ShowFirst(const auto& objects, int count) {
  for (int i = 0; const auto& object : objects) SetShown(*object, i++ < count);
}
