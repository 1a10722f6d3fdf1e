// Picks one of several entries, each as likely as its weight says.
#pragma once

class Random;

// The index of the first weight with which their running sum reaches `drawn`; nothing if none does.
std::optional<size_t> IndexByWeight(std::span<const float> weights, float drawn);

// Picks at random. Returns nothing without weights or, rarely, because of a rounding error.
std::optional<size_t> PickByWeight(std::span<const float> weights, Random& random);
