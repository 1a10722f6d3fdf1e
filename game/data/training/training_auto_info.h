// Automatic training: the server plays several training runs while time passes. These are the player's order, and its
// result.
#pragma once

#include "data/training/auto_order.h"
#include "data/training/part_result_info.h"

namespace Manager {

struct TrainingAutoStartInfo {
  int totalCostTp = 0, totalCostTime = 0;  // the stamina and the seconds that all runs take together
  int count = 0;                           // the number of runs
  bool isRejectionIntermediate = false, isRejectionAdvanced = false;  // skip the disasters of rank 2, and of rank 3
  ResinId resinId{};
  int partyNo = 0;
  IkuseiCardSlotType friendSlotType = IkuseiCardSlotType::None;
  std::optional<int> friendSlotId;  // the row id of the player's own card
  std::string friendSlotFriendId;
  std::optional<int> loginPassTimePerTp;  // the seconds that each TP takes, if the player has a pass that shortens them

  // Fills the three friendSlot members. A friend without an id, or the row id -1, means no partner.
  void SetPartner(bool isFriend, int ownRowId, std::string_view friendId);
  Json CreateRequest() const;
};

struct TrainingAutoResultInfo {
  IkuseiData::PartResultInfo::FinalInfo info;  // its charaInfo is the first of the awakened characters
  bool hasDisaster = false;
  IkuseiData::IkuPartId lastPartId{};  // selects the background of the result's screen

  const std::vector<TrainingAutoResultCharacterInfo>& characterInfos() const { return info.trainingAutoCharacterInfos; }
  void SetInfo(const Json& reply);
};

}  // namespace Manager
