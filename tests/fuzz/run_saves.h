// Saves of training runs: each mode adds its own state to what all of them keep.
#pragma once

void PrepareDevice();  // a store, and a folder for the player's files

// The first byte chooses the mode; each three that follow damage one byte of a sound save, from which the run goes on.
size_t ReadRun(std::string_view data);
