// Automatic training: the server plays several runs while time passes. What the player orders, and what comes of it.
#pragma once

#include "data/training/auto_order.h"
#include "data/training/part_result_info.h"

namespace Manager {

struct TrainingAutoStartInfo {
  int totalCostTp = 0, totalCostTime = 0;  // of all runs
  int count = 0;
  bool isRejectionIntermediate = false, isRejectionAdvanced = false;  // skip the disasters of rank 2, of rank 3
  ResinId resinId{};
  int partyNo = 0;
  IkuseiCardSlotType friendSlotType = IkuseiCardSlotType::None;
  std::optional<int> friendSlotId;  // the row of the player's own card
  std::string friendSlotFriendId;
  std::optional<int> loginPassTimePerTp;  // where a pass sets the time

  // Fills the three members of the slot. A friend without an id, or the row -1, is no partner.
  void SetPartner(bool isFriend, int ownRowId, std::string_view friendId);
  Json CreateRequest() const;
};

struct TrainingAutoResultInfo {
  IkuseiData::PartResultInfo::FinalInfo info;  // its character is the first
  bool hasDisaster = false;
  IkuseiData::IkuPartId lastPartId{};

  const std::vector<TrainingAutoResultCharacterInfo>& characterInfos() const { return info.trainingAutoCharacterInfos; }
  void SetInfo(const Json& reply);
};

}  // namespace Manager
