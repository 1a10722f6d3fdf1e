// What the client knows about the main story besides the scenarios that are unlocked or read: a compensation, key
// experience, and rewards for sharing.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Json;

namespace Manager {

// Items that the player gets once as a compensation, after a change to the main story. The popup that shows them resets
// both counts.
struct MainScenarioCompensationInfo {
  MainScenarioCompensationInfo() = default;
  explicit MainScenarioCompensationInfo(const Json& compensation);
  bool IsShow() const { return event_key_num > 0 || free_mana_num > 0; }

  int event_key_num = 0, free_mana_num = 0;
};

// The experience that opens chapters during a period of MainScenarioKeyExpTable.
class MainScenarioExp {
 public:
  MainScenarioExp() = default;
  explicit MainScenarioExp(const Json& user);

  // id: a row of MainScenarioKeyExpTable; returns -1 if the server hasn't sent its experience.
  int GetExp(int id) const;
  int GetExpLastUnlockMainChapterId() const { return expLastUnlockMainChapterId; }
  // Looks for the last chapter in this part that the experience has reached, for GetExpLastUnlockMainChapterId. If it
  // has reached none, the former chapter stays.
  void UpdateLastUnlockMainChapterId(float part);

 private:
  OrderedMap<int, int> dic;
  int expLastUnlockMainChapterId = 0;
};

// The parts that the player has read completely, and the parts whose reward for sharing they have received.
class MainScenarioShareRewardReceiveInfo {
 public:
  MainScenarioShareRewardReceiveInfo() = default;
  explicit MainScenarioShareRewardReceiveInfo(const Json& data);

  void UpdateReadInfo(float part_id);     // notes the part as read if the player has read all of it
  void UpdateReceiveInfo(float part_id);  // only for a part that is noted as read
  bool HasReadAll_PartId(float part_id) const;
  bool HasReceive_PartId(float part_id) const;

  bool IsInit = false;  // whether the data has come from a reply

 private:
  std::vector<float> readPartIdList, receivePartIdList;
};

}  // namespace Manager
