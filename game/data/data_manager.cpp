#include "data/data_manager.h"

#include "data/house/mahousha_info.h"
#include "data/tasks/irai_info.h"
#include "util/storage/user_data.h"

namespace Manager {

static const KnownComponent<DataManager> known;

// What the next account has to load anew.
static const Util::OnUserDataWipe forgetTables(Util::UserData::MasterData, [] {
  if (const auto& store = DataManager::Instance()) store->end_loadMasterData = false;
});
static const Util::OnUserDataWipe forgetHouse(Util::UserData::MagicalHouse, [] {
  if (const auto& store = DataManager::Instance()) store->mahousha_info->item_next_reset_time = DateTime::Min;
});

void DataManager::ClearOverlayPopUp() {
  for (Object* popup : object.Children())
    if (!popup->Name().contains("TaskNotice")) Destroy(*popup);
  irai_info->ResetShowingTaskNotice();
  older_tables = std::exchange(former_tables, {});  // the scene that ends may still show what it has of these
}

}  // namespace Manager
