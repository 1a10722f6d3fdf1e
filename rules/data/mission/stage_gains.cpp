/*
 * Works out a character's power on a stage in steps. PowerOn raises its own copy of the
 * parameters, first by the stage's percentages, then by the held characteristics, and takes the
 * event bonus from the result. Each gain is computed in full before Raise adds it.
 */
#include "data/mission/stage_gains.h"

#include <numeric>

namespace Awakened {

void Raise(Parameters& parameters, const Parameters& gain) {
  for (size_t i = 0; i < std::min(parameters.size(), gain.size()); ++i) parameters[i] += gain[i];
}

int Sum(const Parameters& parameters) { return std::accumulate(parameters.begin(), parameters.end(), 0); }

Parameters StageGain(const Parameters& parameters, const std::vector<int>& magnification) {
  Parameters gain(parameters.size());
  // Integer division drops the fraction: 155 at 10 per cent gains 15.
  for (size_t i = 0; i < std::min(gain.size(), magnification.size()); ++i)
    gain[i] = parameters[i] * magnification[i] / 100;
  return gain;
}

Parameters CharacteristicGain(Manager::CharacteristicId held, const StageFavours& stage) {
  Parameters gain(5);
  // Several entries for the same characteristic add up; param 2 goes to gain[1], and a param
  // outside 1 to 5 is ignored.
  for (const auto& wanted : stage.evaluationCharacteristics)
    if (wanted.tokusei_id == held && wanted.param >= 1 && size_t(wanted.param) <= gain.size())
      gain[size_t(wanted.param) - 1] += wanted.score;
  return gain;
}

Parameters EventGain(const Parameters& parameters, int percent) {
  Parameters gain;
  for (const int value : parameters) gain.push_back(int(std::floor(float(percent) / 100 * float(value))));
  return gain;
}

StagePower PowerOn(const StageFavours& stage, Parameters parameters,
                   std::span<const Manager::CharacteristicId> characteristics, int eventPercent) {
  Raise(parameters, StageGain(parameters, stage.magnification));
  for (const Manager::CharacteristicId held : characteristics) Raise(parameters, CharacteristicGain(held, stage));
  // An event of 50 per cent on 1000 that was raised to 1100 adds 550, not 500.
  const Parameters bonus = EventGain(parameters, eventPercent);
  return {Sum(parameters) + Sum(bonus), Sum(bonus)};
}

}  // namespace Awakened
