#pragma once

// Runs run(0) to run(count - 1), side by side on all processors, and returns when all have ended. What one throws comes
// out here, after the others.
void ParallelFor(int count, const std::function<void(int)>& run);
