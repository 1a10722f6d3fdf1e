// How well a trained character suits an awakened form. The hints of a run and the server's choice both come from here,
// so it knows nothing but plain values.
#pragma once

#include <cmath>

namespace Ikusei {

struct KakuseiTerms {
  struct Characteristic {
    int id = 0;
    bool isWanted = false;  // else it counts against the form
    int point = 0;
  };

  std::vector<int> p_min, p_max;  // Passion to Pride; one with 0 in both doesn't count
  std::vector<Characteristic> characteristics;

  // 100 within the range, less by the ratio outside it; nothing for a parameter that doesn't count.
  std::optional<float> Rating(size_t index, int value) const {
    if (index >= p_min.size() || index >= p_max.size() || (p_min[index] == 0 && p_max[index] == 0)) return {};
    if (value < p_min[index]) return float(value) / float(p_min[index]) * 100;
    return value > p_max[index] ? float(p_max[index]) / float(value) * 100 : 100;
  }

  // The mean rating; 0 when none counts.
  float ParamScore(std::span<const int> params) const {
    float sum = 0, count = 0;
    for (size_t i = 0; i < params.size(); ++i) {
      const std::optional<float> rating = Rating(i, params[i]);
      sum += rating.value_or(0);
      count += rating ? 1 : 0;
    }
    return count > 0 ? sum / count : 0;
  }

  // From 1 to 100.
  float CharacteristicScore(std::span<const int> held) const {
    int wanted = 0;
    float sum = 0;
    for (const Characteristic& term : characteristics) {
      if (term.isWanted) wanted += term.point;
      if (std::ranges::count(held, term.id) > 0) sum += float(term.isWanted ? term.point : -term.point);
    }
    const float rate = sum > 0 && wanted > 0 ? sum / float(wanted) * 100 : 0;
    return 1 + rate / 100 * 99;
  }

  // Their sum, cut to one decimal.
  float Score(std::span<const int> params, std::span<const int> held) const {
    return std::floor((ParamScore(params) + CharacteristicScore(held)) * 10) / 10;
  }
};

}  // namespace Ikusei
