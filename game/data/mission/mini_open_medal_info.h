// MiniOpenMedalInfo: the awakened characters whose medals the player hasn't looked at yet. It is kept on this device,
// and reads its file at its first use.
#pragma once

#include <map>

#include "util/ids.h"

namespace Manager {

struct MiniOpenMedalInfo {
  void LoadData();
  void SaveData();

  // These change only memory.
  void AddData(int rowId, const std::vector<MedalId>& medalIds);
  void CheckMedalWindow(int rowId) { Unseen().erase(rowId); }
  bool ContainOpenMedal(int rowId) { return Unseen().contains(rowId); }

 private:
  using Medals = std::map<int, std::vector<MedalId>>;  // medals by the row id of their character
  Medals& Unseen();

  Medals dict;
  bool isLoaded = false;
};

}  // namespace Manager
