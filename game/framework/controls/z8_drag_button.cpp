/*
 * Makes the button known as a component; its drag handlers are defined inline in the class.
 */
#include "framework/controls/z8_drag_button.h"

static const KnownComponent<Z8DragButton> knownZ8DragButton;
