// Picks one of several entries, each as likely as its weight says.
#pragma once

class Random;

// The index of the first weight with which their running sum reaches `drawn`; nothing if none does.
std::optional<size_t> IndexByWeight(std::span<const float> weights, float drawn);

// Draws between 0 and the sum of all. Nothing without weights, or in the rare case that rounding leaves a rest.
std::optional<size_t> PickByWeight(std::span<const float> weights, Random& random);
