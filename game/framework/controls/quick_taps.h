// Quick taps: a button that has just appeared ignores a press that was meant for the one that lay there before.
//
// A practised player taps three or four times a second and knows where the next button will be. So a press counts
// wherever nothing else can have been meant.
#pragma once

class Component;
class Object;
struct PointerEvent;

namespace QuickTaps {

// Whether this press was meant for the button that it hit. The next press is compared with this one.
bool Take(Component& button, const PointerEvent& press);

// Call this when a list's rows show other elements: their buttons then count as new.
void NoteChange(const Object& list);

}  // namespace QuickTaps
