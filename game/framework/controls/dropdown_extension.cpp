/*
 * Builds on the engine's dropdown by overriding the steps in which it opens, creates and closes
 * its list. The overrides leave the work itself to the base class, then call back or adjust what
 * it made. The blocker's rectangle is stored beforehand and applied when the blocker is created.
 * Scrolling to the chosen option is the task of a separate component, which reads the dropdown's
 * value when it starts.
 */
#include "framework/controls/dropdown_extension.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/toggle.h"

static const KnownComponent<DropDownExtention> knownDropDown;
static const KnownComponent<RichTextDropdownExtension> knownRichText;
static const KnownComponent<DropDownScrollTemplate> knownScroll;

void DropDownExtention::Init(std::function<void()> onPointerClick, std::function<void()> onCancel) {
  this->onPointerClick = std::move(onPointerClick);
  this->onCancel = std::move(onCancel);
}

void DropDownExtention::SetBlockerRecttransform(Vec2 blockerPos, Vec2 blockerSize) {
  this->blockerPos = blockerPos;
  this->blockerSize = blockerSize;
}

void DropDownExtention::OnPointerClick(PointerEvent& event) {
  // The state before the click is needed to tell opening from other clicks: one that finds the
  // list open, or fails to open it, calls nothing.
  const bool wasOpen = IsOpen();
  Dropdown::OnPointerClick(event);
  if (!wasOpen && IsOpen() && onPointerClick) onPointerClick();
}

Object& DropDownExtention::CreateBlocker(Object& canvas) {
  Object& blocker = Dropdown::CreateBlocker(canvas);
  blocker.SetAnchors({});
  blocker.SetAnchoredPosition(blockerPos);
  blocker.SetSizeDelta(blockerSize);
  return blocker;
}

void DropDownExtention::DestroyList(Object& opened) {
  Dropdown::DestroyList(opened);
  if (onCancel) onCancel();
}

Toggle& RichTextDropdownExtension::CreateItem(const Toggle& original, Object& content) {
  Toggle& item = Dropdown::CreateItem(original, content);
  item.changed.Add(*this, [this](bool) {
    if (onItemClick) onItemClick();
  });
  return item;
}

void DropDownScrollTemplate::OnCreate() {
  // A dropdown or scroll view that is already set is kept.
  if (!dropdown) dropdown = object.GetInParents<Dropdown>();
  if (!scrollRect) scrollRect = object.Get<ScrollView>();
}

void DropDownScrollTemplate::OnStart() {
  const float item = dropdown->item->object.Size().y;
  const float hidden = scrollRect->content->Size().y - scrollRect->object.Size().y;
  // Position 1 is the top and 0 the bottom. With items 50 high, a content of 600 and a view of
  // 200, 400 are hidden, so value 3 gives 1 - 150 / 400 = 0.625. From value 8 on, the clamp holds
  // it at 0. A list that fits hides nothing and is left alone, which also avoids dividing by zero.
  if (hidden > 0) scrollRect->SetVerticalPosition(1 - std::clamp(item * float(dropdown->Value()) / hidden, 0.f, 1.f));
}

void DropDownScrollTemplate::Describe(Description& d) {
  d.OptionalMembers<&DropDownScrollTemplate::dropdown, &DropDownScrollTemplate::scrollRect>();
}
