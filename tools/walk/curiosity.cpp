/*
 * Turns the controls in reach into weights for the next touch, by value iteration over a graph of
 * which control revealed which; Weigh credits newcomers to the last NoteTouch, so it has to run
 * after each touch.
 */
#include "tools/walk/curiosity.h"

#include <cmath>

namespace Walks {

int Curiosity::IndexOf(const std::string& path) {
  const auto [entry, isNew] = memory_.indices.try_emplace(path, int(memory_.controls.size()));
  if (isNew) memory_.controls.emplace_back();
  return entry->second;
}

// One sweep of value iteration; each action makes another.
void Curiosity::SpreadPromises() {
  constexpr float discount = 0.7f;
  for (Memory::Control& control : memory_.controls) {
    float ahead = 0;
    for (const int next : control.reveals) ahead = std::max(ahead, memory_.controls[size_t(next)].promise);
    // Untouched gives 1, four touches give 1 / sqrt(9) = 0.33; a control that leads to an
    // untouched one gets at least 0.7.
    control.promise = std::max(1 / std::sqrt(1 + 2 * float(control.touches)), discount * ahead);
  }
}

std::vector<float> Curiosity::Weigh(const std::vector<std::string>& paths) {
  std::vector<int> indices;
  for (const std::string& path : paths) indices.push_back(IndexOf(path));
  for (const int index : indices)
    if (lastTouched_ && !inSight_.contains(index)) memory_.controls[size_t(*lastTouched_)].reveals.insert(index);
  inSight_ = {indices.begin(), indices.end()};
  SpreadPromises();

  constexpr float sharpness = 5;
  std::vector<float> weights;
  // The power widens the gaps: 0.7 becomes 0.17, while 1 stays 1.
  for (const int index : indices) weights.push_back(std::pow(memory_.controls[size_t(index)].promise, sharpness));
  return weights;
}

void Curiosity::NoteTouch(const std::string& path) {
  lastTouched_ = IndexOf(path);
  Memory::Control& control = memory_.controls[size_t(*lastTouched_)];
  ++control.touches;
  control.reveals.clear();
}

}  // namespace Walks
