// DataManager: the one store of all that the client knows. Replies of the server fill the player's records, the
// master-data load fills the tables, and screens read both by name.
//
// A new record or table is one line here, and a file in the folder of its feature.
#pragma once

#include "core/date_time.h"
#include "data/record.h"
#include "framework/singleton_component.h"

namespace Manager {

class TitleInfo;

class DataManager : public SingletonComponent<DataManager> {
 public:
  // ---- the player's records
  Record<TitleInfo> title_info;
};

}  // namespace Manager
