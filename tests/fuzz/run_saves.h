// Saves of training runs: each mode adds its own state to what all of them keep.
#pragma once

void PrepareDevice();  // a store, and a folder for the player's files

// Resumes a run from a damaged save. The first byte of the data chooses the mode; each three bytes that follow change
// one byte of a valid save.
size_t ReadRun(std::string_view data);
