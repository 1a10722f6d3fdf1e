/*
 * Checks and clears boxes, and keeps groups to one checked box. Taps and setters meet in Change,
 * which returns early if nothing changes.
 */
#include "engine/widgets/toggle.h"

#include "engine/description.h"
#include "engine/object.h"

static const KnownComponent<Toggle> knownToggle;
static const KnownComponent<ToggleGroup> knownGroup;

void Toggle::OnPointerClick(PointerEvent&) {
  if (!object.InGroups().interactable) return;
  const auto* group = object.GetInParents<ToggleGroup>();
  // Without allowsNone, a checked box is cleared by checking another one, not by a tap on itself.
  if (isChecked_ && group && !group->allowsNone) return;
  SetChecked(!isChecked_);
}

void Toggle::Change(bool checked, bool tells) {
  if (checked == isChecked_) return;
  isChecked_ = checked;
  ShowMark();
  // Clearing looks for no group, so the calls below go no deeper.
  const auto* group = checked ? object.GetInParents<ToggleGroup>() : nullptr;
  for (Toggle* other : group ? group->object.GetAllInChildren<Toggle>() : std::vector<Toggle*>())
    if (other != this) other->Change(false, tells);
  // Comes last, so that the others are cleared before this box's listeners hear of it.
  if (tells) changed.Raise(checked);
}

void Toggle::ShowMark() {
  if (mark) mark->SetActive(isChecked_);
}

void Toggle::Describe(Description& d) {
  d.OptionalMembers<&Toggle::mark>();
  d.Property("checked", &Toggle::IsChecked, &Toggle::SetQuietly);
  d.Members<&Toggle::changed>();
}

Toggle* ToggleGroup::Checked() const {
  for (Toggle* toggle : object.GetAllInChildren<Toggle>())
    if (toggle->IsChecked()) return toggle;
  return nullptr;
}

void ToggleGroup::Describe(Description& d) { d.Members<&ToggleGroup::allowsNone>(); }
