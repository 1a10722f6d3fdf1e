/*
 * Raises the event for a pointer click, but only while the object's groups are interactable.
 */
#include "engine/widgets/button.h"

#include "engine/description.h"
#include "engine/object.h"

static const KnownComponent<Button> knownButton;

void Button::OnPointerClick(PointerEvent&) {
  if (object.InGroups().interactable) click.Raise();
}

void Button::Describe(Description& d) { d.Members<&Button::click>(); }
