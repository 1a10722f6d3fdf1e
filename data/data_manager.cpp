#include "data/data_manager.h"

#include "data/tasks/irai_info.h"

namespace Manager {

static const KnownComponent<DataManager> known;

void DataManager::ClearOverlayPopUp() {
  for (Object* popup : object.Children())
    if (!popup->Name().contains("TaskNotice")) Destroy(*popup);
  irai_info->ResetShowingTaskNotice();
  older_tables = std::exchange(former_tables, {});  // the scene that ends may still show what it has of these
}

}  // namespace Manager
