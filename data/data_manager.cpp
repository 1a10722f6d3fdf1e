#include "data/data_manager.h"

namespace Manager {

static const KnownComponent<DataManager> known;

void DataManager::ClearOverlayPopUp() {
  for (Object* popup : object.Children())
    if (!popup->Name().contains("TaskNotice")) Destroy(*popup);
}

}  // namespace Manager
