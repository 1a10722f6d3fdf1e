// MyCardLastCheckLevel: the level that each card had when the player last looked at it. It is kept on this device.
#pragma once

#include "core/ordered_map.h"

namespace Manager {

class MyCardLastCheckLevel {
 public:
  void Load();
  int GetLastCheckLevel(int rowId) const;
  void Save(int rowId, int level);
  void SetAll();  // marks all cards as seen at their current level

  bool isLoaded = false;

 private:
  void SaveLocalFile() const;

  OrderedMap<int, int> check_level;  // by row id
};

}  // namespace Manager
