#pragma once

// Runs run(0) to run(count - 1), side by side on all processors, and returns when all have ended. An exception from one
// of them is rethrown here, after the others have ended.
void ParallelFor(int count, const std::function<void(int)>& run);
