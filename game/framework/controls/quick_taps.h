// Quick taps: what has just appeared takes no press that was meant for what lay there before.
//
// A practised player taps three or four times a second and knows where the next button will be. So a press counts
// wherever nothing else can have been meant.
#pragma once

class Component;
class Object;
struct PointerEvent;

namespace QuickTaps {

// Whether this press means the button that it meets. The next one is measured against it.
bool Take(Component& button, const PointerEvent& press);

// The list's rows stand for others now, so their buttons are new ones.
void NoteChange(const Object& list);

}  // namespace QuickTaps
