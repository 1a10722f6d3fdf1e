// Quick taps: a button that has just appeared ignores a press that was meant for the button that was there before.
//
// Practised players tap three or four times a second, and know where the next button will appear. So a press is only
// ignored where the player may have meant another button.
#pragma once

class Component;
class Object;
struct PointerEvent;

namespace QuickTaps {

// Returns whether this press was meant for the button that it hit. The next press is compared with this one.
bool Take(Component& button, const PointerEvent& press);

// Call this when a list's rows show other elements: their buttons then count as new.
void NoteChange(const Object& list);

}  // namespace QuickTaps
