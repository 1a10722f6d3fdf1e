#include "tools/content/speech/spectrum_filter.h"

#include <cmath>

namespace Content {

namespace {

constexpr size_t powers = 5;
using Powers = double __attribute__((vector_size(64)));  // with room to spare: processors want a power of two

// Approximates exp(F), of a filter F, by a quotient of polynomials. All powers of F are computed at once: each takes
// what the one before it made of the last sample.
class Exponential {
 public:
  const Powers& Input() const { return input_; }

  double Next(double sample, const Powers& output) {
    constexpr double pade[powers] = {.4999391, .1107098, .01369984, .0009564853, .00003041721};
    double sum = 0;
    for (size_t i = powers; i-- > 0;) {
      const double part = output[i] * pade[i];
      sample += i % 2 == 0 ? part : -part;
      sum += part;
    }
    input_ = {sample, output[0], output[1], output[2], output[3]};
    return sum + sample;
  }

 private:
  Powers input_{};
};

class SpectrumFilter {
 public:
  explicit SpectrumFilter(double warp) : warp_(warp), rest_(1 - warp * warp) {}

  double Next(double sample, const Spectrum& weights) {
    firstDelay_ = rest_ * first_.Input() + warp_ * firstDelay_;
    sample = first_.Next(sample * std::exp(weights[0]), firstDelay_ * weights[1]);

    Powers last = rest_ * others_.Input() + warp_ * delays_[0], sum{};
    delays_[0] = last;
    for (size_t i = 2; i < weights.size(); ++i) {
      const Powers next = delays_[i - 1] + warp_ * (delays_[i] - last);
      sum += next * weights[i];
      delays_[i - 1] = last;
      last = next;
    }
    delays_.back() = last;
    return others_.Next(sample, sum);
  }

 private:
  double warp_, rest_;
  Exponential first_, others_;  // apart: the first weight is the largest, and would make all less exact
  Powers firstDelay_{};
  std::array<Powers, std::tuple_size_v<Spectrum>> delays_{};
};

// The filter's delays overlap, so a cosine's weight holds a part of the next one's.
Spectrum WeightsFor(Spectrum spectrum, double warp) {
  for (size_t i = spectrum.size() - 1; i-- > 0;) spectrum[i] -= warp * spectrum[i + 1];
  return spectrum;
}

}  // namespace

void ApplySpectra(const std::vector<Spectrum>& spectra, double warp, std::span<double> sound) {
  SpectrumFilter filter(warp);
  const size_t period = sound.size() / spectra.size();
  Spectrum weights = WeightsFor(spectra[0], warp), step;
  for (const Spectrum& spectrum : spectra) {
    const Spectrum next = WeightsFor(spectrum, warp);
    for (size_t i = 0; i < next.size(); ++i) step[i] = (next[i] - weights[i]) / double(period);
    for (double& sample : sound.first(period)) {
      sample = filter.Next(sample, weights);
      for (size_t i = 0; i < step.size(); ++i) weights[i] += step[i];
    }
    weights = next;
    sound = sound.subspan(period);
  }
}

}  // namespace Content
