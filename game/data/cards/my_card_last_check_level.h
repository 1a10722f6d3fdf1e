// MyCardLastCheckLevel: at which level the player last looked at each of their cards, kept on this device.
#pragma once

#include "core/ordered_map.h"

namespace Manager {

class MyCardLastCheckLevel {
 public:
  void Load();
  int GetLastCheckLevel(int rowId) const;
  void Save(int rowId, int level);
  void SetAll();  // they have seen all as they are now

  bool isLoaded = false;

 private:
  void SaveLocalFile() const;

  OrderedMap<int, int> check_level;  // by row id
};

}  // namespace Manager
