// A mel log spectrum approximation (MLSA) filter: makes speech of the plain sound of vocal cords.
#pragma once

#include <array>

namespace Content {

// The logarithm of the loudness, as a sum of cosines on a bent axis of frequencies.
using Spectrum = std::array<double, 25>;

// Each spectrum is for an equal share of the sound; `warp` bends their axis. Gives exactly the result of hts_engine's
// own filter in a third of the time, since its steps needn't wait for each other.
void ApplySpectra(const std::vector<Spectrum>& spectra, double warp, std::span<double> sound);

}  // namespace Content
