// KeepCurrent: keeps a display up to date that depends on the clock, such as the time that is left.
//
//   KeepCurrent(left->object, [this, end] { left->SetText(TimeText::Left(Store().GetTimeDifference(end))); });
#pragma once

#include <functional>

class Object;

// Shows it now, and again whenever the app comes back: hours may have passed. The object's next call replaces this one.
void KeepCurrent(Object& object, std::function<void()> show);
