// Extensions of dropdowns for the game's screens.
#pragma once

#include "core/geometry.h"
#include "engine/widgets/dropdown.h"

class ScrollView;

// Calls back when its list opens and closes. A tap beside the list closes it only inside a given rectangle, so
// that a header or tabs can be used meanwhile.
class DropDownExtention : public Dropdown {
 public:
  void Init(std::function<void()> onPointerClick, std::function<void()> onCancel);  // run as the list opens and closes
  // The rectangle in which a tap closes the list. blockerPos is measured from the canvas's middle. Takes effect when
  // the list opens next.
  void SetBlockerRecttransform(Vec2 blockerPos, Vec2 blockerSize);

  void OnPointerClick(PointerEvent& event) override;
  Object& CreateBlocker(Object& canvas) override;
  void DestroyList(Object& opened) override;

 private:
  std::function<void()> onPointerClick, onCancel;
  Vec2 blockerPos, blockerSize{720, 1560};
};

// Calls back for each pick as well, while the list is still open.
class RichTextDropdownExtension : public DropDownExtention {
 public:
  void SetOnItemClick(std::function<void()> onItemClick) { this->onItemClick = std::move(onItemClick); }
  Toggle& CreateItem(const Toggle& original, Object& content) override;

 private:
  std::function<void()> onItemClick;
};

// For the object of a dropdown's list: scrolls to the chosen option as the list opens.
class DropDownScrollTemplate : public Component {
 public:
  void OnCreate() override;
  void OnStart() override;
  static void Describe(Description& d);

 private:
  Ref<Dropdown> dropdown;      // by default the dropdown to which the list belongs
  Ref<ScrollView> scrollRect;  // by default the scroll view on the list itself
};
