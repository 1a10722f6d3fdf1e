// The conditions of a mission's stage: weather, place, and the parameters and characteristics that they favour.
#pragma once

#include "data/mission/yakusai_info.h"
#include "server/base/call.h"

namespace Server {

struct MissionStage {
  int weather = 1, place = 1;
  std::vector<int> magnification;            // in per cent: what it adds to each of the five parameters
  std::map<CharacteristicId, int> favoured;  // characteristics that raise a parameter, whose number counts from 1
  MemberList<&MissionStage::weather, &MissionStage::place, &MissionStage::magnification, &MissionStage::favoured>
      members;

  Json Write() const;  // as clients read it
  HomeData::MissionStagePickInfo Info() const { return HomeData::MissionStagePickInfo(Write()); }
};

MissionStage DrawMissionStage(const Call& call);

}  // namespace Server
