// What screens do to several objects at once.
#pragma once

#include "engine/object.h"

// They are hidden at once: what they do when they disappear comes before anything that takes their place.
inline void DestroyChildren(Object& parent) {
  for (Object* child : parent.Children()) {
    child->SetActive(false);
    Destroy(*child);
  }
}

// The following take objects or components.
inline void SetShown(Object& object, bool isShown) { object.SetActive(isShown); }
inline void SetShown(Component& component, bool isShown) { component.object.SetActive(isShown); }

// Of pages or marks: the one at this index and no other.
void ShowOnly(const auto& objects, int index) {
  for (int i = 0; const auto& object : objects) SetShown(*object, i++ == index);
}

// Of stars or dots: so many from the first on, and no more.
void ShowFirst(const auto& objects, int count) {
  for (int i = 0; const auto& object : objects) SetShown(*object, i++ < count);
}
