// KeepCurrent: keeps a display up to date that depends on the clock, such as the time that is left.
//
//   KeepCurrent(left->object, [this, end] { left->SetText(TimeText::Left(Store().GetTimeDifference(end))); });
#pragma once

#include <functional>

class Object;

// Calls `show` now, and again whenever the app comes back to the foreground, perhaps hours later. Another call for the
// same object replaces this one.
void KeepCurrent(Object& object, std::function<void()> show);
