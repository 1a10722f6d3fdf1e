#pragma once

namespace Manager {

// A notice says that a new day has begun. Nothing else begins until it has led to the title.
bool IsDayOver();

}  // namespace Manager
