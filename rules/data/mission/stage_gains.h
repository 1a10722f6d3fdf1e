// The effects of a mission's stage on an awakened character. The client uses it to predict a party's power, the server
// to decide the battle.
#pragma once

#include <span>

namespace Manager {
enum class CharacteristicId : int32_t;
}

namespace Awakened {

using Parameters = std::vector<int>;  // the five parameters

struct StageFavours {  // what a stage rewards
  struct EvaluationCharacteristic {
    Manager::CharacteristicId tokusei_id{};
    int param = 0, score = 0;  // the parameter that it raises, from 1, and by how much
  };

  std::vector<int> magnification;  // the additions to the five parameters, in per cent
  std::vector<EvaluationCharacteristic> evaluationCharacteristics;
};

void Raise(Parameters& parameters, const Parameters& gain);
int Sum(const Parameters& parameters);

// These return the additions to the five parameters: by the stage itself, by one characteristic that the character has,
// and by an event's bonus.
Parameters StageGain(const Parameters& parameters, const std::vector<int>& magnification);  // in per cent
Parameters CharacteristicGain(Manager::CharacteristicId held, const StageFavours& stage);
Parameters EventGain(const Parameters& parameters, int percent);

struct StagePower {
  int total = 0;
  int eventBonus = 0;  // the part of the total that the event's bonus adds
};
// The power with all three additions, in this order.
StagePower PowerOn(const StageFavours& stage, Parameters parameters,
                   std::span<const Manager::CharacteristicId> characteristics, int eventPercent);

}  // namespace Awakened
