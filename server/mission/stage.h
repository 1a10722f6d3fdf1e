// The conditions of a mission's stage: weather, place, and the parameters and characteristics that they favour.
#pragma once

#include "data/mission/stage_gains.h"
#include "server/base/call.h"

namespace Server {

struct MissionStage {
  int weather = 1, place = 1;
  std::vector<int> magnification;            // in per cent: what it adds to each of the five parameters
  std::map<CharacteristicId, int> favoured;  // characteristics that raise a parameter, whose number counts from 1
  MemberList<&MissionStage::weather, &MissionStage::place, &MissionStage::magnification, &MissionStage::favoured>
      members;

  Json Write() const;  // as clients read it
  Awakened::StageFavours Favours() const;
};

MissionStage DrawMissionStage(const Call& call);

}  // namespace Server
