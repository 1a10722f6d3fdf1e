// The effects of a mission's stage on an awakened character. It needs no store: the client foretells a party's power
// with it, and the server decides the battle.
#pragma once

#include <span>

namespace Manager {
enum class CharacteristicId : int32_t;
namespace HomeData {
struct MissionStagePickInfo;
}
}  // namespace Manager

namespace Awakened {

using Parameters = std::vector<int>;  // five

void Raise(Parameters& parameters, const Parameters& gain);
int Sum(const Parameters& parameters);

// Each function returns the additions to the parameters.
Parameters StageGain(const Parameters& parameters, const std::vector<int>& magnification);  // in per cent
Parameters CharacteristicGain(Manager::CharacteristicId held, const Manager::HomeData::MissionStagePickInfo& stage);
Parameters EventGain(const Parameters& parameters, int percent);

struct StagePower {
  int total = 0;
  int eventBonus = 0;  // the part of it that an event adds
};
// All three, in this order.
StagePower PowerOn(const Manager::HomeData::MissionStagePickInfo& stage, Parameters parameters,
                   std::span<const Manager::CharacteristicId> characteristics, int eventPercent);

}  // namespace Awakened
