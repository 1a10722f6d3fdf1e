// Picks one of several entries, each as likely as its weight says.
#pragma once

class Random;

// Returns the index of the first weight at which the running sum of weights reaches `drawn`; nothing if the sum stays
// below.
std::optional<size_t> IndexByWeight(std::span<const float> weights, float drawn);

// Picks an index at random. Returns nothing without weights or, rarely, because of a rounding error.
std::optional<size_t> PickByWeight(std::span<const float> weights, Random& random);
